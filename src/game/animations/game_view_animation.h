#pragma once

#include "platform/base/callback.h"
#include "platform/base/tracked.h"

#include <memory>

namespace Tessaron {

// One movement on the table. Built with all its inputs, played once, and over in one place, SetAnimationComplete: by
// itself or cut short, what moved stands at its end, and the callback runs once.
class GameViewAnimation : public Tracked {
public:
    virtual void Play(Action argOnComplete = nullptr);
    virtual void Cancel();  // the end, now
    virtual bool CanBeCancelled() const { return true; }
    virtual float GetAnimationDuration() const { return 0.0f; }  // seconds; 0 for those that nobody waits for

    bool IsPlaying() const { return isPlaying; }

    // Runs once at the end, after what is there already. Before Play for those in a group, or while it plays.
    void AddOnComplete(Action argAction);

protected:
    friend class AnimationGroup;

    void SetAnimationComplete();

    // Brings everything that the animation moves to where it ends. In a group it is called twice: before the
    // group's callback, which finds everything in place, and at the animation's own end, where it must do nothing more.
    virtual void MoveToEnd() {}

    bool isPlaying = false;
    Action onComplete;
};

using GameViewAnimationPtr = std::shared_ptr<GameViewAnimation>;

}  // namespace Tessaron
