#pragma once

#include "game/bots/bot_base.h"
#include "game/bots/rules_bot_parameters.h"

#include <memory>
#include <vector>

namespace Tessaron {

// Plays the move to which its rules give the highest score. When it begins a round, it prefers a tile that the player
// can answer. It is the opponent in all games except lessons, and chooses the hints for the player.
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
