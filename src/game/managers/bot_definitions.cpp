#include "game/managers/bot_definitions.h"

#include "foundation/logger.h"
#include "game/bots/bot_base.h"

namespace Tessaron {

std::shared_ptr<const QDZILeaguesBotParameters> BotDefinition::GetBotParameters() const {
    KRTLogger::LogError("ILeaguesBotParameters are not supported on the BotDefinition class.");
    return nullptr;
}

namespace BotFactory {

std::unique_ptr<BotBase> CreateBot(const BotDefinition& argDefinition) {
    if (const auto* rules = dynamic_cast<const RulesBotDefinition*>(&argDefinition)) return CreateRulesBot(*rules);
    const BotAttributes& attributes = argDefinition.GetBotAttributes();
    return CreateRandomBot(attributes.GetUniqueID(), LocStringExtentions::Get(attributes.GetName()));
}

std::unique_ptr<BotBase> CreateRulesBot(const RulesBotDefinition& argDefinition) {
    const BotAttributes& attributes = argDefinition.GetBotAttributes();
    return CreateRulesBot(attributes.GetUniqueID(), LocStringExtentions::Get(attributes.GetName()),
                          argDefinition.GetRulesBotParams());
}

std::unique_ptr<BotBase> CreateTutorialBot(const BotAttributes& argAttributes) {
    return CreateTutorialBot(argAttributes.GetUniqueID(), LocStringExtentions::Get(argAttributes.GetName()));
}

}  // namespace BotFactory

}  // namespace Tessaron
