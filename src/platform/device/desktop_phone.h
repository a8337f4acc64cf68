#pragma once

#include <memory>
#include <vector>

namespace engine {

class BridgeObject;

// The classes of a phone that the game calls, answered on the desktop: facts come from TheDevice(), files stay in the
// data directory, and what a phone would show is told in the log. Nothing fails only because there is no phone.
std::vector<std::shared_ptr<BridgeObject>> MakeDesktopPhone();

}  // namespace engine
