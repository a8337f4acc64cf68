#pragma once

#include "ui/tmp_button.h"

namespace KRT {

// A button that reports when it is pressed, and when the finger is lifted or leaves it.
class KRTPressReleaseTMPButton : public KRTTMPButton {
public:
    using KRTTMPButton::KRTTMPButton;

    Listeners<> onPress;
    Listeners<> onRelease;  // once for every press

    void HandlePointerDown(const PointerEvent& argEvent) override {
        KRTTMPButton::HandlePointerDown(argEvent);
        isPressed = true;
        onPress.Trigger();
    }
    void HandlePointerUp(const PointerEvent& argEvent) override {
        KRTTMPButton::HandlePointerUp(argEvent);
        Release();
    }
    void HandlePointerExit(const PointerEvent& argEvent) override {
        KRTTMPButton::HandlePointerExit(argEvent);
        Release();
    }

private:
    void Release() {
        if (!isPressed) return;
        isPressed = false;
        onRelease.Trigger();
    }

    bool isPressed = false;
};

}  // namespace KRT
