#pragma once

#include "ui/ui_manager.h"

namespace KRT {

// The camera and the canvas of the interface with the dimmer that its views share, below a node: what a UI manager is
// built with.
//
//   Component& manager = root.AddChild("ui").Add<TessaronUIManager>(AddUIRoot(root));
KRTUIManager::Parts AddUIRoot(Node& argParent);

}  // namespace KRT
