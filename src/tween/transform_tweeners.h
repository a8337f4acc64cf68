#pragma once

#include "platform/scene/rect_node.h"
#include "tween/tweener_base.h"

#include <vector>

namespace KRT {

// Interpolates between two vectors. The factor is not clamped, so an overshooting easing goes beyond the ends.
class KRTVector3Tweener : public KRTTweenerBase, public KRTIValueTweener<Vec3> {
public:
    using OnTween = Callback<void(Vec3)>;

    void Init(Vec3 argFrom, Vec3 argTo, float argDuration, float argDelay = 0.0f,
              TweenEasing argEasing = TweenEasing::Linear, Action argOnComplete = nullptr,
              PlayStyle argStyle = PlayStyle::Once, std::shared_ptr<const Curve> argCurve = nullptr);
    void Init(Vec3 argFrom, Vec3 argTo, OnTween argOnTween, float argDuration, float argDelay = 0.0f,
              TweenEasing argEasing = TweenEasing::Linear, Action argOnComplete = nullptr,
              PlayStyle argStyle = PlayStyle::Once, std::shared_ptr<const Curve> argCurve = nullptr);

    template <typename... Args>
    static std::shared_ptr<KRTVector3Tweener> GetPooledTween(Args&&... argArgs) {
        return Build<KRTVector3Tweener>(true, std::forward<Args>(argArgs)...);
    }

    OnTween onTween;

protected:
    void PerformTween(float argFactor, bool argFinished) override;
    virtual Vec3 ValueAt(float argFactor) const { return from + (to - from) * argFactor; }
};

// Applies a vector to a node. If the node is destroyed, the tweener still completes.
class KRTTransformTweenerBase : public KRTVector3Tweener, public KRTITargetTweener<Node> {
public:
    void Init(Vec3 argFrom, Vec3 argTo, Node* argTarget, bool argTweenInWorldSpace, float argDuration,
              float argDelay = 0.0f, TweenEasing argEasing = TweenEasing::Linear, Action argOnComplete = nullptr,
              PlayStyle argStyle = PlayStyle::Once, std::shared_ptr<const Curve> argCurve = nullptr);

    Node* GetTarget() const override { return target.Get(); }

    Ref<Node> target;
    bool tweenInWorldSpace = false;

protected:
    void PerformTween(float argFactor, bool argFinished) final;
    virtual void Apply(Node& argTarget, Vec3 argValue) = 0;
    void CleanupTweenForReuse() override;
};

class KRTPositionTweener : public KRTTweenerClass<KRTPositionTweener, KRTTransformTweenerBase> {
protected:
    void Apply(Node& argTarget, Vec3 argValue) override;
};

// Interpolates each Euler angle separately, in degrees: from 350 to 10 it turns back through 180. GetPooledTween does
// the same as Create, so the tweener keeps its target and callbacks after its end.
class KRTRotationTweener : public KRTTweenerClass<KRTRotationTweener, KRTTransformTweenerBase> {
public:
    template <typename... Args>
    static std::shared_ptr<KRTRotationTweener> GetPooledTween(Args&&... argArgs) {
        return Create(std::forward<Args>(argArgs)...);
    }

protected:
    void Apply(Node& argTarget, Vec3 argValue) override;
};

// Changes the local scale, even if tweenInWorldSpace is set.
class KRTScaleTweener final : public KRTTweenerClass<KRTScaleTweener, KRTTransformTweenerBase> {
protected:
    void Apply(Node& argTarget, Vec3 argValue) override;
};

class KRTAnchoredPositionTweener : public KRTTweenerClass<KRTAnchoredPositionTweener, KRTTransformTweenerBase> {
public:
    void Init(Vec2 argFrom, Vec2 argTo, RectNode* argTarget, float argDuration, float argDelay = 0.0f,
              TweenEasing argEasing = TweenEasing::Linear, Action argOnComplete = nullptr,
              PlayStyle argStyle = PlayStyle::Once, std::shared_ptr<const Curve> argCurve = nullptr);

protected:
    void Apply(Node& argTarget, Vec3 argValue) override;
};

// Changes the width and height of a rectangle and keeps its anchors.
class KRTRectTransformSizeTweener final : public KRTTweenerClass<KRTRectTransformSizeTweener, KRTTransformTweenerBase> {
public:
    void Init(Vec2 argFrom, Vec2 argTo, RectNode* argTarget, float argDuration, float argDelay = 0.0f,
              TweenEasing argEasing = TweenEasing::Linear, Action argOnComplete = nullptr,
              PlayStyle argStyle = PlayStyle::Once, std::shared_ptr<const Curve> argCurve = nullptr);

protected:
    void Apply(Node& argTarget, Vec3 argValue) override;
};

// Rotates a node about the chosen axes, starting at 0 degrees. The other angles stay as they are.
class KRTSpinTween final : public KRTTweenerClass<KRTSpinTween, KRTTweenerBase>, public KRTITargetTweener<Node> {
public:
    void Init(float argRevolutions, Node* argTarget, bool argRotateX, bool argRotateY, bool argRotateZ,
              bool argTweenInWorldSpace, float argDuration, float argDelay = 0.0f,
              TweenEasing argEasing = TweenEasing::Linear, Action argOnComplete = nullptr,
              PlayStyle argStyle = PlayStyle::Once, std::shared_ptr<const Curve> argCurve = nullptr);

