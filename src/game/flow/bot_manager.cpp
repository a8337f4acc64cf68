#include "game/flow/bot_manager.h"

namespace Tessaron {

void BotManager::HandleNewGameStarted(const GameModel&) {}
BotBase* BotManager::GetBotForAIPlayer(const Player&) const {
    return nullptr;
}
const BotAttributes* BotManager::GetBotAttributesForAIPlayer(const Player&) const {
    return nullptr;
}

}  // namespace Tessaron
