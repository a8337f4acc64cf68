#pragma once

#include "game/bots/bot_base.h"
#include "game/bots/rules_bot_parameters.h"

#include <memory>
#include <vector>

namespace Tessaron {

// Plays the move that its rules like best. It is the opponent of every normal game, and gives the player hints.
class RulesBot : public BotBase {
public:
    RulesBot(int argUniqueID, std::string argBotName, std::shared_ptr<const RulesBotParameters> argParameters);

    std::optional<Move> DecideMove(const GameModel& argGameModel, const Player& argPlayer) override;
    float GetMoveScore(const GameModel& argGameModel, const Player& argPlayer, const Move& argMove) const;

    const std::shared_ptr<const RulesBotParameters>& GetParameters() const { return rulesBotParameters; }

private:
    struct MoveWithScore {
        Move move;
        float score;
    };

    std::shared_ptr<const RulesBotParameters> rulesBotParameters;
    std::vector<MoveWithScore> moveScores;  // of the last decision
};

}  // namespace Tessaron
