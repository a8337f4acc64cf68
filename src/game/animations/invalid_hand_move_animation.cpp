#include "game/animations/invalid_hand_move_animation.h"

#include "app/app_screen_manager.h"
#include "game/animations/animation_manager.h"
#include "game/view/tile_view.h"
#include "tween/tween_manager.h"

#include <limits>

namespace Tessaron {

void InvalidHandMoveAnimation::Play(Action argOnComplete) {
    GameViewAnimation::Play(std::move(argOnComplete));
    if (!tileView) return SetAnimationComplete();

    Node& node = tileView->GetNode();
    KRTTweenManager::instance->RemoveTweenersForTarget(&node, true, true);  // a tile on its way arrives first
    const TessaronAnimationsParameters& timing = AnimationManager::instance->animationsParameters;
    const bool isTablet = KRTAppScreenManager::instance && KRTAppScreenManager::instance->IsTablet();
    const float distance = (isTablet ? timing.shakeDistanceTablet : timing.shakeDistancePhone) * node.LocalScale().x;
    // Its first step has to wait for the next update, when what arrived has been let go.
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
