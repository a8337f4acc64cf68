#include "game/animations/winning_animation_sequence.h"

#include "game/animations/animation_manager.h"
#include "game/view/game_view.h"

namespace Tessaron {

void WinningAnimationSequence::StartSequence(Action argOnComplete) {
    QDZWinningSequenceBase::StartSequence(std::move(argOnComplete));
    isRunning = true;
    GameView::instance->SetAllTileViewDimming(false);
    StartAnimationTimer(GetDuration());
    AnimationManager::instance->PlayAnimation(endOfRoundAnimationGroup,
                                              {this, &WinningAnimationSequence::HandleAnimationGroupComplete});
}

void WinningAnimationSequence::HandleAnimationGroupComplete() {
    if (isRunning) Cleanup(true);
}

void WinningAnimationSequence::CancelSequence(bool argPerformCallback, bool) {
    if (!isRunning) return;
    Cleanup(argPerformCallback);
    endOfRoundAnimationGroup->Cancel();
}

}  // namespace Tessaron
