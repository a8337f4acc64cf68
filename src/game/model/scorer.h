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

    // Returns the sum of the pips at the ends of the line of play.
    int GetBoardScore(const Board& argBoard) const;
    int GetBoardScoreAfterMove(const Board& argBoard, const Move& argMove) const;  // without playing it

    // These return the points for a move: in All Fives the board score if it is a multiple of five, otherwise 0.
    int CalculatePointsForBoard(const Board& argBoard) const;
    int CalculatePointsForBoardScore(int argBoardScore) const;
    int CalculatePointsForBoardAfterMove(const Board& argBoard, const Move& argMove) const;

    // Returns the points of a round's winner: the pips of the other hands minus those of the winner's hand.
    int CalculatePointsForEndOfRound(std::span<const Hand* const> argHands) const;

private:
    GameType gameType;
};

}  // namespace Tessaron
