#include "features/dailygoals/screens/goal_tick.h"

#include "tween/transform_tweeners.h"
#include "tween/widget_tweeners.h"

#include <utility>

namespace QDZ {

namespace {

constexpr Vec3 kNormalScale{1.0f, 1.0f, 1.0f}, kPulseScale{1.5f, 1.5f, 1.5f};

}  // namespace

void QDZGoalTick::SetChecked(bool argIsChecked) {
    if (const KRTTweenerPtr running = std::exchange(fade, nullptr)) running->EndTween(false, false);
    parts.incomplete->SetActive(!argIsChecked);
    parts.complete->GetNode().SetActive(argIsChecked);
    parts.complete->SetAlpha(argIsChecked ? 1.0f : 0.0f);
}

void QDZGoalTick::FadeTo(bool argIsChecked, float argSeconds, Action argOnFaded) {
    if (argIsChecked != IsChecked())
        StartFade(argIsChecked, argSeconds, KRTTweenEasing::IOSEaseInOut, std::move(argOnFaded));
}

void QDZGoalTick::StartFade(bool argIsChecked, float argSeconds, KRTTweenEasing argEasing, Action argOnFaded) {
    SetChecked(!argIsChecked);
    parts.incomplete->SetActive(true);
    parts.complete->GetNode().SetActive(true);
    fade = KRTCanvasGroupAlphaTweener::GetPooledTween(argIsChecked ? 0.0f : 1.0f, argIsChecked ? 1.0f : 0.0f,
                                                      parts.complete.Get(), argSeconds, 0.0f, argEasing,
                                                      Action(this, [this, argIsChecked, argOnFaded] {
                                                          fade = nullptr;
                                                          SetChecked(argIsChecked);
                                                          argOnFaded();
                                                      }));
    fade->Start();
}

void QDZGoalTick::Pulse(float argDelay, Action argOnGrown, Action argOnDone) {
    EndPulse(false);
    onPulseDone = std::move(argOnDone);
    const auto scale = [this](Vec3 argFrom, Vec3 argTo, float argAfter, Action argThen) {
        pulse = KRTScaleTweener::GetPooledTween(argFrom, argTo, parts.checkmark.Get(), false, SCALE_DURATION, argAfter,
                                                KRTTweenEasing::Linear, std::move(argThen));
        pulse->Start();
    };
    scale(kNormalScale, kPulseScale, argDelay,
          {this, [this, scale, argOnGrown] {
               argOnGrown();
               scale(kPulseScale, kNormalScale, 0.0f, {this, [this] { EndPulse(true); }});
           }});
}

void QDZGoalTick::EndPulse(bool argPerformCallback) {
    const KRTTweenerPtr running = std::exchange(pulse, nullptr);
    if (!running) return;
    running->EndTween(false, false);
    parts.checkmark->SetLocalScale(kNormalScale);
    const Action done = std::exchange(onPulseDone, nullptr);
    if (argPerformCallback) done();
}

void QDZGoalTick::AnimateCompletion(Action argOnGrown, Action argOnDone) {
    StartFade(true, FADE_DURATION, KRTTweenEasing::Linear, nullptr);
    Pulse(FADE_DURATION, std::move(argOnGrown), std::move(argOnDone));
}

void QDZGoalTick::CancelCompletion(bool argPerformCallback) {
    if (fade) SetChecked(true);
    EndPulse(argPerformCallback);
}

}  // namespace QDZ
