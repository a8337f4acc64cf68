#pragma once

#include <memory>
#include <vector>

namespace engine {

class BridgeObject;

// Returns simulations of the phone's classes that the game calls. Their data comes from TheDevice(), files are kept in
// the data directory, and everything that a phone would show is logged.
std::vector<std::shared_ptr<BridgeObject>> MakeDesktopPhone();

}  // namespace engine
