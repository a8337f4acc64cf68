#include "platform/base/clock.h"

#include <time.h>

namespace engine {

void FrameClock::Advance(double argRealSeconds) {
    realDelta = static_cast<float>(argRealSeconds);
    smoothDelta = frameCount == 0 ? realDelta : smoothDelta + (realDelta - smoothDelta) * 0.2f;
    realTime += argRealSeconds;
    gameTime += argRealSeconds * timeScale;
    ++frameCount;
}

FrameClock& Clock() {
    static FrameClock clock;
    return clock;
}

double SecondsSinceBoot() {
    timespec now{};
    clock_gettime(CLOCK_BOOTTIME, &now);
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
}

}  // namespace engine
