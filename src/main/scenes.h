#pragma once

namespace Tessaron {

// Names the game's scenes and opens the first one.
void OpenGame();

}  // namespace Tessaron
