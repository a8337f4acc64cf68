#pragma once

#include "game/model/hand.h"

#include <memory>
#include <span>

namespace Tessaron {

// A player of a game, human or bot.
class Player {
public:
    explicit Player(PlayerType argPlayerType) : playerType(argPlayerType) {}

    bool IsHumanPlayer() const { return playerType == PlayerType::Human; }
    bool IsAIPlayer() const { return playerType == PlayerType::AI; }

    void IncrementScore(int argPoints);          // adds to totalScore and roundScore
    void IncrementAllFivesScore(int argPoints);  // adds to allFivesMidRoundScore, the part scored by moves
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
