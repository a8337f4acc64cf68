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
    virtual std::string GetAdditionalDescription() const { return {}; }  // appended to the animation's name

    bool canBeSkipped = true;

protected:
    // For subclasses that add it to the frame-rate limiter as a blocker, to keep the full frame rate.
    bool WinningAnimationFrameRateBlocker() const { return true; }

    void StartAnimationTimer(float argSeconds);
    virtual void Cleanup(bool argPerformCallback);

    Action delOnAnimationDone;
    bool isRunning = false;

private:
    std::shared_ptr<KRTTimerBase> animTimer;
};

}  // namespace QDZ
