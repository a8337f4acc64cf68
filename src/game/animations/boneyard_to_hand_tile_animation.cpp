#include "game/animations/boneyard_to_hand_tile_animation.h"

#include "game/view/game_view.h"
#include "game/view/tile_view.h"

namespace Tessaron {

namespace {

// The width at which the tile turns from its back to its face, as a fraction of the full width.
constexpr float MIN_X_TILE_SCALE = 0.2f;

}  // namespace

BoneyardToHandTileAnimation::BoneyardToHandTileAnimation(const BoneyardToHandAnimationConfigData& argConfig,
                                                         const BoneyardToHandTweenData& argTweens,
                                                         bool argIsTilePlayable)
    : config(argConfig), tweenData(argTweens), isTilePlayable(argIsTilePlayable) {
    if (config.tileView) config.tileView->GetNode().SetPosition(config.startPosition);
}

void BoneyardToHandTileAnimation::Play(Action argOnComplete) {
    GameViewAnimation::Play(std::move(argOnComplete));
    if (!config.tileView) return SetAnimationComplete();

    Node& node = config.tileView->GetNode();
    node.SetLocalEuler({0.0f, 0.0f, static_cast<float>(config.targetRotation)});
    config.tileView->SetTileViewShadowOffset(GameView::instance->Settings().tileShadowOffset, config.targetRotation,
                                             false);
    const auto make = [&node]<typename Tweener>(std::shared_ptr<Tweener>& argTweener, Vec3 argFrom, Vec3 argTo,
                                                const TweenerSharedConfig& argTiming) {
        argTweener =
            Tweener::Create(argFrom, argTo, &node, false, argTiming.duration, argTiming.delay, argTiming.tweenEasing);
    };
    const auto flip = [this](float argFrom, float argTo, const TweenerSharedConfig& argTiming) {
        return KRTFloatValueTweener::Create(
            argFrom, argTo, KRTFloatValueTweener::OnValueChanged(this, &BoneyardToHandTileAnimation::SetWidth),
            argTiming.duration, argTiming.delay, argTiming.tweenEasing);
    };
    make(tilePositionTweener, config.startPosition, config.targetPosition, tweenData.positionTweenData);
    make(tileScaleToHandTweener, config.startScale, config.targetScale, tweenData.positionTweenData);
    tileFlipPart1Tweener = flip(1.0f, MIN_X_TILE_SCALE, tweenData.flipPart1TweenData);
    tileFlipPart2Tweener = flip(MIN_X_TILE_SCALE, 1.0f, tweenData.flipPart2TweenData);
    tileFlipPart1Tweener->onTweenCompleted.Add({this, &BoneyardToHandTileAnimation::HandleHalfTurned});

    const float flipSeconds = tweenData.flipPart1TweenData.duration + tweenData.flipPart1TweenData.delay +
                              tweenData.flipPart2TweenData.duration + tweenData.flipPart2TweenData.delay;
    const bool flightIsLonger = tweenData.positionTweenData.duration + tweenData.positionTweenData.delay >= flipSeconds;
    KRTTweenerBase& last = flightIsLonger ? static_cast<KRTTweenerBase&>(*tilePositionTweener) : *tileFlipPart2Tweener;
    last.onTweenCompleted.Add({this, &BoneyardToHandTileAnimation::SetAnimationComplete});

    tilePositionTweener->Start();
    tileScaleToHandTweener->Start();
    tileFlipPart1Tweener->Start();  // started last, because tileScaleToHandTweener resets the width in each frame
}

// Sets the width to a fraction of the one that fits the tile's height.
void BoneyardToHandTileAnimation::SetWidth(float argFraction) {
    if (!config.tileView) return;
    Node& node = config.tileView->GetNode();
    const Vec3 scale = node.LocalScale();
    node.SetLocalScale({scale.y * argFraction, scale.y, scale.z});
}

void BoneyardToHandTileAnimation::HandleHalfTurned() {
    config.tileView->SetTileFaceUp();
    tileFlipPart2Tweener->Start();
}

void BoneyardToHandTileAnimation::MoveToEnd() {
    if (!tilePositionTweener) return;
    for (const KRTTweenerPtr& tweener : {KRTTweenerPtr(std::exchange(tilePositionTweener, nullptr)),
                                         KRTTweenerPtr(std::exchange(tileScaleToHandTweener, nullptr)),
                                         KRTTweenerPtr(std::exchange(tileFlipPart1Tweener, nullptr)),
                                         KRTTweenerPtr(std::exchange(tileFlipPart2Tweener, nullptr))}) {
        tweener->Remove(true, false);
    }
    if (!config.tileView) return;
    GameView& gameView = *GameView::instance;
    config.tileView->SetTileFaceUp();
    gameView.SetTileViewDimming(*config.tileView, !isTilePlayable);
    config.tileView->SetTileViewShadowOffset(gameView.Settings().tileShadowOffset, config.targetRotation, false);
}

}  // namespace Tessaron
