#include "game/model/scorer.h"

#include "game/model/hand.h"

#include <algorithm>

namespace Tessaron {

namespace {

int EndTileScore(TileModel& argTile) {
    if (argTile.IsDouble()) return argTile.TotalPips();
    int pips = 0;
    for (const AttachmentPoint* point : argTile.OpenAttachments()) pips += point->attachmentValue;
    return pips;
}

// Returns the score of an end tile whose side with argJoinedValue is joined.
int JoinedTileScore(const TileModel& argTile, int argJoinedValue) {
    if (argTile.IsDouble()) return argTile.TotalPips();
    return argJoinedValue == argTile.majorValue ? argTile.minorValue : argTile.majorValue;
}

TileModel* EndTileAt(const Board& argBoard, const AttachmentPoint* argEndPoint) {
    if (argEndPoint == argBoard.LeftAttachment()) return argBoard.LeftTile();
    if (argEndPoint == argBoard.RightAttachment()) return argBoard.RightTile();
    return argEndPoint == argBoard.TopAttachment() ? argBoard.TopTile() : argBoard.BottomTile();
}

}  // namespace

int Scorer::GetBoardScore(const Board& argBoard) const {
    int score = 0;
    for (TileModel* tile : argBoard.GetEndTiles()) score += EndTileScore(*tile);
    return score;
}

int Scorer::GetBoardScoreAfterMove(const Board& argBoard, const Move& argMove) const {
    const TileModel& tile = *argMove.tileToPlace;
    if (argBoard.NumTiles() == 0 || !argMove.targetAttachment) return tile.TotalPips();
    const int joined = argMove.targetAttachment->attachmentValue;
    int score = JoinedTileScore(tile, joined);
    if (argBoard.NumTiles() == 1) return score + JoinedTileScore(*argBoard.FirstTile(), joined);
    const TileModel* covered = EndTileAt(argBoard, argMove.targetAttachment);
    for (TileModel* end : argBoard.GetEndTiles()) {
        if (end != covered) score += EndTileScore(*end);
    }
    return score;
}

int Scorer::CalculatePointsForBoard(const Board& argBoard) const {
    return CalculatePointsForBoardScore(GetBoardScore(argBoard));
}

int Scorer::CalculatePointsForBoardScore(int argBoardScore) const {
    const bool scores = HasScoringMoves(gameType) && argBoardScore % ALL_FIVES_SCORING_MULTIPLE == 0;
    return scores ? argBoardScore : 0;
}

int Scorer::CalculatePointsForBoardAfterMove(const Board& argBoard, const Move& argMove) const {
    return CalculatePointsForBoardScore(GetBoardScoreAfterMove(argBoard, argMove));
}

int Scorer::CalculatePointsForEndOfRound(std::span<const Hand* const> argHands) const {
    if (argHands.empty()) return 0;
    int sum = 0;
    int lowest = argHands.front()->GetHandPipValue();
    for (const Hand* hand : argHands) {
        const int pips = hand->GetHandPipValue();
        sum += pips;
        lowest = std::min(lowest, pips);
    }
    return std::max(0, sum - 2 * lowest);
}

}  // namespace Tessaron
