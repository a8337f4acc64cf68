#pragma once

namespace engine {

// Of the engine layer, for those who help players and for the services that ask.
inline constexpr const char* kEngineVersion = "1.0";

}  // namespace engine
