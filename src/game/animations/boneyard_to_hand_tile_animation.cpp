#include "game/animations/boneyard_to_hand_tile_animation.h"

#include "game/view/game_view.h"
#include "game/view/tile_view.h"

namespace Tessaron {

namespace {

constexpr float MIN_X_TILE_SCALE = 0.2f;  // at which the tile shows its other side

}  // namespace

BoneyardToHandTileAnimation::BoneyardToHandTileAnimation(const BoneyardToHandAnimationConfigData& argConfig,
                                                         const BoneyardToHandTweenData& argTweens,
                                                         bool argIsTilePlayable)
    : config(argConfig), tweens(argTweens), isTilePlayable(argIsTilePlayable) {
    if (config.tileView) config.tileView->GetNode().SetPosition(config.startPosition);
}

void BoneyardToHandTileAnimation::Play(Action argOnComplete) {
    GameViewAnimation::Play(std::move(argOnComplete));
    if (!config.tileView) return SetAnimationComplete();

    Node& node = config.tileView->GetNode();
    node.SetLocalEuler({0.0f, 0.0f, static_cast<float>(config.targetRotation)});
    const auto scale = [&node](Vec3 argFrom, Vec3 argTo, const TweenerSharedConfig& argTiming) {
        return KRTScaleTweener::Create(argFrom, argTo, &node, false, argTiming.duration, argTiming.delay,
                                       argTiming.tweenEasing);
    };
    const Vec3 thin(MIN_X_TILE_SCALE, config.startScale.y, config.startScale.z);
    positionTweener =
        KRTPositionTweener::Create(config.startPosition, config.targetPosition, &node, false, tweens.position.duration,
                                   tweens.position.delay, tweens.position.tweenEasing);
    scaleToHandTweener = scale(config.startScale, config.targetScale, tweens.position);
    flipPart1Tweener = scale(config.startScale, thin, tweens.flipPart1);
    flipPart2Tweener = scale(thin, config.startScale, tweens.flipPart2);
    flipPart1Tweener->onTweenCompleted.Add({this, &BoneyardToHandTileAnimation::HandleHalfTurned});

    const float flipSeconds =
        tweens.flipPart1.duration + tweens.flipPart1.delay + tweens.flipPart2.duration + tweens.flipPart2.delay;
    const bool flightIsLonger = tweens.position.duration + tweens.position.delay >= flipSeconds;
    KRTTweenerBase& last = flightIsLonger ? static_cast<KRTTweenerBase&>(*positionTweener) : *flipPart2Tweener;
    last.onTweenCompleted.Add({this, &BoneyardToHandTileAnimation::SetAnimationComplete});

    positionTweener->Start();
    scaleToHandTweener->Start();
    flipPart1Tweener->Start();  // after the other scale, so that it is the one that shows
}

void BoneyardToHandTileAnimation::HandleHalfTurned() {
    config.tileView->SetTileFaceUp();
    flipPart2Tweener->Start();
}

void BoneyardToHandTileAnimation::MoveToEnd() {
    if (!positionTweener) return;
    for (const KRTTweenerPtr& tweener : {KRTTweenerPtr(std::exchange(positionTweener, nullptr)),
                                         KRTTweenerPtr(std::exchange(scaleToHandTweener, nullptr)),
                                         KRTTweenerPtr(std::exchange(flipPart1Tweener, nullptr)),
                                         KRTTweenerPtr(std::exchange(flipPart2Tweener, nullptr))}) {
        tweener->Remove(true, false);
    }
    if (!config.tileView) return;
    GameView& gameView = *GameView::instance;
    config.tileView->GetNode().SetLocalScale(config.targetScale);  // the flip ends at the size that it began with
    config.tileView->SetTileFaceUp();
    gameView.SetTileViewDimming(*config.tileView, !isTilePlayable);
    config.tileView->SetTileViewShadowOffset(gameView.Settings().tileShadowOffset, config.targetRotation, false);
}

}  // namespace Tessaron
