#pragma once

#include "platform/scene/node.h"

namespace Tessaron {

// Builds the table, the root of the user interface and all managers.
void BuildMainScene(Node& argRoot);

}  // namespace Tessaron
