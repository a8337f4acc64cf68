#include "tween/tweener_base.h"

#include "tween/tween_manager.h"

#include <algorithm>
#include <cmath>

namespace KRT {

namespace {

constexpr float kShortestDuration = 0.0001f;  // in seconds; shorter tweens reach their end in one update

}  // namespace

void KRTTweenerBase::Init(float argDuration, float argDelay, TweenEasing argEasing, Action argOnComplete,
                          PlayStyle argStyle, std::shared_ptr<const Curve> argCurve, float argRuntimeLimit) {
    duration = argDuration;
    delay = argDelay;
    easing = argEasing;
    style = argStyle;
    if (argCurve && !argCurve->IsEmpty()) animationCurve = std::move(argCurve);
    runtimeLimit = argRuntimeLimit;
    runtime = 0.0f;
    lastKnownDuration = 0.0f;
    tweenAmountPerDelta = 0.0f;
    tweenFactor = 0.0f;
    countdownDelayTime = 0.0f;
    speedTimeScale = 1.0f;
    tweenStarted = false;
    tweenCompleted = false;
    blockFrameRateLimiter = true;
    SetOnTweenCompleted(std::move(argOnComplete));
}

void KRTTweenerBase::Start() {
    if (KRTTweenManager* manager = KRTTweenManager::instance.Get()) manager->StartTween(shared_from_this());
}

void KRTTweenerBase::Remove(bool argTweenValueToEnd, bool argCallOnComplete) {
    if (KRTTweenManager* manager = KRTTweenManager::instance.Get()) {
        manager->RemoveTweener(shared_from_this(), argTweenValueToEnd, argCallOnComplete);
    }
}

void KRTTweenerBase::EndTween(bool argTweenValueToEnd, bool argCallOnComplete) {
    if (tweenCompleted) return;
    tweenFactor = std::clamp(tweenFactor, 0.0f, 1.0f);
    if (argTweenValueToEnd) {
        const bool endsAtStart = style == PlayStyle::PingPong || style == PlayStyle::PingPongOnce;
        SampleTween(endsAtStart ? 0.0f : 1.0f, true);
    }
    tweenCompleted = true;
    if (argCallOnComplete) onTweenCompleted.Run();
}

void KRTTweenerBase::DoUpdate(KRTTimeVals argTimeVals) {
    float seconds = argTimeVals.deltaGameTime * speedTimeScale;
    runtime += seconds;
    if (tweenCompleted) return;
    if (!tweenStarted) {
        tweenStarted = true;
        countdownDelayTime = 0.0f;
        if (delay <= 0.0f) onTweenBegan.Run();
        seconds = 0.0f;
    }
    if (countdownDelayTime < delay) {
        countdownDelayTime += seconds;
        if (countdownDelayTime < delay) return;
        UpdateAmountPerDelta();
        tweenFactor += (countdownDelayTime - delay) * tweenAmountPerDelta;
        onTweenBegan.Run();
    } else if (duration < kShortestDuration) {
        tweenFactor += 1.0f;
    } else {
        UpdateAmountPerDelta();
        tweenFactor += seconds * tweenAmountPerDelta;
    }
    Advance();
}

void KRTTweenerBase::Advance() {
    if (style == PlayStyle::Loop) {
        if (tweenFactor <= 1.0f) return SampleOrEnd(false);
        tweenFactor -= std::floor(tweenFactor);
        return SampleOrEnd(runtime >= runtimeLimit);
    }
    if ((style == PlayStyle::PingPong || style == PlayStyle::PingPongOnce) && tweenFactor > 1.0f) {
        Turn(std::floor(tweenFactor) - tweenFactor + 1.0f);
        onChangeDirection.Run();  // may change the style, so it is checked again below
    }
    if (style == PlayStyle::PingPong) {
        if (tweenFactor >= 0.0f) return SampleOrEnd(false);
        Turn(-tweenFactor - std::floor(-tweenFactor));
        if (runtime >= runtimeLimit) return SampleOrEnd(true);
        onChangeDirection.Run();
        return SampleOrEnd(false);
    }
    SampleOrEnd(duration == 0.0f || tweenFactor > 1.0f || tweenFactor < 0.0f);
}

void KRTTweenerBase::Turn(float argReflected) {
    tweenFactor = argReflected;
    tweenAmountPerDelta = -tweenAmountPerDelta;
}

void KRTTweenerBase::SampleOrEnd(bool argMayEnd) {
    if (argMayEnd && IsTweenReadyToEnd()) {
        EndTween(true, true);
    } else {
        SampleTween(tweenFactor, false);
    }
}

void KRTTweenerBase::SampleTween(float argFactor, bool argFinished) {
    float eased = customEaseMethod ? customEaseMethod(argFactor) : easing::EaseValue(easing, argFactor);
    if (animationCurve) eased = animationCurve->Evaluate(eased);
    PerformTween(eased, argFinished);
}

void KRTTweenerBase::SetCurrentTweenTime(float argTime, bool argSample) {
    tweenFactor = std::clamp(argTime, 0.0f, 1.0f);
    if (argSample) SampleTween(tweenFactor, false);
}

void KRTTweenerBase::Play(bool argForwards) {
    UpdateAmountPerDelta();
    tweenAmountPerDelta = argForwards ? std::abs(tweenAmountPerDelta) : -std::abs(tweenAmountPerDelta);
    tweenStarted = false;
    tweenCompleted = false;
    DoUpdate(KRTTimeVals::ZERO);
}

void KRTTweenerBase::TogglePlayDirection() {
    UpdateAmountPerDelta();
    tweenAmountPerDelta = tweenFactor > 0.0f ? -tweenAmountPerDelta : std::abs(tweenAmountPerDelta);
    tweenStarted = false;
    tweenCompleted = false;
}

void KRTTweenerBase::Reset() {
    tweenStarted = false;
    tweenCompleted = false;
    speedTimeScale = 1.0f;
    UpdateAmountPerDelta();
    tweenFactor = tweenAmountPerDelta < 0.0f ? 1.0f : 0.0f;
    SampleTween(tweenFactor, false);
}

bool KRTTweenerBase::TweenRunning() const {
    return !tweenCompleted && (tweenStarted || isWaitingToStart || managedIndex >= 0);
}

float KRTTweenerBase::TweenAmountPerDelta() {
    UpdateAmountPerDelta();
    return tweenAmountPerDelta;
}

void KRTTweenerBase::UpdateAmountPerDelta() {
    if (duration == lastKnownDuration) return;
    lastKnownDuration = duration;
    // DoUpdate handles a duration of 0 itself. An infinite rate would give NaN in a frame of 0 s.
    const float rate = duration == 0.0f ? 0.0f : std::abs(1.0f / duration);
    tweenAmountPerDelta = tweenAmountPerDelta < 0.0f ? -rate : rate;
}

void KRTTweenerBase::SetOnTweenCompleted(Action argCallback) {
    onTweenCompleted.Clear();
    onTweenCompleted.Add(std::move(argCallback));
}

void KRTTweenerBase::TweenRemovedFromManager() {
    if (wasFetchedFromPool) {
        CleanupTweenForReuse();
    } else {
        onTweenCleanup.Run(*this);
    }
}

void KRTTweenerBase::ReturnToPool() {
    const KRTTweenerPtr held = shared_from_this();  // the manager may have the last other reference
    if (KRTTweenManager* manager = KRTTweenManager::instance.Get()) manager->ForgetTweener(*this);
    CleanupTweenForReuse();
}

void KRTTweenerBase::CleanupTweenForReuse() {
    onTweenCleanup.Run(*this);
    tweenStarted = false;
    tweenCompleted = false;
    animationCurve = nullptr;
    customEaseMethod = nullptr;
    speedTimeScale = 1.0f;
    onTweenBegan.Clear();
    onTweenCompleted.Clear();
    onTweenCleanup.Clear();
    onChangeDirection.Clear();
}

}  // namespace KRT
