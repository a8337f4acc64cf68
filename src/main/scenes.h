#pragma once

namespace Tessaron {

// Registers the game's scenes and opens the first one.
void OpenGame();

}  // namespace Tessaron
