#pragma once

#include "app/timer.h"
#include "ui/tmp_button.h"

#include <memory>

namespace KRT {

// A button that does a second thing when it is held down. Once that has happened it takes no press for a moment; a
// finger that is lifted after it has clicked as well.
class KRTLongPressButton : public KRTTMPButton {
public:
    using KRTTMPButton::KRTTMPButton;

    Listeners<> onLongPress;

    float longPressTime = 0.75f;    // seconds
    float longPressTimeout = 0.1f;  // seconds without a press after it

    void HandlePointerDown(const PointerEvent& argEvent) override;
    void HandlePointerUp(const PointerEvent& argEvent) override;
    void HandlePointerExit(const PointerEvent& argEvent) override;
    void HandlePointerClick(const PointerEvent& argEvent) override;

protected:
    // Is the press over when the button is no longer below the finger?
    virtual bool EndsPress(const PointerEvent&) const { return true; }

private:
    void StartTimer(float argSeconds, void (KRTLongPressButton::*argOnComplete)());
    void CancelTimer();
    void LongPress();
    void EndTimeout() { timedOut = false; }

    std::shared_ptr<KRTCountdownTimer> timer;
    bool timedOut = false;
};

// One that may slip away below a finger that rests, and is held all the same.
class KRTLongPressTMPButton : public KRTLongPressButton {
public:
    using KRTLongPressButton::KRTLongPressButton;

protected:
    bool EndsPress(const PointerEvent& argEvent) const override { return argEvent.delta != Vec2(); }
};

}  // namespace KRT
