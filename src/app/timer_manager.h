#pragma once

#include "app/singleton.h"
#include "app/timer.h"

#include <memory>
#include <vector>

namespace KRT {

// Advances every running timer. The first manager to be updated in a frame; timers are not saved.
class KRTTimerManager : public KRTStatelessManagerBehaviour<KRTTimerManager> {
public:
    using OnTimerCompleteCallback = KRTTimerBase::OnTimerCompleteCallback;

    // Runs from the next update on, and takes that whole frame's time at once.
    void StartTimer(std::shared_ptr<KRTTimerBase> argTimer);

    // For timers that nobody needs to pause or stop.
    void StartCountdownTimer(float argSeconds, OnTimerCompleteCallback argOnComplete);
    void StartCountupTimer(float argTargetSeconds, OnTimerCompleteCallback argOnComplete);
    void StartIntervalTimer(float argIntervalSeconds, OnTimerCompleteCallback argOnInterval);
    void StartFrameTimer(int argFrames, OnTimerCompleteCallback argOnComplete);

    void DoUpdate(KRTTimeVals argTimeVals) override;

private:
    std::vector<std::shared_ptr<KRTTimerBase>> managedTimers;
    std::vector<std::shared_ptr<KRTTimerBase>> timersToAdd;
    std::vector<std::shared_ptr<KRTTimerBase>> timersToRemove;
};

}  // namespace KRT
