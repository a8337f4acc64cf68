#pragma once

#include "platform/draw/sprite.h"

#include <memory>

namespace QDZ {

// A picture that the player can choose. Its ID is saved.
struct QDZAvatarDefinition {
    int uniqueId = 0;
    std::shared_ptr<const Sprite> avatar;
};

}  // namespace QDZ
