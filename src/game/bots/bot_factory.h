#pragma once

#include "game/bots/rules_bot_parameters.h"
#include "platform/base/random.h"

#include <memory>
#include <optional>
#include <string>

namespace Tessaron {

class BotBase;

namespace BotFactory {

std::unique_ptr<BotBase> CreateRulesBot(int argUniqueID, std::string argBotName,
                                        std::shared_ptr<const RulesBotParameters> argParameters);
std::unique_ptr<BotBase> CreateRandomBot(int argUniqueID, std::string argBotName, std::optional<Random> argRandom = {});
std::unique_ptr<BotBase> CreateTutorialBot(int argUniqueID, std::string argBotName);

// Creates a new bot with the same ID and name: a rules bot with the same parameters, or a random bot if argBot is of
// any other type.
std::unique_ptr<BotBase> CreateBot(const BotBase& argBot);

}  // namespace BotFactory

}  // namespace Tessaron
