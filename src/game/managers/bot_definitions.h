#pragma once

#include "game/bots/bot_factory.h"
#include "meta/leagues/leagues_bot_definition.h"
#include "meta/leagues/leagues_participant_definition.h"

#include <memory>

namespace Tessaron {

// The identity of a bot: the participant of the leagues that it represents.
class BotAttributes : public QDZLeaguesParticipantDefinition {
public:
    using QDZLeaguesParticipantDefinition::QDZLeaguesParticipantDefinition;
    explicit BotAttributes(const QDZLeaguesParticipantDefinition& argParticipant)
        : QDZLeaguesParticipantDefinition(argParticipant) {}
};

// A configured bot without parameters.
class BotDefinition : public QDZILeaguesBotDefinition {
public:
    explicit BotDefinition(BotAttributes argAttributes) : botAttributes(std::move(argAttributes)) {}

    const BotAttributes& GetBotAttributes() const { return botAttributes; }
    int GetUniqueId() const override { return botAttributes.GetUniqueID(); }
    std::shared_ptr<const Sprite> GetAvatar() const override { return botAttributes.GetAvatar(); }
    std::shared_ptr<const QDZILeaguesBotParameters> GetBotParameters() const override;  // null, and an error in the log

private:
    BotAttributes botAttributes;
};

// The parameters of a rules bot, in the form that the leagues require.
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

// The bots are named in the current language. Their names do not change with the language later.
namespace BotFactory {

std::unique_ptr<BotBase> CreateBot(const BotDefinition& argDefinition);  // a random bot if it is no RulesBotDefinition
std::unique_ptr<BotBase> CreateRulesBot(const RulesBotDefinition& argDefinition);
std::unique_ptr<BotBase> CreateTutorialBot(const BotAttributes& argAttributes);

}  // namespace BotFactory

}  // namespace Tessaron
