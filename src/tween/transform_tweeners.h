#pragma once

#include "platform/scene/rect_node.h"
#include "tween/tweener_base.h"

#include <vector>

namespace KRT {

// Moves between two vectors. The factor is not clamped: an easing that overshoots passes the ends and comes back.
class KRTVector3Tweener : public KRTTweenerBase, public KRTIValueTweener<Vec3> {
public:
    using OnTween = Callback<void(Vec3)>;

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

// One that acts on a node; once that is gone it runs on and completes without touching anything.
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

// Euler angles in degrees, each on its own: from 350 to 10 turns back through 180. Keeps its target when let go.
class KRTRotationTweener : public KRTTweenerClass<KRTRotationTweener, KRTTransformTweenerBase> {
public:
    template <typename... Args>
    static std::shared_ptr<KRTRotationTweener> GetPooledTween(Args&&... argArgs) {
        return Create(std::forward<Args>(argArgs)...);
    }

protected:
    void Apply(Node& argTarget, Vec3 argValue) override;
};

// Always the local scale.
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

// Width and height of a rectangle, which keeps its anchors.
class KRTRectTransformSizeTweener final : public KRTTweenerClass<KRTRectTransformSizeTweener, KRTTransformTweenerBase> {
public:
    void Init(Vec2 argFrom, Vec2 argTo, RectNode* argTarget, float argDuration, float argDelay = 0.0f,
              TweenEasing argEasing = TweenEasing::Linear, Action argOnComplete = nullptr,
              PlayStyle argStyle = PlayStyle::Once, std::shared_ptr<const Curve> argCurve = nullptr);

protected:
    void Apply(Node& argTarget, Vec3 argValue) override;
};

// Turns about the chosen axes and leaves the others as they are.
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

// Swings about where the target stands when the shake is built, and puts it back there at the end.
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

// Scales by a row of multipliers of the scale that the target has when the bounce is built.
class KRTBounceTweener final : public KRTTweenerClass<KRTBounceTweener, KRTTweenerBase>,
                               public KRTITargetTweener<Node> {
public:
    struct Key {
        float time;
        Vec3 multiplier;
    };
    static const std::vector<Key> DEFAULT_KEYS_AND_VALUES;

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
