#include "game/bots/bot_factory.h"

#include "game/bots/random_bot.h"
#include "game/bots/rules_bot.h"
#include "game/bots/tutorial_bot.h"

#include <random>

namespace Tessaron::BotFactory {

std::unique_ptr<BotBase> CreateRulesBot(int argUniqueID, std::string argBotName,
                                        std::shared_ptr<const RulesBotParameters> argParameters) {
    return std::make_unique<RulesBot>(argUniqueID, std::move(argBotName), std::move(argParameters));
}

std::unique_ptr<BotBase> CreateRandomBot(int argUniqueID, std::string argBotName, std::optional<Random> argRandom) {
    return std::make_unique<RandomBot>(argUniqueID, std::move(argBotName),
                                       argRandom.value_or(Random(std::random_device()())));
}

std::unique_ptr<BotBase> CreateTutorialBot(int argUniqueID, std::string argBotName) {
    return std::make_unique<TutorialBot>(argUniqueID, std::move(argBotName));
}

std::unique_ptr<BotBase> CreateBot(const BotBase& argBot) {
    const auto* rulesBot = dynamic_cast<const RulesBot*>(&argBot);
    return rulesBot ? CreateRulesBot(argBot.uniqueID, argBot.botName, rulesBot->GetParameters())
                    : CreateRandomBot(argBot.uniqueID, argBot.botName);
}

}  // namespace Tessaron::BotFactory
