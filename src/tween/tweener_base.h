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

// The listeners of one event of a tweener, called in the order in which they were added. A listener that is added twice
// is called twice. Changes made during a call take effect at the next one.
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

// Changes a value over game time. The base class turns time into an eased factor from 0 to 1; a subclass applies it.
//
// Callers create a tweener with GetPooledTween or Create, then call Start. Without a delay, Start applies the start
// value, and the first update does not advance it, unless the duration is 0. At the end, the end value is applied and
// the completion callbacks are called, the creator's first. One update later the manager releases the tweener, and
// resets it if it was created with GetPooledTween.
class KRTTweenerBase : public Tracked, public std::enable_shared_from_this<KRTTweenerBase> {
public:
    using TweenEasing = KRTTweenEasing;
    enum class PlayStyle { Once = 0, Loop = 1, PingPong = 2, PingPongOnce = 3 };
    using DoCustomEaseDelType = Callback<float(float)>;
    static constexpr float kForever = std::numeric_limits<float>::max();

    void Start();
    void Remove(bool argTweenValueToEnd, bool argCallOnComplete);
    void EndTween(bool argTweenValueToEnd, bool argCallOnComplete);

    // Called by the manager once per frame.
    void DoUpdate(KRTTimeVals argTimeVals);
    // Applies a factor without changing the progress.
    void SampleTween(float argFactor, bool argFinished);
    void SetCurrentTweenTime(float argTime, bool argSample);

    // Change the direction or start again, without adding the tweener to the manager. The delay and onTweenBegan are
    // repeated.
    void Play(bool argForwards);
    void TogglePlayDirection();
    void Reset();
    void SetSpeedMultiplier(float argSpeed) { speedTimeScale = argSpeed; }

    // Removes the tweener from the manager at once and resets it, for owners that no longer need it.
    void ReturnToPool();

    bool TweenRunning() const;  // waiting to start, waiting out its delay, or playing
    bool TweenStarted() const { return tweenStarted; }
    bool TweenCompleted() const { return tweenCompleted; }
    float TweenFactor() const { return tweenFactor; }
    float Runtime() const { return runtime; }
    float TweenAmountPerDelta();  // change of the factor per second; negative while it runs backwards

    void SetOnTweenCompleted(Action argCallback);
    KRTTweenCallbacks<> onTweenBegan;
    KRTTweenCallbacks<> onTweenCompleted;
    KRTTweenCallbacks<KRTTweenerBase&> onTweenCleanup;
    KRTTweenCallbacks<> onChangeDirection;  // called when a PingPong or PingPongOnce tween reverses

    PlayStyle style = PlayStyle::Once;
    TweenEasing easing = TweenEasing::Linear;
    std::shared_ptr<const Curve> animationCurve;  // applied to the eased factor
    float delay = 0.0f;
    float duration = 0.0f;
    float runtimeLimit = 0.0f;             // in seconds; Loop and PingPong end with the cycle that reaches it
    DoCustomEaseDelType customEaseMethod;  // replaces `easing`
    bool blockFrameRateLimiter = false;    // keeps the game at the full frame rate while the tweener runs

protected:
    friend class KRTTweenManager;
    friend class KRTTweenSequencer;

    void Init(float argDuration, float argDelay, TweenEasing argEasing, Action argOnComplete, PlayStyle argStyle,
              std::shared_ptr<const Curve> argCurve, float argRuntimeLimit = kForever);

    virtual void PerformTween(float argFactor, bool argFinished) = 0;
    virtual bool IsTweenReadyToEnd() { return true; }
    // Calls onTweenCleanup, then clears the callbacks and, in some subclasses, the target.
    virtual void CleanupTweenForReuse();
    void TweenRemovedFromManager();

    // Creates a tweener from the arguments of its Init. A pooled one is reset when the manager releases it.
    template <typename T, typename... Args>
    static std::shared_ptr<T> Build(bool argPooled, Args&&... argArgs) {
        auto tweener = std::make_shared<T>();
        tweener->wasFetchedFromPool = argPooled;
        tweener->Init(std::forward<Args>(argArgs)...);
        return tweener;
    }

    bool wasFetchedFromPool = false;

private:
    void UpdateAmountPerDelta();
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

    // Set by the manager. The index is -1 while the tweener is not in its list.
    int managedIndex = -1;
    bool isWaitingToStart = false;
    bool isWaitingForRemoval = false;
};

using KRTTweenerPtr = std::shared_ptr<KRTTweenerBase>;

// Adds GetPooledTween and Create to a tweener class. Both take the arguments of its Init.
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

// Base class of tweeners that change a value of type V.
template <typename V>
class KRTIValueTweener {
public:
    V Value() const { return value; }  // the value that was applied last

    V from{}, to{};

protected:
    V value{};
};

// Returns the address of the complete object, even if argObject points to one of its base classes.
template <typename T>
const void* MostDerivedObject(const T* argObject) {
    if constexpr (std::is_polymorphic_v<T>) {
        return dynamic_cast<const void*>(argObject);
    } else {
        return argObject;
    }
}

// Interface of tweeners with a target object, by which the manager finds them.
class KRTITargetTweenerBase {
public:
    virtual ~KRTITargetTweenerBase() = default;
    virtual const void* TargetObject() const = 0;
};

template <typename T>
class KRTITargetTweener : public KRTITargetTweenerBase {
public:
    virtual T* GetTarget() const = 0;
    const void* TargetObject() const final { return MostDerivedObject<T>(GetTarget()); }
};

}  // namespace KRT
