#pragma once

#include "foundation/bezier_curve.h"
#include "tween/transform_tweeners.h"

#include <optional>

namespace KRT {

// Moves along a curve, and never beyond its ends, however the easing overshoots.
class KRTBezierCurvePositionTweener final : public KRTTweenerClass<KRTBezierCurvePositionTweener, KRTPositionTweener> {
public:
    void Init(const KRTBezierCurve& argCurve, Node* argTarget, bool argTweenInWorldSpace, float argDuration,
              float argDelay = 0.0f, TweenEasing argEasing = TweenEasing::Linear, Action argOnComplete = nullptr,
              PlayStyle argStyle = PlayStyle::Once, std::shared_ptr<const Curve> argCurveOfFactor = nullptr);

protected:
    Vec3 ValueAt(float argFactor) const override { return bezierCurve ? (*bezierCurve)[argFactor] : Vec3(); }
    void CleanupTweenForReuse() override;

private:
    std::optional<KRTBezierCurve> bezierCurve;
};

// Goes straight from one point to another while a curve lifts it off the way: its height there against the factor. Up
// is what y becomes when x is turned into the direction of the way.
class KRTPositionAlongCurveTweener final : public KRTTweenerClass<KRTPositionAlongCurveTweener, KRTPositionTweener> {
public:
    // Without a curve of heights it rises evenly by one unit.
    void Init(Vec3 argFrom, Vec3 argTo, Node* argTarget, std::shared_ptr<const Curve> argPositionCurve,
              bool argTweenInWorldSpace, float argDuration, float argDelay = 0.0f,
              TweenEasing argEasing = TweenEasing::Linear, Action argOnComplete = nullptr,
              PlayStyle argStyle = PlayStyle::Once, std::shared_ptr<const Curve> argCurveOfFactor = nullptr);

protected:
    Vec3 ValueAt(float argFactor) const override;

private:
    std::shared_ptr<const Curve> positionCurve;
};

}  // namespace KRT
