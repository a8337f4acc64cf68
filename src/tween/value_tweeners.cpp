#include "tween/value_tweeners.h"

#include <cmath>

namespace KRT {

void KRTGenericTweener::Init(OnTween argOnTween, float argDuration, float argDelay, TweenEasing argEasing,
                             Action argOnComplete, PlayStyle argStyle, std::shared_ptr<const Curve> argCurve) {
    Init(PerformTweenFunction([call = std::move(argOnTween)](float argFactor, bool) { call(argFactor); }), argDuration,
         argDelay, argEasing, std::move(argOnComplete), argStyle, std::move(argCurve));
}

void KRTGenericTweener::Init(PerformTweenFunction argFunction, float argDuration, float argDelay, TweenEasing argEasing,
                             Action argOnComplete, PlayStyle argStyle, std::shared_ptr<const Curve> argCurve,
                             float argRuntimeLimit) {
    KRTTweenerBase::Init(argDuration, argDelay, argEasing, std::move(argOnComplete), argStyle, std::move(argCurve),
                         argRuntimeLimit);
    tweenUpdateFunction = std::move(argFunction);
}

void KRTStepTweener::Init(int argFrom, int argTo, OnValueChanged argOnValueChanged, float argDuration, float argDelay,
                          TweenEasing argEasing, Action argOnComplete, PlayStyle argStyle,
                          std::shared_ptr<const Curve> argCurve) {
    KRTTweenerBase::Init(argDuration, argDelay, argEasing, std::move(argOnComplete), argStyle, std::move(argCurve));
    onValueChanged = std::move(argOnValueChanged);
    from = argFrom;
    to = argTo;
    previousValue = argFrom - 1;  // so that the first number is reported too
}

void KRTStepTweener::PerformTween(float argFactor, bool) {
    if (!onValueChanged) return;
    const float exact = (1.0f - argFactor) * static_cast<float>(from) + static_cast<float>(to) * argFactor;
    value = static_cast<int>(from < to ? std::floor(exact) : std::ceil(exact));
    if (value == previousValue) return;
    previousValue = value;
    onValueChanged(value);
}

void KRTFloatValueTweener::Init(float argFrom, float argTo, OnValueChanged argOnValueChanged, float argDuration,
                                float argDelay, TweenEasing argEasing, Action argOnComplete, PlayStyle argStyle,
                                std::shared_ptr<const Curve> argCurve) {
    KRTTweenerBase::Init(argDuration, argDelay, argEasing, std::move(argOnComplete), argStyle, std::move(argCurve));
    from = argFrom;
    to = argTo;
    onValueChanged = std::move(argOnValueChanged);
}

void KRTFloatValueTweener::PerformTween(float argFactor, bool) {
    if (!onValueChanged) return;
    value = (1.0f - argFactor) * from + argFactor * to;
    onValueChanged(value);
}

}  // namespace KRT
