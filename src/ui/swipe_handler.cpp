#include "ui/swipe_handler.h"

#include "app/device.h"
#include "platform/base/clock.h"

#include <algorithm>
#include <cmath>

namespace KRT {

void KRTSwipeHandler::HandleDrag(const PointerEvent& argEvent) {
    constexpr float kUsualDPI = 160.0f, kUsualFrameRate = 60.0f;
    // At a higher frame rate, a frame contains less of the movement. The lower limit is for frames that a key or
    // another finger has ended early: without it, a movement by a single pixel would turn the page.
    const float frameLength = std::clamp(Clock().RealDelta() * kUsualFrameRate, 0.5f, 1.0f);
    const float minimum = threshold * KRTUtil::GetScreenDPI() / kUsualDPI * frameLength;
    const float across = std::abs(argEvent.delta.x);
    if (hasTurned || across < std::abs(argEvent.delta.y) || across < minimum) return;
    hasTurned = HandleSwipe(argEvent.delta.x < 0.0f ? 1 : -1);
}

}  // namespace KRT
