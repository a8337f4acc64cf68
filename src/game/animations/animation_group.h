#pragma once

#include "game/animations/game_view_animation.h"

#include <vector>

namespace Tessaron {

// Plays several animations side by side, and is over with the last of them; an empty one at once.
class AnimationGroup : public GameViewAnimation {
public:
    void AddAnimation(GameViewAnimationPtr argAnimation) { animations.push_back(std::move(argAnimation)); }

    void Play(Action argOnComplete = nullptr) override;
    void Cancel() override;  // the group's callback runs first, then those of its animations

protected:
    void MoveToEnd() override;

    std::vector<GameViewAnimationPtr> animations;

private:
    void HandleAnimationCompleted();

    std::size_t completedAnimations = 0;
};

}  // namespace Tessaron
