#pragma once

#include "game/model/player.h"
#include "platform/draw/sprite.h"

#include <memory>

namespace Tessaron {

// Returns the player's avatar, or null for an unknown bot.
std::shared_ptr<const Sprite> AvatarOf(const Player& argPlayer);

}  // namespace Tessaron
