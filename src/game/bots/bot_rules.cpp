#include "game/bots/bot_rules.h"

#include <algorithm>
#include <span>
#include <utility>

namespace Tessaron {

namespace {

// Counts the tiles with a value. A double counts once.
int CountSuit(std::span<TileModel* const> argTiles, int argValue) {
    int count = 0;
    for (const TileModel* tile : argTiles) count += tile->HasValue(argValue);
    return count;
}

int CountSuitInHandWithout(const Player& argPlayer, const TileModel& argTile, int argValue) {
    return CountSuit(argPlayer.hand.GetTiles(), argValue) - argTile.HasValue(argValue);
}

// Counts the tiles with a value that cannot be in other hands: those on the board and in the player's own hand.
int CountSuitAccountedFor(const GameModel& argGameModel, const Player& argPlayer, int argValue) {
    return CountSuit(argGameModel.GetBoard().AllTiles(), argValue) + CountSuit(argPlayer.hand.GetTiles(), argValue);
}

// Returns the value that a move leaves open. Must not be called for the first move of a round, which leaves two.
int GetMoveTileExposedValue(const Move& argMove) {
    const TileModel& tile = *argMove.tileToPlace;
    return argMove.targetAttachment->attachmentValue == tile.majorValue ? tile.minorValue : tile.majorValue;
}

int Points(const GameModel& argGameModel, const Move& argMove) {
    return argGameModel.GetScorer().CalculatePointsForBoardAfterMove(argGameModel.GetBoard(), argMove);
}

}  // namespace

const BotRuleResult BotRuleResult::invalid{};

BotRuleResult BotRulePlayHighValueTiles::EvaluateRule(const GameModel&, const Player&, const Move& argMove) const {
    const int pips = argMove.tileToPlace->TotalPips();
    if (pips < lowestHighValueTile) return BotRuleResult::invalid;
    return Apply(additionalWeightForHigherValuesTiles
                     ? ADDITIONAL_WEIGHT_MULTIPLIER * static_cast<float>(pips - lowestHighValueTile) + 1.0f
                     : 1.0f);
}

BotRuleResult BotRulePlayDoubles::EvaluateRule(const GameModel&, const Player&, const Move& argMove) const {
    return argMove.tileToPlace->IsDouble() ? Apply() : BotRuleResult::invalid;
}

BotRuleResult BotRuleScorePoints::EvaluateRule(const GameModel& argGameModel, const Player&,
                                               const Move& argMove) const {
    const int points = Points(argGameModel, argMove);
    if (points <= 0) return BotRuleResult::invalid;
    const int fives = points / Scorer::ALL_FIVES_SCORING_MULTIPLE;
    return Apply(additionalWeightForMultiplesOfFive
                     ? ADDITIONAL_WEIGHT_MULTIPLIER * static_cast<float>(fives - 1) + 1.0f
                     : 1.0f);
}

BotRuleResult BotRuleReduceBoardScore::EvaluateRule(const GameModel& argGameModel, const Player&,
                                                    const Move& argMove) const {
    const Scorer& scorer = argGameModel.GetScorer();
    const int reduced =
        scorer.GetBoardScore(argGameModel.GetBoard()) - scorer.GetBoardScoreAfterMove(argGameModel.GetBoard(), argMove);
    if (reduced <= 0) return BotRuleResult::invalid;
    return Apply(additionalWeightForEachPointReduced ? ADDITIONAL_WEIGHT_MULTIPLIER * static_cast<float>(reduced) + 1.0f
                                                     : 1.0f);
}

BotRuleResult BotRuleReduceBoardSuits::EvaluateRule(const GameModel& argGameModel, const Player&,
                                                    const Move& argMove) const {
    if (argMove.isInitialPlacement) return BotRuleResult::invalid;
    const int exposed = GetMoveTileExposedValue(argMove);
    const AttachmentPoints ends = argGameModel.GetBoard().OpenAttachments();
    const auto same = std::ranges::count(ends, exposed, &AttachmentPoint::attachmentValue);
    if (same == 0) return BotRuleResult::invalid;
    return Apply(additionalWeightForMultipleArmsSameSuit
                     ? ADDITIONAL_WEIGHT_MULTIPLIER * static_cast<float>(same - 1) + 1.0f
                     : 1.0f);
}

BotRuleResult BotRuleHandSuitVariety::EvaluateRule(const GameModel&, const Player& argPlayer,
                                                   const Move& argMove) const {
    const TileModel& tile = *argMove.tileToPlace;
    const bool keepsMajor = CountSuitInHandWithout(argPlayer, tile, tile.majorValue) > 0;
    const bool keepsMinor = CountSuitInHandWithout(argPlayer, tile, tile.minorValue) > 0;
    if (!keepsMajor && !keepsMinor) return BotRuleResult::invalid;
    return Apply(keepsMajor && keepsMinor && additionalWeightForBothSuits ? 1.0f + ADDITIONAL_WEIGHT_MULTIPLIER : 1.0f);
}

BotRuleResult BotRuleSetupFutureMove::EvaluateRule(const GameModel&, const Player& argPlayer,
                                                   const Move& argMove) const {
    const TileModel& tile = *argMove.tileToPlace;
    const int followers = argMove.isInitialPlacement
                              ? std::max(CountSuitInHandWithout(argPlayer, tile, tile.minorValue),
                                         CountSuitInHandWithout(argPlayer, tile, tile.majorValue))
                              : CountSuitInHandWithout(argPlayer, tile, GetMoveTileExposedValue(argMove));
    if (followers == 0) return BotRuleResult::invalid;
    return Apply(additionalWeightForMultipleMoves
                     ? ADDITIONAL_WEIGHT_MULTIPLIER * static_cast<float>(followers - 1) + 1.0f
                     : 1.0f);
}

BotRuleResult BotRuleChangeLastPlayedSuit::EvaluateRule(const GameModel& argGameModel, const Player&,
                                                        const Move& argMove) const {
    const std::vector<Move>& moves = argGameModel.GetMovesStack();
    const bool coversLastMove =
        !argMove.isInitialPlacement && !moves.empty() && argMove.targetAttachment->tile == moves.back().tileToPlace;
    return coversLastMove && !argMove.tileToPlace->IsDouble() ? Apply() : BotRuleResult::invalid;
}

BotRuleResult BotRuleHoldSpecialTiles::EvaluateRule(const GameModel& argGameModel, const Player&,
                                                    const Move& argMove) const {
    constexpr std::pair<int, int> kSpecialTiles[] = {{0, 0}, {0, 5}, {1, 6}, {5, 5}};
    const std::pair values(argMove.tileToPlace->minorValue, argMove.tileToPlace->majorValue);
    if (std::ranges::find(kSpecialTiles, values) == std::end(kSpecialTiles)) return BotRuleResult::invalid;
    return Apply(Points(argGameModel, argMove) > 0 ? 0.0f : -1.0f);
}

BotRuleResult BotRulePlayLikelyMissingSuit::EvaluateRule(const GameModel& argGameModel, const Player& argPlayer,
                                                         const Move& argMove) const {
    if (argMove.isInitialPlacement) return BotRuleResult::invalid;
    const int seen = CountSuitAccountedFor(argGameModel, argPlayer, GetMoveTileExposedValue(argMove));
    const int beyond = seen - MIN_TILES_OF_SUIT_ACCOUNTED_FOR;
    if (beyond < 0) return BotRuleResult::invalid;
    return Apply(additionalWeightForHigherProbabilities
                     ? ADDITIONAL_WEIGHT_MULTIPLIER * static_cast<float>(beyond) + 1.0f
                     : 1.0f);
}

BotRuleResult BotRulePlayKnownMissingSuit::EvaluateRule(const GameModel& argGameModel, const Player& argPlayer,
                                                        const Move& argMove) const {
    if (argMove.isInitialPlacement) return BotRuleResult::invalid;
    const int seen = CountSuitAccountedFor(argGameModel, argPlayer, GetMoveTileExposedValue(argMove));
    return seen == argGameModel.GetConfig().tileSet.NumTileValues() ? Apply() : BotRuleResult::invalid;
}

}  // namespace Tessaron
