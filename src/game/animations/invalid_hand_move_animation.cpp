#include "game/animations/invalid_hand_move_animation.h"

#include "app/app_screen_manager.h"
#include "game/animations/animation_manager.h"
#include "game/view/game_view.h"
#include "game/view/playfield.h"
#include "game/view/tile_view.h"
#include "tween/tween_manager.h"

#include <algorithm>
#include <limits>

namespace Tessaron {

namespace {

// Returns true if the tile is in a hand and not moving. A shake returns the tile to the place where the shake began,
// which would be wrong for a moving tile.
bool IsAtRestInHand(const TileView& argTileView) {
    const GameModel* game = GameView::instance->Game();
    if (!game) return false;
    const auto owner = std::ranges::find_if(
        game->GetPlayers(), [&](const Player* argPlayer) { return argPlayer->hand.Contains(argTileView.model()); });
    const HandView* hand =
        owner == game->GetPlayers().end() ? nullptr : Playfield::instance->GetHandViewForPlayer(**owner);
    return hand && !hand->HandAnimationPlaying() &&
           std::ranges::none_of(KRTTweenManager::instance->GetTweenersForTarget(&argTileView.GetNode()),
                                [](const KRTTweenerPtr& argTweener) { return argTweener->TweenRunning(); });
}

}  // namespace

void InvalidHandMoveAnimation::Play(Action argOnComplete) {
    GameViewAnimation::Play(std::move(argOnComplete));
    if (!tileView || !IsAtRestInHand(*tileView)) return SetAnimationComplete();

    Node& node = tileView->GetNode();
    const TessaronAnimationsParameters& timing = AnimationManager::instance->animationsParameters;
    const bool isTablet = KRTAppScreenManager::instance && KRTAppScreenManager::instance->IsTablet();
    const float distance = (isTablet ? timing.shakeDistanceTablet : timing.shakeDistancePhone) * node.LocalScale().x;
    // The first step must wait for the next update, in which the tweeners of a tile that has just arrived are removed.
    constexpr float kNextUpdate = std::numeric_limits<float>::denorm_min();
    shakeTween = KRTShakeTween::Create(timing.numberOfTimesToShake, Vec3(distance, 0.0f), &node, timing.shakeDuration,
                                       kNextUpdate, KRTTweenEasing::Linear,
                                       Action(this, &InvalidHandMoveAnimation::SetAnimationComplete));
    shakeTween->Start();
}

void InvalidHandMoveAnimation::MoveToEnd() {
    if (shakeTween) std::exchange(shakeTween, nullptr)->Remove(true, false);
}

}  // namespace Tessaron
