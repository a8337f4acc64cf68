#pragma once

#include "platform/base/families.h"

namespace engine {

// Layers of nodes in the world. A camera draws only its own layers, and finds touches only there. From back to front:
// background, table, user interface, overlay.
namespace layer {
inline constexpr int kDefault = 0;
inline constexpr int kUI = 5;
inline constexpr int kTile = 8;      // the table and everything that lies on it
inline constexpr int kOverlay = 10;  // tiles drawn above the popups, in the table camera's space
}  // namespace layer

}  // namespace engine
