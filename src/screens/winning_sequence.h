#pragma once

#include "app/sequence.h"
#include "app/timer.h"

#include <memory>
#include <string>

namespace QDZ {

// Base class of steps that show how a round or a game was won. A step ends when its animation has ended, after a given
// time, or when it is cancelled, whichever comes first.
class QDZWinningSequenceBase : public KRTISequence, public Tracked {
public:
    bool CanBeSkipped() const override { return canBeSkipped; }
    bool CanBeAutoSkipped() const override { return true; }
    void StartSequence(Action argOnComplete) override { delOnAnimationDone = std::move(argOnComplete); }
    virtual std::string GetAdditionalDescription() const { return {}; }  // follows the name of the animation

    bool canBeSkipped = true;

protected:
    // A blocker for the frame-rate limiter, for animations that would not keep the full rate by themselves.
    bool WinningAnimationFrameRateBlocker() const { return true; }

    void StartAnimationTimer(float argSeconds);
    virtual void Cleanup(bool argPerformCallback);

    Action delOnAnimationDone;
    bool isRunning = false;

private:
    std::shared_ptr<KRTTimerBase> animTimer;
};

}  // namespace QDZ
