#pragma once

#include "app/singleton.h"
#include "app/timer.h"

#include <memory>
#include <vector>

namespace KRT {

// Updates all running timers. This is the first manager to be updated in a frame. Timers are not saved.
class KRTTimerManager : public KRTStatelessManagerBehaviour<KRTTimerManager> {
public:
    using OnTimerCompleteCallback = KRTTimerBase::OnTimerCompleteCallback;

    // The timer runs from the next update on, and the whole length of that frame counts.
    void StartTimer(std::shared_ptr<KRTTimerBase> argTimer);

    // For timers that are never paused or stopped.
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
