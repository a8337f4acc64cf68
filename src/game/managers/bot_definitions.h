#pragma once

#include "game/bots/bot_factory.h"
#include "meta/leagues/leagues_bot_definition.h"
#include "meta/leagues/leagues_participant_definition.h"

#include <memory>

namespace Tessaron {

// Who a bot is: the league's participant for whom it plays.
class BotAttributes : public QDZLeaguesParticipantDefinition {
public:
    using QDZLeaguesParticipantDefinition::QDZLeaguesParticipantDefinition;
    explicit BotAttributes(const QDZLeaguesParticipantDefinition& argParticipant)
        : QDZLeaguesParticipantDefinition(argParticipant) {}
};

// A configured bot of no particular kind.
class BotDefinition : public QDZILeaguesBotDefinition {
public:
    explicit BotDefinition(BotAttributes argAttributes) : botAttributes(std::move(argAttributes)) {}

    const BotAttributes& GetBotAttributes() const { return botAttributes; }
    int GetUniqueId() const override { return botAttributes.GetUniqueID(); }
    std::shared_ptr<const Sprite> GetAvatar() const override { return botAttributes.GetAvatar(); }
    std::shared_ptr<const QDZILeaguesBotParameters> GetBotParameters() const override;  // none, and logged

private:
    BotAttributes botAttributes;
};

// How a rules bot plays, where the leagues ask for it.
class RulesBotParametersDefinition : public QDZLeaguesBotParametersScriptableObject {
public:
    explicit RulesBotParametersDefinition(std::shared_ptr<const RulesBotParameters> argParameters)
        : rulesBotParams(std::move(argParameters)) {}

    const std::shared_ptr<const RulesBotParameters>& GetRulesBotParams() const { return rulesBotParams; }
    std::shared_ptr<const QDZILeaguesBotParameters> GetBotParameters() const override { return rulesBotParams; }

private:
    std::shared_ptr<const RulesBotParameters> rulesBotParams;
};

class RulesBotDefinition : public BotDefinition {
public:
    RulesBotDefinition(BotAttributes argAttributes, RulesBotParametersDefinition argParameters)
        : BotDefinition(std::move(argAttributes)), rulesBotParamsDefinition(std::move(argParameters)) {}

    const std::shared_ptr<const RulesBotParameters>& GetRulesBotParams() const {
        return rulesBotParamsDefinition.GetRulesBotParams();
    }
    std::shared_ptr<const QDZILeaguesBotParameters> GetBotParameters() const override { return GetRulesBotParams(); }

private:
    RulesBotParametersDefinition rulesBotParamsDefinition;
};

// Bots keep the name that they have in the language of this moment.
namespace BotFactory {

std::unique_ptr<BotBase> CreateBot(const BotDefinition& argDefinition);  // a random bot unless it has rules
std::unique_ptr<BotBase> CreateRulesBot(const RulesBotDefinition& argDefinition);
std::unique_ptr<BotBase> CreateTutorialBot(const BotAttributes& argAttributes);

}  // namespace BotFactory

}  // namespace Tessaron
