#include "ui/fading_scrollbar.h"

#include "platform/base/clock.h"

#include <algorithm>

namespace KRT {

void KRTFadingScrollbar::Enable() {
    isShowing = false;
    alpha = 0.0f;
    timeUntilHide = 0.0f;
    if (parts.targetImage) parts.targetImage->SetColor(parts.colorVisible.WithAlpha(0.0f));
    if (!parts.targetScrollingArea) return;
    Listen(parts.targetScrollingArea->onChanged, &KRTFadingScrollbar::HandleScroll);
    if (parts.showOnEnable) HandleScroll({});
}

void KRTFadingScrollbar::Disable() {
    if (parts.targetScrollingArea)
        parts.targetScrollingArea->onChanged.Remove({this, &KRTFadingScrollbar::HandleScroll});
}

void KRTFadingScrollbar::HandleScroll(Vec2) {
    constexpr float kMinSpeed = 1.0f;  // units per second
    if (parts.targetScrollingArea->Velocity().Length() <= kMinSpeed) return;
    isShowing = true;
    timeUntilHide = parts.hideWaitDuration;
    SetUpdatesEnabled(true);
}

void KRTFadingScrollbar::Update() {
    const float seconds = Clock().RealDelta();
    timeUntilHide -= seconds;
    if (timeUntilHide <= 0.0f) isShowing = false;
    alpha = std::clamp(alpha + seconds * (isShowing ? parts.fadeInSpeed : -parts.fadeOutSpeed), 0.0f, 1.0f);
    if (parts.targetImage) parts.targetImage->SetAlpha(alpha * parts.colorVisible.a);
    if (!isShowing && alpha == 0.0f) SetUpdatesEnabled(false);
}

}  // namespace KRT
