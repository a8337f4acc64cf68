#include "game/animations/dealing_animation.h"

#include "game/animations/animation_manager.h"
#include "game/view/game_view.h"
#include "game/view/playfield.h"
#include "game/view/tile_view.h"
#include "tween/transform_tweeners.h"
#include "ui/rect_functions.h"

#include <algorithm>

namespace Tessaron {

namespace {

// Sets the rotation and shadow of a tile that is being dealt. argDistance is the remaining part of its way, from 1 to
// 0. The tile begins rotated and raised, and ends upright on the table.
void PoseDealtTile(TileView& argTile, float argDistance) {
    constexpr float kTurn = -40.0f;
    const float angle = kTurn * argDistance;
    const GameViewSettings& look = GameView::instance->Settings();
    const Vec2 shadow = Lerp(look.tileShadowOffset, look.selectedTileShadowOffset, std::min(argDistance * 2.0f, 1.0f));
    argTile.GetNode().SetEuler({0.0f, 0.0f, angle});
    argTile.SetTileViewShadowOffset(KRTVec2Util::Rotate(shadow, -angle), TileRotation::Vertical, false);
}

}  // namespace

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
    float delay = startDelay + timing.tilePositionAnimationDelay + timing.dealingAnimationDelay;
    for (const TileModel* tile : argPlayer.hand.GetTilesInSortingOrder()) {
        TileView* view = GameView::instance->GetTileViewForModel(*tile);
        if (!view) continue;
        const Vec3 place = view->GetNode().Position();
        const Vec3 start(argFrom, place.z);
        view->GetNode().SetPosition(start);
        view->SetTileViewVisible(true);
        view->SetTileViewShadowActive(true);
        const auto flight =
            KRTPositionTweener::GetPooledTween(start, place, &view->GetNode(), true, timing.positionAnimationDuration,
                                               delay, timing.dealingAnimationTweenEasing);
        flight->onTween = [tile = Ref(view), place, distance = (place - start).Length()](Vec3 argAt) {
            if (tile) PoseDealtTile(*tile, (place - argAt).Length() / distance);
        };
        tweenTracker.TrackTweener(flight);
        delay += timing.tilePositionAnimationDelay;
    }
}

void DealingAnimation::MoveToEnd() {
    tweenTracker.StopAllTweens(false, true, false);
    const GameModel* game = GameView::instance->Game();
    if (const Player* human = game ? game->GetHumanPlayer() : nullptr) {
        GameView::instance->UpdatePlayerHandTileState(*human, true);
    }
}

}  // namespace Tessaron
