#pragma once

#include "platform/scene/node.h"

namespace Tessaron {

// What a player sees until the table is there.
void BuildLoadingScene(Node& argRoot);

}  // namespace Tessaron
