#pragma once

namespace engine {

// Version of the engine layer, which is reported to support and to the advertising library.
inline constexpr const char* kEngineVersion = "1.0";

}  // namespace engine
