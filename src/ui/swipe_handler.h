#pragma once

#include "platform/ui/pointer_event.h"

namespace KRT {

// Hears of a quick move to the side, once in each drag: to turn a page, a month.
class KRTSwipeHandler : public DragHandler {
public:
    // The threshold is what a finger moves within one frame, in pixels of a screen with 160 an inch.
    explicit KRTSwipeHandler(float argThreshold) : threshold(argThreshold) {}

    void HandleDrag(const PointerEvent& argEvent) final;
    void HandleEndDrag(const PointerEvent&) final { hasTurned = false; }

protected:
    // 1 for what comes next, which lies at the right, and -1 for what was before. False where that has to wait: then
    // the same drag may try again.
    virtual bool HandleSwipe(int argStep) = 0;

private:
    const float threshold;
    bool hasTurned = false;
};

}  // namespace KRT
