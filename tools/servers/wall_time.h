#pragma once

#include "foundation/date_functions.h"

#include <chrono>

// The system's own time, whatever the game's clock says in the same process.
inline KRT::DateTime WallTime() {
    const std::chrono::duration<double> now = std::chrono::system_clock::now().time_since_epoch();
    return KRT::DateTimeExtensions::EPOCH_TIME.AddSeconds(now.count());
}
