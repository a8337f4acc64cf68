#pragma once

#include "foundation/date_functions.h"

#include <chrono>

// Returns the system's time, even if the game's clock is set to another time.
inline KRT::DateTime WallTime() {
    const std::chrono::duration<double> now = std::chrono::system_clock::now().time_since_epoch();
    return KRT::DateTimeExtensions::EPOCH_TIME.AddSeconds(now.count());
}
