#include "ui/background_dimmer.h"

#include "ui/color_functions.h"

#include <utility>

namespace KRT {

namespace {

constexpr Color kClear{0.0f, 0.0f, 0.0f, 0.0f};
constexpr Color kOpaque{0.0f, 0.0f, 0.0f, 1.0f};
constexpr float kVisibleAlpha = 0.01f;
constexpr float kSecondsOfSafeAreaDim = 0.35f;
constexpr float kUsualSeconds = 0.2f;

}  // namespace

void KRTBackgroundDimmer::Wake() {
    if (!parts.target) return;
    parts.target->catchesTouches = true;
    parts.target->SetEnabled(parts.target->GetColor().a > 0.0f);
    tweener = KRTUIGraphicColorTweener::Create(kClear, DEFAULT_GLOBAL_END_COLOR, parts.target.Get(),
                                               parts.tweenDuration, FADE_DELAY, parts.tweenEasingTypeIn);
}

void KRTBackgroundDimmer::Disable() {
    SkipToEnd();
    DisableIfClear();
}

bool KRTBackgroundDimmer::IsVisible() const {
    return parts.target && parts.target->IsEnabled() && parts.target->GetColor().a > kVisibleAlpha;
}

void KRTBackgroundDimmer::SetupSafeAreaDim() {
    parts.customEndColor = kOpaque;
    parts.tweenDuration = kSecondsOfSafeAreaDim;
    parts.tweenEasingTypeIn = KRTTweenEasing::CubeIn;
    parts.tweenEasingTypeOut = KRTTweenEasing::CubeOut;
}

void KRTBackgroundDimmer::ResetToDefaultDarkening() {
    parts.tweenDuration = kUsualSeconds;
    parts.tweenEasingTypeIn = parts.tweenEasingTypeOut = KRTTweenEasing::IOSEaseOut;
}

void KRTBackgroundDimmer::Dim(bool argInstant, Action argOnComplete) {
    if (!parts.target) return;
    const Color end = GetEndColor();
    if (end.a > 0.0f) parts.target->SetEnabled(true);
    parts.target->GetNode().SetLocalScale({OVER_SIZE_DIM_SCALE, OVER_SIZE_DIM_SCALE, 1.0f});
    if (argInstant) {
        SkipToEnd();
        parts.target->SetColor(end);
        argOnComplete();
    } else {
        Run(kClear, end, parts.tweenEasingTypeIn, std::move(argOnComplete));
    }
    onDimTweenStartedCallback.Run(argInstant);
}

void KRTBackgroundDimmer::Clear(bool argInstant, Action argOnComplete) {
    if (!parts.target) return;
    const bool instant = argInstant || parts.target->GetColor().a == 0.0f;
    if (instant) {
        SkipToEnd();
        parts.target->SetColor(kClear);
        parts.target->SetEnabled(false);
        argOnComplete();
    } else {
        Run(GetEndColor(), kClear, parts.tweenEasingTypeOut, std::move(argOnComplete));
    }
    if (KRTUtil::AreAlmostEqual(GetEndColor(), DEFAULT_GLOBAL_END_COLOR)) parts.customEndColor.reset();
    onClearTweenStartedCallback.Run(instant);
}

void KRTBackgroundDimmer::Run(Color argFrom, Color argTo, KRTTweenEasing argEasing, Action argOnComplete) {
    if (!tweener) return;
    SkipToEnd();
    tweener->from = argFrom;
    tweener->to = argTo;
    tweener->delay = FADE_DELAY;
    tweener->duration = parts.tweenDuration;
    tweener->easing = argEasing;
    tweener->SetOnTweenCompleted({this, &KRTBackgroundDimmer::Finish});
    onTweenCompleteCallback = std::move(argOnComplete);
    tweener->Reset();
    tweener->Start();
}

// Skips to the end of the running fade without calling its callback.
void KRTBackgroundDimmer::SkipToEnd() {
    onTweenCompleteCallback = nullptr;
    if (tweener && tweener->TweenRunning()) tweener->EndTween(true, false);
}

void KRTBackgroundDimmer::Finish() {
    const Action callback = std::exchange(onTweenCompleteCallback, nullptr);
    DisableIfClear();
    callback();
}

void KRTBackgroundDimmer::DisableIfClear() {
    if (parts.target && parts.target->GetColor().a == 0.0f) parts.target->SetEnabled(false);
}

}  // namespace KRT
