#include "tween/color_tweeners.h"

#include <algorithm>

namespace KRT {

void KRTColorTweener::Init(Color argFrom, Color argTo, float argDuration, float argDelay, TweenEasing argEasing,
                           Action argOnComplete, PlayStyle argStyle, std::shared_ptr<const Curve> argCurve) {
    KRTTweenerBase::Init(argDuration, argDelay, argEasing, std::move(argOnComplete), argStyle, std::move(argCurve));
    from = argFrom;
    to = argTo;
}

void KRTColorTweener::PerformTween(float argFactor, bool) {
    value = Lerp(from, to, std::clamp(argFactor, 0.0f, 1.0f));
}

}  // namespace KRT
