#pragma once

#include "game/model/game_model.h"

#include <string_view>

namespace Tessaron {

struct BotRuleResult {
    bool doesRuleApply = false;
    float ruleScore = 0.0f;

    static const BotRuleResult invalid;  // the rule has nothing to say
};

// One piece of domino wisdom. A bot adds up what its rules say of a move.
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

// Heavy tiles cost the most when a round is lost.
class BotRulePlayHighValueTiles : public BotRule {
public:
    static constexpr float ADDITIONAL_WEIGHT_MULTIPLIER = 0.1f;

    BotRuleResult EvaluateRule(const GameModel&, const Player&, const Move&) const override;
    std::string_view GetName() const override { return "Play High Value Tiles"; }

    int lowestHighValueTile = 9;
    bool additionalWeightForHigherValuesTiles = true;
};

// Doubles fit one value only.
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
    bool IsValidForGameType(GameType argGameType) const override { return argGameType == GameType::AllFives; }

    bool additionalWeightForMultiplesOfFive = true;
};

// A low board leaves the next player less to score with.
class BotRuleReduceBoardScore : public BotRule {
public:
    static constexpr float ADDITIONAL_WEIGHT_MULTIPLIER = 0.02f;

    BotRuleResult EvaluateRule(const GameModel&, const Player&, const Move&) const override;
    std::string_view GetName() const override { return "Reduce Board Score"; }
    bool IsValidForGameType(GameType argGameType) const override { return argGameType == GameType::AllFives; }

    bool additionalWeightForEachPointReduced = true;
};

// The fewer values lie open, the likelier the next player must draw.
class BotRuleReduceBoardSuits : public BotRule {
public:
    static constexpr float ADDITIONAL_WEIGHT_MULTIPLIER = 0.2f;

    BotRuleResult EvaluateRule(const GameModel&, const Player&, const Move&) const override;
    std::string_view GetName() const override { return "Reduce Board Suits"; }

    bool additionalWeightForMultipleArmsSameSuit = true;
};

// Plays a tile whose values the hand still holds.
class BotRuleHandSuitVariety : public BotRule {
public:
    static constexpr float ADDITIONAL_WEIGHT_MULTIPLIER = 0.25f;

    BotRuleResult EvaluateRule(const GameModel&, const Player&, const Move&) const override;
    std::string_view GetName() const override { return "Hand Suit Variety"; }

    bool additionalWeightForBothSuits = true;
};

// Opens a value that the hand can play on next time.
class BotRuleSetupFutureMove : public BotRule {
public:
    static constexpr float ADDITIONAL_WEIGHT_MULTIPLIER = 0.1f;

    BotRuleResult EvaluateRule(const GameModel&, const Player&, const Move&) const override;
    std::string_view GetName() const override { return "Setup Future Move"; }

    bool additionalWeightForMultipleMoves = true;
};

// Covers the value that the last player chose to leave open.
class BotRuleChangeLastPlayedSuit : public BotRule {
public:
    BotRuleResult EvaluateRule(const GameModel&, const Player&, const Move&) const override;
    std::string_view GetName() const override { return "Change Last Played Suit"; }
};

// Keeps the tiles that are best at scoring until they score.
class BotRuleHoldSpecialTiles : public BotRule {
public:
    BotRuleResult EvaluateRule(const GameModel&, const Player&, const Move&) const override;
    std::string_view GetName() const override { return "Hold Special Tiles"; }
    bool IsValidForGameType(GameType argGameType) const override { return argGameType == GameType::AllFives; }
};

// Opens a value of which few tiles can be in other hands.
class BotRulePlayLikelyMissingSuit : public BotRule {
public:
    static constexpr float ADDITIONAL_WEIGHT_MULTIPLIER = 0.25f;
    static constexpr int MIN_TILES_OF_SUIT_ACCOUNTED_FOR = 5;

    BotRuleResult EvaluateRule(const GameModel&, const Player&, const Move&) const override;
    std::string_view GetName() const override { return "Play Likely Missing Suit"; }

    bool additionalWeightForHigherProbabilities = true;
};

// Opens a value that nobody else can hold.
class BotRulePlayKnownMissingSuit : public BotRule {
public:
    BotRuleResult EvaluateRule(const GameModel&, const Player&, const Move&) const override;
    std::string_view GetName() const override { return "Play Known Missing Suit"; }
};

}  // namespace Tessaron
