#pragma once

#include "game/model/player.h"
#include "platform/draw/sprite.h"

#include <memory>

namespace Tessaron {

// The picture of whoever has this seat; none for a bot that nobody knows.
std::shared_ptr<const Sprite> AvatarOf(const Player& argPlayer);

}  // namespace Tessaron