    Node* GetTarget() const override { return target.Get(); }

    float revolutions = 0.0f;
    bool rotateX = false, rotateY = false, rotateZ = false;
    bool tweenInWorldSpace = false;
    Ref<Node> target;

protected:
    void PerformTween(float argFactor, bool argFinished) override;
};

// Moves a node back and forth around the position that it has at Init, and returns it there at the end.
class KRTShakeTween final : public KRTTweenerClass<KRTShakeTween, KRTTweenerBase>, public KRTITargetTweener<Node> {
public:
    void Init(int argShakeCount, Vec3 argDistanceFromCentre, Node* argTarget, float argDuration, float argDelay = 0.0f,
              TweenEasing argEasing = TweenEasing::Linear, Action argOnComplete = nullptr,
              PlayStyle argStyle = PlayStyle::Once, std::shared_ptr<const Curve> argCurve = nullptr);

    Node* GetTarget() const override { return target.Get(); }

protected:
    void PerformTween(float argFactor, bool argFinished) override;

private:
    int shakeCount = 0;
    Vec3 startingPoint, maxExtent, minExtent;
    Ref<Node> target;
};

// Scales a node by a sequence of multipliers, relative to the scale that it has at Init.
class KRTBounceTweener final : public KRTTweenerClass<KRTBounceTweener, KRTTweenerBase>,
                               public KRTITargetTweener<Node> {
public:
    struct Key {
        float time;
        Vec3 multiplier;
    };
    static const std::vector<Key> DEFAULT_KEYS_AND_VALUES;

    // Uses the default keys.
    void Init(Node* argTarget, float argDuration, float argDelay = 0.0f, TweenEasing argEasing = TweenEasing::Linear,
              Action argOnComplete = nullptr, PlayStyle argStyle = PlayStyle::Once,
              std::shared_ptr<const Curve> argCurve = nullptr);
    void Init(std::vector<Key> argKeys, Node* argTarget, float argDuration, float argDelay = 0.0f,
              TweenEasing argEasing = TweenEasing::Linear, Action argOnComplete = nullptr,
              PlayStyle argStyle = PlayStyle::Once, std::shared_ptr<const Curve> argCurve = nullptr);

    Node* GetTarget() const override { return target.Get(); }

protected:
    void PerformTween(float argFactor, bool argFinished) override;
    void CleanupTweenForReuse() override;

private:
    std::vector<Key> bounceValues;
    Vec3 startingScale{1.0f, 1.0f, 1.0f};
    Ref<Node> target;
};

}  // namespace KRT
