#include "game/animations/zoom_animation.h"

#include "game/animations/animation_manager.h"
#include "game/view/board_view.h"
#include "game/view/game_view.h"
#include "game/view/playfield.h"

namespace Tessaron {

void ZoomAnimation::Play(Action argOnComplete) {
    GameViewAnimation::Play(std::move(argOnComplete));
    Node& board = Playfield::instance->GetBoardView().BoardParent();
    board.SetParent(GameView::instance->GetNode());
    const TweenerSharedConfig& timing = AnimationManager::instance->animationsParameters.relayout.positionTweenData;
    boardZoomTweener = KRTScaleTweener::Create(
        Vec3(prevTileScale, prevTileScale, 1.0f), Vec3(targetTileScale, targetTileScale, 1.0f), &board, false,
        timing.duration, timing.delay, timing.tweenEasing, Action(this, &ZoomAnimation::SetAnimationComplete));
    boardZoomTweener->Start();
}

}  // namespace Tessaron
