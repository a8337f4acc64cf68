#pragma once

#include "ui/ui_manager.h"

namespace KRT {

// Adds the camera, the canvas and the shared dimmer of the UI below a node, and returns them for the constructor of a
// UI manager.
//
//   Component& manager = root.AddChild("ui").Add<TessaronUIManager>(AddUIRoot(root));
KRTUIManager::Parts AddUIRoot(Node& argParent);

}  // namespace KRT
