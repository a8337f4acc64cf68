#include "game/hud/avatars.h"

#include "game/managers/avatar_manager.h"
#include "game/managers/bot_manager.h"

namespace Tessaron {

std::shared_ptr<const Sprite> AvatarOf(const Player& argPlayer) {
    if (argPlayer.IsHumanPlayer()) return TessaronAvatarManager::GetUsersCurrAvatar();
    const BotManager* bots = BotManager::instance.Get();
    const BotAttributes* attributes = bots ? bots->GetBotAttributesForAIPlayer(argPlayer) : nullptr;
    return attributes ? attributes->GetAvatar() : nullptr;
}

}  // namespace Tessaron
