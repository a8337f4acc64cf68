#pragma once

#include "platform/scene/node.h"

namespace Tessaron {

// Builds the loading screen, which is visible until the table is ready.
void BuildLoadingScene(Node& argRoot);

}  // namespace Tessaron
