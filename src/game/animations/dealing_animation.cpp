#include "game/animations/dealing_animation.h"

#include "game/animations/animation_manager.h"
#include "game/flow/game_logic.h"
#include "game/view/game_view.h"
#include "game/view/playfield.h"
#include "game/view/tile_view.h"
#include "tween/transform_tweeners.h"

namespace Tessaron {

void DealingAnimation::Play(Action argOnComplete) {
    GameViewAnimation::Play(std::move(argOnComplete));
    const Rect& screen = Playfield::instance->playfieldCalculator.Sizes().fullscreenRect;
    const float besideScreen = AnimationManager::instance->animationsParameters.tilePreDealOffset;
    for (const Player* player : std::exchange(players, {})) {
        DealHand(*player, {screen.XMax() + besideScreen, screen.Center().y});
    }
    if (!tweenTracker.HasActiveTweeners()) return SetAnimationComplete();
    tweenTracker.onAllTweensComplete.Add({this, &DealingAnimation::SetAnimationComplete});
    tweenTracker.StartAllTweens(false);
}

void DealingAnimation::DealHand(const Player& argPlayer, Vec2 argFrom) {
    const TessaronAnimationsParameters& timing = AnimationManager::instance->animationsParameters;
    float delay = timing.tilePositionAnimationDelay + timing.dealingAnimationDelay;
    for (const TileModel* tile : argPlayer.hand.GetTilesInSortingOrder()) {
        TileView* view = GameView::instance->GetTileViewForModel(*tile);
        if (!view) continue;
        const Vec3 place = view->GetNode().Position();
        const Vec3 start(argFrom, place.z);
        view->GetNode().SetPosition(start);
        view->SetTileViewVisible(true);
        view->SetTileViewShadowActive(true);
        tweenTracker.TrackTweener(KRTPositionTweener::GetPooledTween(start, place, &view->GetNode(), true,
                                                                     timing.positionAnimationDuration, delay,
                                                                     timing.dealingAnimationTweenEasing));
        delay += timing.tilePositionAnimationDelay;
    }
}

void DealingAnimation::MoveToEnd() {
    tweenTracker.StopAllTweens(false, true, false);
    const GameModel* game = GameLogic::instance ? GameLogic::instance->activeGameModel.get() : nullptr;
    if (const Player* human = game ? game->GetHumanPlayer() : nullptr) {
        GameView::instance->UpdatePlayerHandTileState(*human, true);
    }
}

}  // namespace Tessaron
