#pragma once

#include "app/updatable.h"
#include "platform/base/callback.h"

#include <memory>

namespace KRT {

// Waiting, in seconds of game time. A timer runs from the first timer update after Start and is shared with the timer
// manager while it does; one whose callback's owner is gone stops by itself.
//
//   timer = std::make_shared<KRTCountdownTimer>(5.0f, [this](KRTTimerBase&) { Close(); });
//   timer->Start();
class KRTTimerBase : public KRTIUpdatable, public std::enable_shared_from_this<KRTTimerBase> {
public:
    enum class States { NotStarted, Running, Paused, Stop };
    using OnTimerCompleteCallback = Callback<void(KRTTimerBase&)>;

    // Also goes on with a paused timer; a stopped one stays stopped.
    std::shared_ptr<KRTTimerBase> Start();
    void Pause();
    void Resume();
    void Stop() { currentState = States::Stop; }  // silently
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

// From the given time down to 0.
class KRTCountdownTimer final : public KRTTimerBase {
public:
    KRTCountdownTimer(float argSeconds, OnTimerCompleteCallback argOnComplete);

private:
    void Advance(float argSeconds) override;
};

// Up to the target, or for ever.
class KRTCountupTimer final : public KRTTimerBase {
public:
    static constexpr float INFINITE_COUNT_UP_TIME = -1.0f;

    KRTCountupTimer(float argTargetSeconds, float argStartingSeconds, OnTimerCompleteCallback argOnComplete);

private:
    void Advance(float argSeconds) override;
};

// Calls once for every interval that passes, several times after a long frame, until it is stopped. An interval of 0 or
// less is refused with an error line: such a timer is stopped from the start.
class KRTIntervalTimer final : public KRTTimerBase {
public:
    KRTIntervalTimer(float argIntervalSeconds, OnTimerCompleteCallback argOnComplete);

    float NextIntervalTime() const { return nextIntervalTime; }

private:
    void Advance(float argSeconds) override;

    float nextIntervalTime;
};

// Counts frames in place of time.
class KRTFrameTimer final : public KRTTimerBase {
public:
    KRTFrameTimer(int argFrames, OnTimerCompleteCallback argOnComplete);

private:
    void Advance(float argSeconds) override;

    int targetNumberOfFrames;
    int currentNumberOfFrames = 0;
};

// Moved by hand only.
class KRTMockTimer final : public KRTTimerBase {
public:
    explicit KRTMockTimer(float argStartingSeconds);

    void AddTime(float argSeconds) { time += argSeconds; }

private:
    void Advance(float) override {}
};

}  // namespace KRT
