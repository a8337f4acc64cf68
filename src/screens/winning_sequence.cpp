#include "screens/winning_sequence.h"

#include <utility>

namespace QDZ {

void QDZWinningSequenceBase::StartAnimationTimer(float argSeconds) {
    animTimer = std::make_shared<KRTCountdownTimer>(
        argSeconds, KRTTimerBase::OnTimerCompleteCallback(this, [this](KRTTimerBase&) { Cleanup(true); }));
    animTimer->Start();
}

void QDZWinningSequenceBase::Cleanup(bool argPerformCallback) {
    isRunning = false;
    if (animTimer) std::exchange(animTimer, nullptr)->Stop();
    const Action done = std::exchange(delOnAnimationDone, nullptr);
    if (argPerformCallback) done();
}

}  // namespace QDZ
