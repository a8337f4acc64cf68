#include "ui/long_press_button.h"

#include <utility>

namespace KRT {

void KRTLongPressButton::HandlePointerDown(const PointerEvent& argEvent) {
    if (timedOut) return;
    KRTTMPButton::HandlePointerDown(argEvent);
    CancelTimer();
    StartTimer(longPressTime, &KRTLongPressButton::LongPress);
}

// Both functions always call the base class, otherwise the button would continue to look pressed.
void KRTLongPressButton::HandlePointerUp(const PointerEvent& argEvent) {
    KRTTMPButton::HandlePointerUp(argEvent);
    if (!timedOut) CancelTimer();
}

void KRTLongPressButton::HandlePointerExit(const PointerEvent& argEvent) {
    KRTTMPButton::HandlePointerExit(argEvent);
    if (!timedOut && EndsPress(argEvent)) CancelTimer();
}

void KRTLongPressButton::HandlePointerClick(const PointerEvent& argEvent) {
    if (!timedOut) KRTTMPButton::HandlePointerClick(argEvent);
}

void KRTLongPressButton::StartTimer(float argSeconds, void (KRTLongPressButton::*argOnComplete)()) {
    timer = std::make_shared<KRTCountdownTimer>(
        argSeconds, KRTTimerBase::OnTimerCompleteCallback(
                        this, [this, argOnComplete](KRTTimerBase&) { (this->*argOnComplete)(); }));
    timer->Start();
}

void KRTLongPressButton::CancelTimer() {
    if (timer) std::exchange(timer, nullptr)->Stop();
}

void KRTLongPressButton::LongPress() {
    if (!IsActiveAndEnabled() || !IsInteractable()) return;
    timedOut = true;
    StartTimer(longPressTimeout, &KRTLongPressButton::EndTimeout);
    onLongPress.Trigger();
}

}  // namespace KRT
