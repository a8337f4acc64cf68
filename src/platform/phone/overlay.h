#pragma once

#include "platform/base/vectors.h"
#include "platform/scene/build.h"

namespace engine::phone {

// A canvas in front of everything that the game shows.
Build OpenOverlay(const char* argName);
void CloseOverlay(Node& argInside);  // with any node on it

// In canvas units: what of the screen is outside the safe area.
Edges UnsafeEdges();

}  // namespace engine::phone
