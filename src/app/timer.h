#pragma once

#include "app/updatable.h"
#include "platform/base/callback.h"

#include <memory>

namespace KRT {

// Base class of timers, which count seconds of game time. A timer runs from the first update of the timer manager after
// Start. The manager keeps it alive while it runs. It stops if the owner of its callback is destroyed.
//
//   const KRTTimerBase::OnTimerCompleteCallback close(this, [this](KRTTimerBase&) { Close(); });
//   timer = std::make_shared<KRTCountdownTimer>(5.0f, close)->Start();
class KRTTimerBase : public KRTIUpdatable, public std::enable_shared_from_this<KRTTimerBase> {
public:
    enum class States { NotStarted, Running, Paused, Stop };
    using OnTimerCompleteCallback = Callback<void(KRTTimerBase&)>;

    // Also resumes a paused timer. A stopped timer can't be started again.
    std::shared_ptr<KRTTimerBase> Start();
    void Pause();
    void Resume();
    void Stop() { currentState = States::Stop; }  // without calling the callback
    void StopAndCallCompleteDelegate();
    void SetTimerState(States argState) { currentState = argState; }

    virtual void SetTime(float argSeconds) { time = argSeconds; }
    virtual void SetTargetTime(float argSeconds) { targetTime = argSeconds; }
    float Time() const { return time; }
    float TargetTime() const { return targetTime; }
    States CurrentState() const { return currentState; }
    bool IsRunning() const { return currentState == States::Running; }

    void DoFirstUpdate() override {}
    void DoUpdate(KRTTimeVals argTimeVals) final;

protected:
    KRTTimerBase(float argTargetSeconds, float argStartingSeconds, OnTimerCompleteCallback argOnComplete);

    virtual void Advance(float argSeconds) = 0;
    void Complete(float argFinalSeconds);
    void CallCompleteDelegate();

    float targetTime;
    float time;

private:
    States currentState = States::NotStarted;
    OnTimerCompleteCallback delOnComplete;
};

// Counts down from the given time to 0.
class KRTCountdownTimer final : public KRTTimerBase {
public:
    KRTCountdownTimer(float argSeconds, OnTimerCompleteCallback argOnComplete);

private:
    void Advance(float argSeconds) override;
};

// Counts up to the target time, or forever with INFINITE_COUNT_UP_TIME.
class KRTCountupTimer final : public KRTTimerBase {
public:
    static constexpr float INFINITE_COUNT_UP_TIME = -1.0f;

    KRTCountupTimer(float argTargetSeconds, float argStartingSeconds, OnTimerCompleteCallback argOnComplete);

private:
    void Advance(float argSeconds) override;
};

// Calls its callback after every interval until it is stopped, several times after a long frame. An interval of 0 or
// less logs an error, and the timer is stopped from the start.
class KRTIntervalTimer final : public KRTTimerBase {
public:
    KRTIntervalTimer(float argIntervalSeconds, OnTimerCompleteCallback argOnComplete);

    float NextIntervalTime() const { return nextIntervalTime; }

private:
    void Advance(float argSeconds) override;

    float nextIntervalTime;
};

// Counts frames instead of seconds.
class KRTFrameTimer final : public KRTTimerBase {
public:
    KRTFrameTimer(int argFrames, OnTimerCompleteCallback argOnComplete);

private:
    void Advance(float argSeconds) override;

    int targetNumberOfFrames;
    int currentNumberOfFrames = 0;
};

// Advances only by AddTime.
class KRTMockTimer final : public KRTTimerBase {
public:
    explicit KRTMockTimer(float argStartingSeconds);

    void AddTime(float argSeconds) { time += argSeconds; }

private:
    void Advance(float) override {}
};

}  // namespace KRT
