#pragma once

#include "platform/scene/node.h"

namespace Tessaron {

// The whole table below a node: its camera, the felt, the tiles and what moves them. It waits for the first update of
// GameView, which the game's controller calls.
void AddTable(Node& argParent);

}  // namespace Tessaron
