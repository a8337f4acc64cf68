#pragma once

#include "app/timer.h"
#include "ui/tmp_button.h"

#include <memory>

namespace KRT {

// A button with a second action for a long press. After a long press, it ignores presses for longPressTimeout. If the
// finger is lifted later than that, the button is also clicked.
class KRTLongPressButton : public KRTTMPButton {
public:
    using KRTTMPButton::KRTTMPButton;

    Listeners<> onLongPress;

    float longPressTime = 0.75f;    // in seconds
    float longPressTimeout = 0.1f;  // in seconds

    void HandlePointerDown(const PointerEvent& argEvent) override;
    void HandlePointerUp(const PointerEvent& argEvent) override;
    void HandlePointerExit(const PointerEvent& argEvent) override;
    void HandlePointerClick(const PointerEvent& argEvent) override;

protected:
    // True if the press ends when the button is no longer under the finger.
    virtual bool EndsPress(const PointerEvent&) const { return true; }

private:
    void StartTimer(float argSeconds, void (KRTLongPressButton::*argOnComplete)());
    void CancelTimer();
    void LongPress();
    void EndTimeout() { timedOut = false; }

    std::shared_ptr<KRTCountdownTimer> timer;
    bool timedOut = false;
};

// Continues the press if the button moves away from under a resting finger.
class KRTLongPressTMPButton : public KRTLongPressButton {
public:
    using KRTLongPressButton::KRTLongPressButton;

protected:
    bool EndsPress(const PointerEvent& argEvent) const override { return argEvent.delta != Vec2(); }
};

}  // namespace KRT
