#include "app/timer.h"

#include "app/timer_manager.h"
#include "foundation/logger.h"
#include "platform/base/clock.h"

#include <utility>

namespace KRT {

KRTTimerBase::KRTTimerBase(float argTargetSeconds, float argStartingSeconds, OnTimerCompleteCallback argOnComplete)
    : targetTime(argTargetSeconds), time(argStartingSeconds), delOnComplete(std::move(argOnComplete)) {}

std::shared_ptr<KRTTimerBase> KRTTimerBase::Start() {
    std::shared_ptr<KRTTimerBase> self = shared_from_this();
    if (currentState == States::Paused) {
        currentState = States::Running;
    } else if (currentState == States::NotStarted) {
        if (KRTTimerManager* manager = KRTTimerManager::instance.Get()) {
            manager->StartTimer(self);
        } else {
            KRTLogger::LogError("A timer cannot start without the timer manager");
        }
    }
    return self;
}

void KRTTimerBase::Pause() {
    if (currentState == States::Running) currentState = States::Paused;
}

void KRTTimerBase::Resume() {
    if (currentState == States::Paused) currentState = States::Running;
}

void KRTTimerBase::StopAndCallCompleteDelegate() {
    currentState = States::Stop;
    CallCompleteDelegate();
}

void KRTTimerBase::DoUpdate(KRTTimeVals argTimeVals) {
    if (currentState != States::Running) return;
    if (delOnComplete.IsOwnerGone()) {
        currentState = States::Stop;
        return;
    }
    Advance(argTimeVals.deltaGameTime);
}

void KRTTimerBase::Complete(float argFinalSeconds) {
    time = argFinalSeconds;
    StopAndCallCompleteDelegate();
}

void KRTTimerBase::CallCompleteDelegate() {
    if (delOnComplete) delOnComplete(*this);
}

KRTCountdownTimer::KRTCountdownTimer(float argSeconds, OnTimerCompleteCallback argOnComplete)
    : KRTTimerBase(0.0f, argSeconds, std::move(argOnComplete)) {}

void KRTCountdownTimer::Advance(float argSeconds) {
    time -= argSeconds;
    if (time <= 0.0f) Complete(0.0f);
}

KRTCountupTimer::KRTCountupTimer(float argTargetSeconds, float argStartingSeconds,
                                 OnTimerCompleteCallback argOnComplete)
    : KRTTimerBase(argTargetSeconds, argStartingSeconds, std::move(argOnComplete)) {}

void KRTCountupTimer::Advance(float argSeconds) {
    time += argSeconds;
    if (targetTime != INFINITE_COUNT_UP_TIME && time >= targetTime) Complete(targetTime);
}

KRTIntervalTimer::KRTIntervalTimer(float argIntervalSeconds, OnTimerCompleteCallback argOnComplete)
    : KRTTimerBase(argIntervalSeconds, 0.0f, std::move(argOnComplete)), nextIntervalTime(argIntervalSeconds) {
    if (argIntervalSeconds > 0.0f) return;
    KRTLogger::LogErrorFormat("An interval timer needs an interval above 0, not {0}", argIntervalSeconds);
    Stop();
}

void KRTIntervalTimer::Advance(float argSeconds) {
    time += argSeconds;
    // The callback may set another interval, stop the timer or set its time.
    while (IsRunning() && time >= nextIntervalTime) {
        if (!(targetTime > 0.0f) || nextIntervalTime + targetTime == nextIntervalTime) {
            KRTLogger::LogErrorFormat("An interval of {0} does not move this timer on, stopping it", targetTime);
            Stop();
            return;
        }
        nextIntervalTime += targetTime;
        CallCompleteDelegate();
    }
}

KRTFrameTimer::KRTFrameTimer(int argFrames, OnTimerCompleteCallback argOnComplete)
    : KRTTimerBase(Clock().SmoothDelta() * static_cast<float>(argFrames), 0.0f, std::move(argOnComplete)),
      targetNumberOfFrames(argFrames) {}

void KRTFrameTimer::Advance(float) {
    if (++currentNumberOfFrames < targetNumberOfFrames) return;
    currentNumberOfFrames = targetNumberOfFrames;
    StopAndCallCompleteDelegate();
}

KRTMockTimer::KRTMockTimer(float argStartingSeconds) : KRTTimerBase(-1.0f, argStartingSeconds, nullptr) {}

}  // namespace KRT
