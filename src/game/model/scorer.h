#pragma once

#include "game/model/board.h"
#include "game/model/game_config.h"
#include "game/model/move.h"

#include <span>

namespace Tessaron {

class Hand;

class Scorer {
public:
    static constexpr int ALL_FIVES_SCORING_MULTIPLE = 5;

    explicit Scorer(const GameConfig& argConfig) : gameType(argConfig.gameType) {}

    // The pips at the ends of the line.
    int GetBoardScore(const Board& argBoard) const;
    int GetBoardScoreAfterMove(const Board& argBoard, const Move& argMove) const;  // without playing it

    // What the mover gains: in All Fives the board score when it is a multiple of five, otherwise nothing.
    int CalculatePointsForBoard(const Board& argBoard) const;
    int CalculatePointsForBoardScore(int argBoardScore) const;
    int CalculatePointsForBoardAfterMove(const Board& argBoard, const Move& argMove) const;

    // What the winner of a round gains: the pips of the other hands less its own.
    int CalculatePointsForEndOfRound(std::span<const Hand* const> argHands) const;

private:
    GameType gameType;
};

}  // namespace Tessaron
