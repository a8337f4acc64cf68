#pragma once

#include "game/model/game_model.h"

#include <string_view>

namespace Tessaron {

struct BotRuleResult {
    bool doesRuleApply = false;
    float ruleScore = 0.0f;

    static const BotRuleResult invalid;  // the rule does not apply to the move
};

// Base class of the rules of a rules bot. Each rule gives a move a score, and the bot adds up the scores.
class BotRule {
public:
    virtual ~BotRule() = default;
    virtual BotRuleResult EvaluateRule(const GameModel& argGameModel, const Player& argPlayer,
                                       const Move& argMove) const = 0;
    virtual std::string_view GetName() const = 0;
    virtual bool IsValidForGameType(GameType) const { return true; }

    bool IsRuleEnabled() const { return isEnabled; }
    int GetRuleWeight() const { return ruleWeight; }

    bool isEnabled = true;
    int ruleWeight = 1;

protected:
    BotRuleResult Apply(float argFactor = 1.0f) const { return {true, argFactor * static_cast<float>(ruleWeight)}; }
};

// Prefers tiles with many pips, which cost the most if they are left when the round is lost.
class BotRulePlayHighValueTiles : public BotRule {
public:
    static constexpr float ADDITIONAL_WEIGHT_MULTIPLIER = 0.1f;

    BotRuleResult EvaluateRule(const GameModel&, const Player&, const Move&) const override;
    std::string_view GetName() const override { return "Play High Value Tiles"; }

    int lowestHighValueTile = 9;
    bool additionalWeightForHigherValuesTiles = true;
};

// Prefers doubles, because they fit only one value.
class BotRulePlayDoubles : public BotRule {
public:
    BotRuleResult EvaluateRule(const GameModel&, const Player&, const Move&) const override;
    std::string_view GetName() const override { return "Play Doubles"; }
};

class BotRuleScorePoints : public BotRule {
public:
    static constexpr float ADDITIONAL_WEIGHT_MULTIPLIER = 0.2f;

    BotRuleResult EvaluateRule(const GameModel&, const Player&, const Move&) const override;
    std::string_view GetName() const override { return "Score Points"; }
    bool IsValidForGameType(GameType argGameType) const override { return HasScoringMoves(argGameType); }

    bool additionalWeightForMultiplesOfFive = true;
};

// Prefers moves that lower the board score, so that the next player can score less.
class BotRuleReduceBoardScore : public BotRule {
public:
    static constexpr float ADDITIONAL_WEIGHT_MULTIPLIER = 0.02f;

    BotRuleResult EvaluateRule(const GameModel&, const Player&, const Move&) const override;
    std::string_view GetName() const override { return "Reduce Board Score"; }
    bool IsValidForGameType(GameType argGameType) const override { return HasScoringMoves(argGameType); }

    bool additionalWeightForEachPointReduced = true;
};

// Prefers moves that open a value that is open already. The fewer different values are open, the more likely it is that
// the next player must draw.
class BotRuleReduceBoardSuits : public BotRule {
public:
    static constexpr float ADDITIONAL_WEIGHT_MULTIPLIER = 0.2f;

    BotRuleResult EvaluateRule(const GameModel&, const Player&, const Move&) const override;
    std::string_view GetName() const override { return "Reduce Board Suits"; }

    bool additionalWeightForMultipleArmsSameSuit = true;
};

// Prefers tiles of which at least one value is also on another tile in the hand.
class BotRuleHandSuitVariety : public BotRule {
public:
    static constexpr float ADDITIONAL_WEIGHT_MULTIPLIER = 0.25f;

    BotRuleResult EvaluateRule(const GameModel&, const Player&, const Move&) const override;
    std::string_view GetName() const override { return "Hand Suit Variety"; }

    bool additionalWeightForBothSuits = true;
};

// Prefers moves that open a value for which the hand has another tile.
class BotRuleSetupFutureMove : public BotRule {
public:
    static constexpr float ADDITIONAL_WEIGHT_MULTIPLIER = 0.1f;

    BotRuleResult EvaluateRule(const GameModel&, const Player&, const Move&) const override;
    std::string_view GetName() const override { return "Setup Future Move"; }

    bool additionalWeightForMultipleMoves = true;
};

// Prefers moves that join the last played tile and open a different value, so no doubles.
class BotRuleChangeLastPlayedSuit : public BotRule {
public:
    BotRuleResult EvaluateRule(const GameModel&, const Player&, const Move&) const override;
    std::string_view GetName() const override { return "Change Last Played Suit"; }
};

// Avoids playing the tiles that are best for scoring, unless they score.
class BotRuleHoldSpecialTiles : public BotRule {
public:
    BotRuleResult EvaluateRule(const GameModel&, const Player&, const Move&) const override;
    std::string_view GetName() const override { return "Hold Special Tiles"; }
    bool IsValidForGameType(GameType argGameType) const override { return HasScoringMoves(argGameType); }
};

// Prefers moves that open a value of which the other players can have only a few tiles.
class BotRulePlayLikelyMissingSuit : public BotRule {
public:
    static constexpr float ADDITIONAL_WEIGHT_MULTIPLIER = 0.25f;
    static constexpr int MIN_TILES_OF_SUIT_ACCOUNTED_FOR = 5;

    BotRuleResult EvaluateRule(const GameModel&, const Player&, const Move&) const override;
    std::string_view GetName() const override { return "Play Likely Missing Suit"; }

    bool additionalWeightForHigherProbabilities = true;
};

// Prefers moves that open a value of which the other players cannot have any tile.
class BotRulePlayKnownMissingSuit : public BotRule {
public:
    BotRuleResult EvaluateRule(const GameModel&, const Player&, const Move&) const override;
    std::string_view GetName() const override { return "Play Known Missing Suit"; }
};

}  // namespace Tessaron
