#include "tween/curve_tweeners.h"

#include <algorithm>

namespace KRT {

namespace {

// Returns the y axis after the shortest rotation that turns the x axis into argDirection, a unit vector.
Vec3 UpAlong(Vec3 argDirection) {
    constexpr float kNearlyBack = -0.9999f;
    if (argDirection.x < kNearlyBack) return {0.0f, -1.0f, 0.0f};
    return Vec3(0.0f, 1.0f, 0.0f) -
           (Vec3(1.0f, 0.0f, 0.0f) + argDirection) * (argDirection.y / (1.0f + argDirection.x));
}

}  // namespace

void KRTBezierCurvePositionTweener::Init(const KRTBezierCurve& argCurve, Node* argTarget, bool argTweenInWorldSpace,
                                         float argDuration, float argDelay, TweenEasing argEasing, Action argOnComplete,
                                         PlayStyle argStyle, std::shared_ptr<const Curve> argCurveOfFactor) {
    KRTPositionTweener::Init(argCurve.GetStartPoint(), argCurve.GetEndPoint(), argTarget, argTweenInWorldSpace,
                             argDuration, argDelay, argEasing, std::move(argOnComplete), argStyle,
                             std::move(argCurveOfFactor));
    bezierCurve = argCurve;
}

void KRTBezierCurvePositionTweener::CleanupTweenForReuse() {
    KRTPositionTweener::CleanupTweenForReuse();
    bezierCurve.reset();
}

void KRTPositionAlongCurveTweener::Init(Vec3 argFrom, Vec3 argTo, Node* argTarget,
                                        std::shared_ptr<const Curve> argPositionCurve, bool argTweenInWorldSpace,
                                        float argDuration, float argDelay, TweenEasing argEasing, Action argOnComplete,
                                        PlayStyle argStyle, std::shared_ptr<const Curve> argCurveOfFactor) {
    static const auto kRise = std::make_shared<const Curve>(Curve{{0.0f, 0.0f, 0.0f, 1.0f}, {1.0f, 1.0f, 1.0f, 0.0f}});
    KRTPositionTweener::Init(argFrom, argTo, argTarget, argTweenInWorldSpace, argDuration, argDelay, argEasing,
                             std::move(argOnComplete), argStyle, std::move(argCurveOfFactor));
    positionCurve = argPositionCurve ? std::move(argPositionCurve) : kRise;
}

Vec3 KRTPositionAlongCurveTweener::ValueAt(float argFactor) const {
    const Vec3 way = to - from;
    const float length = way.Length();
    const Vec3 up = length > 0.0f ? UpAlong(way * (1.0f / length)) : Vec3(0.0f, 1.0f, 0.0f);
    return from + way * std::clamp(argFactor, 0.0f, 1.0f) + up * positionCurve->Evaluate(argFactor);
}

}  // namespace KRT
