#pragma once

#include "app/time_vals.h"
#include "platform/base/callback.h"
#include "platform/base/curve.h"
#include "tween/easing.h"

#include <algorithm>
#include <limits>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

namespace KRT {

class KRTTweenerBase;

// The listeners of one moment of a tweener, called in the order in which they were added. The same one may be added
// twice and is then called twice; what a listener adds or removes counts from the next run.
template <typename... Args>
class KRTTweenCallbacks {
public:
    using Listener = Callback<void(Args...)>;

    void Add(Listener argListener) {
        if (argListener) listeners.push_back(std::move(argListener));
    }
    void Remove(const Listener& argListener) {
        const auto found = std::find(listeners.begin(), listeners.end(), argListener);
        if (found != listeners.end()) listeners.erase(found);
    }
    void Clear() { listeners.clear(); }
    void Run(Args... argArgs) {
        const std::vector<Listener> now = listeners;
        for (const Listener& listener : now) listener(argArgs...);
    }

private:
    std::vector<Listener> listeners;
};

// A value that changes over game time. The base turns time into an eased factor from 0 to 1; a subclass applies it.
//
// Without a delay the start value shows at once, when it is started; the first update never moves the factor. The end
// value is applied, then the completion callbacks run, the creator's first; one update later the manager lets it go.
// Callers build one with GetPooledTween (cleared when the manager lets it go) or Create (kept as it is), then Start it.
class KRTTweenerBase : public Tracked, public std::enable_shared_from_this<KRTTweenerBase> {
public:
    using TweenEasing = KRTTweenEasing;
    enum class PlayStyle { Once = 0, Loop = 1, PingPong = 2, PingPongOnce = 3 };
    using DoCustomEaseDelType = Callback<float(float)>;
    static constexpr float kForever = std::numeric_limits<float>::max();

    void Start();
    void Remove(bool argTweenValueToEnd, bool argCallOnComplete);
    void EndTween(bool argTweenValueToEnd, bool argCallOnComplete);

    // One step of the manager's update.
    void DoUpdate(KRTTimeVals argTimeVals);
    // Applies a factor without touching the progress.
    void SampleTween(float argFactor, bool argFinished);
    void SetCurrentTweenTime(float argTime, bool argSample);

    // Turns a tweener around or back without handing it to the manager; delay and began callbacks come again.
    void Play(bool argForwards);
    void TogglePlayDirection();
    void Reset();
    void SetSpeedMultiplier(float argSpeed) { speedTimeScale = argSpeed; }

    // Out of the manager at once, without callbacks and target: for one that its owner has no more use for.
    void ReturnToPool();

    bool TweenRunning() const;  // waiting to start, waiting out its delay, or playing
    bool TweenStarted() const { return tweenStarted; }
    bool TweenCompleted() const { return tweenCompleted; }
    float TweenFactor() const { return tweenFactor; }
    float Runtime() const { return runtime; }
    float TweenAmountPerDelta();  // change of the factor a second; the sign is the direction

    void SetOnTweenCompleted(Action argCallback);
    KRTTweenCallbacks<> onTweenBegan;
    KRTTweenCallbacks<> onTweenCompleted;
    KRTTweenCallbacks<KRTTweenerBase&> onTweenCleanup;
    KRTTweenCallbacks<> onChangeDirection;  // a ping-pong has turned

    PlayStyle style = PlayStyle::Once;
    TweenEasing easing = TweenEasing::Linear;
    std::shared_ptr<const Curve> animationCurve;  // reshapes the eased factor
    float delay = 0.0f;
    float duration = 0.0f;
    float runtimeLimit = 0.0f;             // Loop and PingPong end after it
    DoCustomEaseDelType customEaseMethod;  // in place of `easing`
    bool blockFrameRateLimiter = false;    // while it runs, frames come as fast as they may

protected:
    friend class KRTTweenManager;
    friend class KRTTweenSequencer;

    void Init(float argDuration, float argDelay, TweenEasing argEasing, Action argOnComplete, PlayStyle argStyle,
              std::shared_ptr<const Curve> argCurve, float argRuntimeLimit = kForever);

    virtual void PerformTween(float argFactor, bool argFinished) = 0;
    virtual bool IsTweenReadyToEnd() { return true; }
    // Forgets callbacks and, in subclasses, the target.
    virtual void CleanupTweenForReuse();
    void TweenRemovedFromManager();

    // The two ways to build any tweener from its Init arguments.
    template <typename T, typename... Args>
    static std::shared_ptr<T> Build(bool argPooled, Args&&... argArgs) {
        auto tweener = std::make_shared<T>();
        tweener->wasFetchedFromPool = argPooled;
        tweener->Init(std::forward<Args>(argArgs)...);
        return tweener;
    }

    bool wasFetchedFromPool = false;

private:
    void RefreshRate();
    void Advance();
    void SampleOrEnd(bool argMayEnd);
    void Turn(float argReflected);

    float runtime = 0.0f;
    float lastKnownDuration = 0.0f;
    float tweenAmountPerDelta = 0.0f;
    float tweenFactor = 0.0f;
    float countdownDelayTime = 0.0f;
    float speedTimeScale = 1.0f;
    bool tweenStarted = false;
    bool tweenCompleted = false;

    // Where the manager holds it.
    int managedIndex = -1;
    bool isWaitingToStart = false;
    bool isWaitingForRemoval = false;
};

using KRTTweenerPtr = std::shared_ptr<KRTTweenerBase>;

// Gives a tweener class its two ways in; both take the arguments of its Init.
template <typename T, typename Base>
class KRTTweenerClass : public Base {
public:
    template <typename... Args>
    static std::shared_ptr<T> GetPooledTween(Args&&... argArgs) {
        return Base::template Build<T>(true, std::forward<Args>(argArgs)...);
    }
    template <typename... Args>
    static std::shared_ptr<T> Create(Args&&... argArgs) {
        return Base::template Build<T>(false, std::forward<Args>(argArgs)...);
    }
};

// A tweener that moves a value of type V from one end to the other.
template <typename V>
class KRTIValueTweener {
public:
    V Value() const { return value; }  // as it was applied last

    V from{}, to{};

protected:
    V value{};
};

// The object itself, by whichever of its types it is pointed to.
template <typename T>
const void* WholeObject(const T* argObject) {
    if constexpr (std::is_polymorphic_v<T>) {
        return dynamic_cast<const void*>(argObject);
    } else {
        return argObject;
    }
}

// A tweener that acts on an object; the manager finds it by that.
class KRTIAimedTweener {
public:
    virtual ~KRTIAimedTweener() = default;
    virtual const void* TargetObject() const = 0;
};

template <typename T>
class KRTITargetTweener : public KRTIAimedTweener {
public:
    virtual T* GetTarget() const = 0;
    const void* TargetObject() const final { return WholeObject<T>(GetTarget()); }
};

}  // namespace KRT
