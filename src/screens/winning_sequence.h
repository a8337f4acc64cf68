#pragma once

#include "app/sequence.h"
#include "app/timer.h"

#include <memory>

namespace QDZ {

// A step that shows how a round or game was won. It is over when its animation says so, after a given time, or when it
// is cut short, whichever comes first.
class QDZWinningSequenceBase : public KRTISequence, public Tracked {
public:
    bool CanBeSkipped() const override { return canBeSkipped; }
    bool CanBeAutoSkipped() const override { return true; }
    void StartSequence(Action argOnComplete) override { delOnAnimationDone = std::move(argOnComplete); }

    bool canBeSkipped = true;

protected:
    void StartAnimationTimer(float argSeconds);
    virtual void Cleanup(bool argPerformCallback);

    Action delOnAnimationDone;
    bool isRunning = false;

private:
    std::shared_ptr<KRTTimerBase> animTimer;
};

}  // namespace QDZ
