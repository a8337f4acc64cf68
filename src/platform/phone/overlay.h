#pragma once

#include "platform/base/vectors.h"
#include "platform/scene/build.h"

namespace engine::phone {

// Opens a canvas in front of the game. A strip is always behind an overlay for the whole screen.
enum class Overlay { Strip, Screen };
Build OpenOverlay(const char* argName, Overlay argKind = Overlay::Screen);
void CloseOverlay(Node& argInside);  // argInside is any node on the overlay

// Returns the width of the screen's edges outside the safe area, in canvas units.
Edges SafeAreaInsets();

}  // namespace engine::phone
