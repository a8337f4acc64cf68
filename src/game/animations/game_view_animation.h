#pragma once

#include "platform/base/callback.h"
#include "platform/base/tracked.h"

#include <memory>

namespace Tessaron {

// Base class of the table's animations. An animation gets all its inputs in the constructor and is played once. Whether
// it ends by itself or is cancelled, SetAnimationComplete moves everything to its end position and calls the callback
// once.
class GameViewAnimation : public Tracked {
public:
    virtual void Play(Action argOnComplete = nullptr);
    virtual void Cancel();  // completes the animation at once
    virtual bool CanBeCancelled() const { return true; }
    virtual float GetAnimationDuration() const { return 0.0f; }  // in seconds; 0 if nothing depends on it

    bool IsPlaying() const { return isPlaying; }

    // Adds a callback for the end of the animation, called after the existing ones. Call this while the animation is
    // playing or, for animations in a group, before the group is played.
    void AddOnComplete(Action argAction);

protected:
    friend class AnimationGroup;

    void SetAnimationComplete();

    // Moves everything to its end position. In a group it is called twice: by the group, before the group's callback,
    // and at the end of the animation itself. The second call must have no effect.
    virtual void MoveToEnd() {}

    bool isPlaying = false;
    Action onComplete;
};

using GameViewAnimationPtr = std::shared_ptr<GameViewAnimation>;

}  // namespace Tessaron
