#pragma once

#include "platform/base/callback.h"
#include "platform/base/tracked.h"

#include <memory>

namespace Tessaron {

// One movement on the table. Built with all its inputs, played once, and over in one place, SetAnimationComplete: by
// itself or cut short, what moved stands at its end and the callback has run once.
class GameViewAnimation : public Tracked {
public:
    virtual bool CanBeCancelled() const { return true; }
    virtual void Play(Action argOnComplete = nullptr);
    virtual void Cancel();                                       // the end, now
    virtual float GetAnimationDuration() const { return 0.0f; }  // seconds; 0 for those that nobody waits for

    bool IsPlaying() const { return isPlaying; }
    bool WasCancelled() const { return wasCancelled; }

    // Called once at the end. While the animation plays, others may add to it.
    Action onComplete;
    void AddOnComplete(Action argAction);  // after what is there already

protected:
    virtual void ForceCompleteAnimation() { SetAnimationComplete(); }
    // Subclasses bring what they move to its end, and say there whether before or after the callback.
    virtual void SetAnimationComplete();

    bool isPlaying = false;
    bool wasCancelled = false;
};

using GameViewAnimationPtr = std::shared_ptr<GameViewAnimation>;

}  // namespace Tessaron
