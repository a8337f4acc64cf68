#include "ui/swipe_handler.h"

#include "app/device.h"

#include <cmath>

namespace KRT {

void KRTSwipeHandler::HandleDrag(const PointerEvent& argEvent) {
    constexpr float kUsualDPI = 160.0f;
    const float across = std::abs(argEvent.delta.x);
    if (hasTurned || across < std::abs(argEvent.delta.y) || across < threshold * KRTUtil::GetScreenDPI() / kUsualDPI) {
        return;
    }
    hasTurned = HandleSwipe(argEvent.delta.x < 0.0f ? 1 : -1);
}

}  // namespace KRT
