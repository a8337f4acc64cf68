#pragma once

#include "platform/ui/pointer_event.h"

namespace KRT {

// Reports a quick horizontal movement, once per drag, for example to turn a page.
class KRTSwipeHandler : public DragHandler {
public:
    // argThreshold is the minimum movement of a finger within 1/60 second, in pixels at 160 dpi.
    explicit KRTSwipeHandler(float argThreshold) : threshold(argThreshold) {}

    void HandleDrag(const PointerEvent& argEvent) final;
    void HandleEndDrag(const PointerEvent&) final { hasTurned = false; }

protected:
    // argStep is 1 for the next page, which is at the right, and -1 for the previous one. Returns false if the page
    // can't be turned yet; the same drag may then try again.
    virtual bool HandleSwipe(int argStep) = 0;

private:
    const float threshold;
    bool hasTurned = false;
};

}  // namespace KRT
