#pragma once

#include <memory>
#include <string>
#include <vector>

namespace engine {

class BridgeObject;

// Returns simulations of the phone's classes that the game calls. Their data comes from TheDevice(), files are kept in
// the data directory, and everything that a phone would show is logged.
std::vector<std::shared_ptr<BridgeObject>> MakeDesktopPhone();

namespace phone {

void LogAction(const std::string& argWhat);  // logs what a phone would do

}  // namespace phone

}  // namespace engine
