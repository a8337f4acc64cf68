#include "tween/transform_tweeners.h"

#include <algorithm>
#include <cmath>

namespace KRT {

void KRTVector3Tweener::Init(Vec3 argFrom, Vec3 argTo, float argDuration, float argDelay, TweenEasing argEasing,
                             Action argOnComplete, PlayStyle argStyle, std::shared_ptr<const Curve> argCurve) {
    KRTTweenerBase::Init(argDuration, argDelay, argEasing, std::move(argOnComplete), argStyle, std::move(argCurve));
    from = argFrom;
    to = argTo;
}

void KRTVector3Tweener::Init(Vec3 argFrom, Vec3 argTo, OnTween argOnTween, float argDuration, float argDelay,
                             TweenEasing argEasing, Action argOnComplete, PlayStyle argStyle,
                             std::shared_ptr<const Curve> argCurve) {
    Init(argFrom, argTo, argDuration, argDelay, argEasing, std::move(argOnComplete), argStyle, std::move(argCurve));
    onTween = std::move(argOnTween);
}

void KRTVector3Tweener::PerformTween(float argFactor, bool) {
    value = ValueAt(argFactor);
    onTween(value);
}

void KRTTransformTweenerBase::Init(Vec3 argFrom, Vec3 argTo, Node* argTarget, bool argTweenInWorldSpace,
                                   float argDuration, float argDelay, TweenEasing argEasing, Action argOnComplete,
                                   PlayStyle argStyle, std::shared_ptr<const Curve> argCurve) {
    KRTVector3Tweener::Init(argFrom, argTo, argDuration, argDelay, argEasing, std::move(argOnComplete), argStyle,
                            std::move(argCurve));
    target = argTarget;
    tweenInWorldSpace = argTweenInWorldSpace;
}

void KRTTransformTweenerBase::PerformTween(float argFactor, bool argFinished) {
    if (!target) return;
    KRTVector3Tweener::PerformTween(argFactor, argFinished);
    if (Node* node = target.Get()) Apply(*node, value);  // onTween may have destroyed the node
}

void KRTTransformTweenerBase::CleanupTweenForReuse() {
    KRTVector3Tweener::CleanupTweenForReuse();
    target = nullptr;
}

void KRTPositionTweener::Apply(Node& argTarget, Vec3 argValue) {
    if (tweenInWorldSpace) {
        argTarget.SetPosition(argValue);
    } else {
        argTarget.SetLocalPosition(argValue);
    }
}

void KRTRotationTweener::Apply(Node& argTarget, Vec3 argValue) {
    if (tweenInWorldSpace) {
        argTarget.SetEuler(argValue);
    } else {
        argTarget.SetLocalEuler(argValue);
    }
}

void KRTScaleTweener::Apply(Node& argTarget, Vec3 argValue) {
    argTarget.SetLocalScale(argValue);
}

void KRTAnchoredPositionTweener::Init(Vec2 argFrom, Vec2 argTo, RectNode* argTarget, float argDuration, float argDelay,
                                      TweenEasing argEasing, Action argOnComplete, PlayStyle argStyle,
                                      std::shared_ptr<const Curve> argCurve) {
    KRTTransformTweenerBase::Init(argFrom, argTo, argTarget, false, argDuration, argDelay, argEasing,
                                  std::move(argOnComplete), argStyle, std::move(argCurve));
}

void KRTAnchoredPositionTweener::Apply(Node& argTarget, Vec3 argValue) {
    static_cast<RectNode&>(argTarget).SetAnchoredPosition(argValue.XY());
}

void KRTRectTransformSizeTweener::Init(Vec2 argFrom, Vec2 argTo, RectNode* argTarget, float argDuration, float argDelay,
                                       TweenEasing argEasing, Action argOnComplete, PlayStyle argStyle,
                                       std::shared_ptr<const Curve> argCurve) {
    KRTTransformTweenerBase::Init(argFrom, argTo, argTarget, false, argDuration, argDelay, argEasing,
                                  std::move(argOnComplete), argStyle, std::move(argCurve));
}

void KRTRectTransformSizeTweener::Apply(Node& argTarget, Vec3 argValue) {
    static_cast<RectNode&>(argTarget).SetSize(argValue.XY());
}

void KRTSpinTween::Init(float argRevolutions, Node* argTarget, bool argRotateX, bool argRotateY, bool argRotateZ,
                        bool argTweenInWorldSpace, float argDuration, float argDelay, TweenEasing argEasing,
                        Action argOnComplete, PlayStyle argStyle, std::shared_ptr<const Curve> argCurve) {
    KRTTweenerBase::Init(argDuration, argDelay, argEasing, std::move(argOnComplete), argStyle, std::move(argCurve));
    revolutions = argRevolutions;
    target = argTarget;
    rotateX = argRotateX;
    rotateY = argRotateY;
    rotateZ = argRotateZ;
    tweenInWorldSpace = argTweenInWorldSpace;
}

void KRTSpinTween::PerformTween(float argFactor, bool) {
    if (!target) return;
    const float angle = std::fmod(revolutions * 360.0f * argFactor, 360.0f);
    Vec3 angles = tweenInWorldSpace ? target->Euler() : target->LocalEuler();
    if (rotateX) angles.x = angle;
    if (rotateY) angles.y = angle;
    if (rotateZ) angles.z = angle;
    if (tweenInWorldSpace) {
        target->SetEuler(angles);
    } else {
        target->SetLocalEuler(angles);
    }
}

void KRTShakeTween::Init(int argShakeCount, Vec3 argDistanceFromCentre, Node* argTarget, float argDuration,
                         float argDelay, TweenEasing argEasing, Action argOnComplete, PlayStyle argStyle,
                         std::shared_ptr<const Curve> argCurve) {
    KRTTweenerBase::Init(argDuration, argDelay, argEasing, std::move(argOnComplete), argStyle, std::move(argCurve));
    shakeCount = argShakeCount;
    target = argTarget;
    startingPoint = argTarget ? argTarget->LocalPosition() : Vec3();
    maxExtent = startingPoint + argDistanceFromCentre;
    minExtent = startingPoint - argDistanceFromCentre;
}

void KRTShakeTween::PerformTween(float argFactor, bool argFinished) {
    if (!target) return;
    if (argFinished) {
        target->SetLocalPosition(startingPoint);
        return;
    }
    const float swings = static_cast<float>(shakeCount) * 2.0f * argFactor;
    const float within = swings - std::floor(swings / 2.0f) * 2.0f;
    target->SetLocalPosition(Lerp(minExtent, maxExtent, 1.0f - std::abs(within - 1.0f)));
}

const std::vector<KRTBounceTweener::Key> KRTBounceTweener::DEFAULT_KEYS_AND_VALUES = {
    {0.0f, {1.2f, 0.9f, 1.0f}},   {0.35f, {0.9f, 1.2f, 1.0f}}, {0.7f, {1.1f, 0.933f, 1.0f}},
    {0.9f, {0.933f, 1.1f, 1.0f}}, {1.0f, {1.0f, 1.0f, 1.0f}},
};

void KRTBounceTweener::Init(Node* argTarget, float argDuration, float argDelay, TweenEasing argEasing,
                            Action argOnComplete, PlayStyle argStyle, std::shared_ptr<const Curve> argCurve) {
    Init(DEFAULT_KEYS_AND_VALUES, argTarget, argDuration, argDelay, argEasing, std::move(argOnComplete), argStyle,
         std::move(argCurve));
}

void KRTBounceTweener::Init(std::vector<Key> argKeys, Node* argTarget, float argDuration, float argDelay,
                            TweenEasing argEasing, Action argOnComplete, PlayStyle argStyle,
                            std::shared_ptr<const Curve> argCurve) {
    KRTTweenerBase::Init(argDuration, argDelay, argEasing, std::move(argOnComplete), argStyle, std::move(argCurve));
    bounceValues = std::move(argKeys);
    target = argTarget;
    if (argTarget) startingScale = argTarget->LocalScale();
}

void KRTBounceTweener::PerformTween(float argFactor, bool) {
    if (!target || bounceValues.empty()) return;
    const auto next = std::find_if(bounceValues.begin(), bounceValues.end(), [argFactor](const Key& argKey) {
        return argKey.time >= argFactor && argKey.time != 0.0f;
    });
    Vec3 multiplier = bounceValues.back().multiplier;
    if (next == bounceValues.begin()) {
        multiplier = next->multiplier;
    } else if (next != bounceValues.end()) {
        const Key& previous = *(next - 1);
        const float within = (argFactor - previous.time) / (next->time - previous.time);
        const float blend = std::clamp(easing::SineInOut(within), 0.0f, 1.0f);
        multiplier = Lerp(previous.multiplier, next->multiplier, blend);
    }
    target->SetLocalScale(multiplier * startingScale);
}

void KRTBounceTweener::CleanupTweenForReuse() {
    KRTTweenerBase::CleanupTweenForReuse();
    bounceValues.clear();
    target = nullptr;
    startingScale = {1.0f, 1.0f, 1.0f};
}

}  // namespace KRT
