#include "game/animations/game_view_animation.h"

namespace Tessaron {

void GameViewAnimation::Play(Action argOnComplete) {
    onComplete = std::move(argOnComplete);
    isPlaying = true;
}

void GameViewAnimation::Cancel() {
    if (CanBeCancelled()) SetAnimationComplete();
}

void GameViewAnimation::AddOnComplete(Action argAction) {
    if (!onComplete) {
        onComplete = std::move(argAction);
        return;
    }
    onComplete = [first = std::move(onComplete), then = std::move(argAction)] {
        first();
        then();
    };
}

void GameViewAnimation::SetAnimationComplete() {
    if (!isPlaying) return;
    isPlaying = false;
    MoveToEnd();
    std::exchange(onComplete, nullptr)();
}

}  // namespace Tessaron
