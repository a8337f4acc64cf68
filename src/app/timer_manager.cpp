#include "app/timer_manager.h"

#include <algorithm>
#include <utility>

namespace KRT {

void KRTTimerManager::StartTimer(std::shared_ptr<KRTTimerBase> argTimer) {
    if (!argTimer || std::ranges::find(timersToAdd, argTimer) != timersToAdd.end()) return;
    timersToAdd.push_back(std::move(argTimer));
}

void KRTTimerManager::StartCountdownTimer(float argSeconds, OnTimerCompleteCallback argOnComplete) {
    StartTimer(std::make_shared<KRTCountdownTimer>(argSeconds, std::move(argOnComplete)));
}

void KRTTimerManager::StartCountupTimer(float argTargetSeconds, OnTimerCompleteCallback argOnComplete) {
    StartTimer(std::make_shared<KRTCountupTimer>(argTargetSeconds, 0.0f, std::move(argOnComplete)));
}

void KRTTimerManager::StartIntervalTimer(float argIntervalSeconds, OnTimerCompleteCallback argOnInterval) {
    StartTimer(std::make_shared<KRTIntervalTimer>(argIntervalSeconds, std::move(argOnInterval)));
}

void KRTTimerManager::StartFrameTimer(int argFrames, OnTimerCompleteCallback argOnComplete) {
    StartTimer(std::make_shared<KRTFrameTimer>(argFrames, std::move(argOnComplete)));
}

void KRTTimerManager::DoUpdate(KRTTimeVals argTimeVals) {
    using States = KRTTimerBase::States;
    for (const auto& timer : timersToAdd) {
        if (timer->CurrentState() == States::Stop) continue;
        if (std::ranges::find(managedTimers, timer) == managedTimers.end()) managedTimers.push_back(timer);
        if (timer->CurrentState() == States::NotStarted) timer->SetTimerState(States::Running);
    }
    timersToAdd.clear();

    std::erase_if(managedTimers, [this](const auto& argTimer) {
        return std::ranges::find(timersToRemove, argTimer) != timersToRemove.end();
    });
    timersToRemove.clear();

    // Callbacks only add to timersToAdd and change states, so managedTimers does not change in this loop.
    for (const auto& timer : managedTimers) {
        if (timer->CurrentState() == States::Stop) {
            timersToRemove.push_back(timer);
        } else {
            timer->DoUpdate(argTimeVals);
        }
    }
}

}  // namespace KRT
