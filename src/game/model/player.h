#pragma once

#include "game/model/hand.h"

#include <memory>
#include <span>

namespace Tessaron {

// One seat of a game.
class Player {
public:
    explicit Player(PlayerType argPlayerType) : playerType(argPlayerType) {}

    bool IsHumanPlayer() const { return playerType == PlayerType::Human; }
    bool IsAIPlayer() const { return playerType == PlayerType::AI; }

    void IncrementScore(int argPoints);          // total and round
    void IncrementAllFivesScore(int argPoints);  // the part of the round's points that moves scored
    void ResetRoundScore();
    void ResetScore();

    void SaveData(Json& argData) const;
    static std::unique_ptr<Player> LoadPlayerFromData(const Json& argData, std::span<TileModel* const> argGameTiles);

    const PlayerType playerType;
    Hand hand;
    int totalScore = 0;
    int roundScore = 0;
    int allFivesMidRoundScore = 0;
};

}  // namespace Tessaron
