#pragma once

#include "platform/draw/sprite.h"

#include <memory>

namespace QDZ {

// A picture that players may choose. Its id is saved.
struct QDZAvatarDefinition {
    int uniqueId = 0;
    std::shared_ptr<const Sprite> avatar;
};

}  // namespace QDZ
