#pragma once

#include "platform/base/vectors.h"
#include "platform/scene/build.h"

namespace engine::phone {

// In front of everything that the game shows. A strip lies behind what covers the screen, whichever came first.
enum class Overlay { Strip, Screen };
Build OpenOverlay(const char* argName, Overlay argKind = Overlay::Screen);
void CloseOverlay(Node& argInside);  // with any node on it

// In canvas units: what of the screen is outside the safe area.
Edges UnsafeEdges();

}  // namespace engine::phone
