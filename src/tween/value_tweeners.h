#pragma once

#include "tween/tweener_base.h"

namespace KRT {

// Calls a function with the factor. Without a function it is a timer: see CreateTimer.
class KRTGenericTweener : public KRTTweenerClass<KRTGenericTweener, KRTTweenerBase> {
public:
    using OnTween = Callback<void(float)>;                     // factor
    using PerformTweenFunction = Callback<void(float, bool)>;  // factor, finished

    void Init(OnTween argOnTween, float argDuration, float argDelay = 0.0f, TweenEasing argEasing = TweenEasing::Linear,
              Action argOnComplete = nullptr, PlayStyle argStyle = PlayStyle::Once,
              std::shared_ptr<const Curve> argCurve = nullptr);
    void Init(PerformTweenFunction argFunction, float argDuration, float argDelay = 0.0f,
              TweenEasing argEasing = TweenEasing::Linear, Action argOnComplete = nullptr,
              PlayStyle argStyle = PlayStyle::Once, std::shared_ptr<const Curve> argCurve = nullptr,
              float argRuntimeLimit = kForever);

    static std::shared_ptr<KRTGenericTweener> CreateTimer(float argDelay, Action argOnComplete) {
        return Create(OnTween(), 0.0f, argDelay, TweenEasing::Linear, std::move(argOnComplete));
    }

protected:
    void PerformTween(float argFactor, bool argFinished) override { tweenUpdateFunction(argFactor, argFinished); }

private:
    PerformTweenFunction tweenUpdateFunction;
};

// Interpolates between two whole numbers and calls onValueChanged only when the number changes.
class KRTStepTweener : public KRTTweenerClass<KRTStepTweener, KRTTweenerBase>, public KRTIValueTweener<int> {
public:
    using OnValueChanged = Callback<void(int)>;

    void Init(int argFrom, int argTo, OnValueChanged argOnValueChanged, float argDuration, float argDelay = 0.0f,
              TweenEasing argEasing = TweenEasing::Linear, Action argOnComplete = nullptr,
              PlayStyle argStyle = PlayStyle::Once, std::shared_ptr<const Curve> argCurve = nullptr);

    OnValueChanged onValueChanged;

protected:
    void PerformTween(float argFactor, bool argFinished) override;

private:
    int previousValue = 0;
};

// Interpolates between two numbers. The factor is not clamped, so an overshooting easing goes beyond the ends.
class KRTFloatValueTweener : public KRTTweenerClass<KRTFloatValueTweener, KRTTweenerBase>,
                             public KRTIValueTweener<float> {
public:
    using OnValueChanged = Callback<void(float)>;

    void Init(float argFrom, float argTo, OnValueChanged argOnValueChanged, float argDuration, float argDelay = 0.0f,
              TweenEasing argEasing = TweenEasing::Linear, Action argOnComplete = nullptr,
              PlayStyle argStyle = PlayStyle::Once, std::shared_ptr<const Curve> argCurve = nullptr);

    OnValueChanged onValueChanged;

protected:
    void PerformTween(float argFactor, bool argFinished) override;
};

}  // namespace KRT
