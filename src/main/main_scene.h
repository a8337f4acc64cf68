#pragma once

#include "platform/scene/node.h"

namespace Tessaron {

// The table and everything around it.
void BuildMainScene(Node& argRoot);

}  // namespace Tessaron
