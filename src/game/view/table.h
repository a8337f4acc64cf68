#pragma once

#include "platform/scene/node.h"

namespace Tessaron {

// Adds the whole table below a node: its cameras, background, tiles and animations. The game's controller then has to
// call GameView::DoFirstUpdate.
void AddTable(Node& argParent);

}  // namespace Tessaron
