#pragma once

#include "game/animations/game_view_animation.h"

#include <vector>

namespace Tessaron {

// Plays several animations in parallel and ends with the last of them. An empty group ends at once.
class AnimationGroup : public GameViewAnimation {
public:
    void AddAnimation(GameViewAnimationPtr argAnimation) { animations.push_back(std::move(argAnimation)); }

    void Play(Action argOnComplete = nullptr) override;
    void Cancel() override;  // calls the group's callback first, then those of its animations

protected:
    void MoveToEnd() override;

    std::vector<GameViewAnimationPtr> animations;

private:
    void HandleAnimationCompleted();

    std::size_t completedAnimations = 0;
};

}  // namespace Tessaron
