#include "game/animations/animation_group.h"

namespace Tessaron {

void AnimationGroup::Play(Action argOnComplete) {
    GameViewAnimation::Play(std::move(argOnComplete));
    completedAnimations = 0;
    if (animations.empty()) SetAnimationComplete();
    const std::vector<GameViewAnimationPtr> playing = animations;
    for (const GameViewAnimationPtr& animation : playing) {
        Action own = std::exchange(animation->onComplete, nullptr);
        animation->Play({this, [this, own = std::move(own)] {
                             own();
                             HandleAnimationCompleted();
                         }});
    }
}

void AnimationGroup::Cancel() {
    SetAnimationComplete();
    const std::vector<GameViewAnimationPtr> playing = animations;
    for (const GameViewAnimationPtr& animation : playing) animation->Cancel();
}

// Cancel calls the group's callback before the animations end. The callback requires everything to be at its end
// position, so the animations are moved there first.
void AnimationGroup::MoveToEnd() {
    for (const GameViewAnimationPtr& animation : animations) animation->MoveToEnd();
}

void AnimationGroup::HandleAnimationCompleted() {
    if (++completedAnimations == animations.size()) SetAnimationComplete();
}

}  // namespace Tessaron
