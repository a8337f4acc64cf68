#pragma once

#include "foundation/bezier_curve.h"
#include "tween/transform_tweeners.h"

#include <optional>

namespace KRT {

// Moves a node along a curve. The factor is clamped, so an overshooting easing stops at the ends.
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

// Moves a node along a straight line and lifts it off the line by a height curve, evaluated at the factor. "Up" is the
// y axis after the shortest rotation that turns the x axis into the direction of movement.
class KRTPositionAlongCurveTweener final : public KRTTweenerClass<KRTPositionAlongCurveTweener, KRTPositionTweener> {
public:
    // If argPositionCurve is null, the height rises evenly from 0 to 1.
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
