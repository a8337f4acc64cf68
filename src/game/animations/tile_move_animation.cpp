#include "game/animations/tile_move_animation.h"

#include "game/managers/game_sound_cues.h"
#include "game/view/game_view.h"
#include "game/view/playfield.h"
#include "game/view/tile_view.h"
#include "ui/rect_functions.h"

#include <cmath>
#include <complex>

namespace Tessaron {

float TileMoveAnimation::TargetAngle(float argStartAngle, TileRotation argTarget, bool argIsDouble) {
    const int target = static_cast<int>(argTarget);
    const int start = static_cast<int>(argStartAngle);
    if (argIsDouble && std::abs(target - start) == 180) return static_cast<float>(start);
    if (target == 0) return argStartAngle >= 270.0f ? 360.0f : 0.0f;
    if (target == 270 && argStartAngle <= 90.0f) return -90.0f;
    return static_cast<float>(target);
}

void TileMoveAnimation::Play(Action argOnComplete) {
    GameViewAnimation::Play(std::move(argOnComplete));
    if (!config.tileView) return SetAnimationComplete();

    Node* node = &config.tileView->GetNode();
    const TileModel* model = config.tileView->model();
    const float angle = TargetAngle(config.startRotation.z, config.targetRotation, model && model->IsDouble());
    const auto make = [node]<typename Tweener>(std::shared_ptr<Tweener>& argTweener, Vec3 argFrom, Vec3 argTo,
                                               const TweenerSharedConfig& argTiming) {
        argTweener =
            Tweener::Create(argFrom, argTo, node, false, argTiming.duration, argTiming.delay, argTiming.tweenEasing);
    };
    // A tile from a hand remains in front of all others until it has landed.
    const float depth = IsFlight() ? config.startPosition.z : config.targetPosition.z;
    make(tilePositionTweener, config.startPosition, Vec3(config.targetPosition.XY(), depth),
         tileAnimationTweenData.positionTweenData);
    make(tileRotationTweener, config.startRotation, Vec3(0.0f, 0.0f, angle), tileAnimationTweenData.rotationTweenData);
    tileScaleTweener = KRTVector3Tweener::GetPooledTween(
        config.startScale, config.targetScale, KRTVector3Tweener::OnTween(this, &TileMoveAnimation::Scale),
        tileAnimationTweenData.scaleTweenData.duration, tileAnimationTweenData.scaleTweenData.delay,
        tileAnimationTweenData.scaleTweenData.tweenEasing);
    tileRotationTweener->onTween = {this, [this, angle](Vec3 argAngles) {
                                        if (IsTargetingPlayfield() && !IsFlight()) MoveOnArc(angle, argAngles.z);
                                        MoveShadow(argAngles.z);
                                    }};
    tilePositionTweener->onTweenBegan.Add(onTweenBeganCallback);
    GetLongestTweenInAnimation().onTweenCompleted.Add({this, &TileMoveAnimation::SetAnimationComplete});

    tilePositionTweener->Start();
    tileRotationTweener->Start();
    tileScaleTweener->Start();
}

KRTTweenerBase& TileMoveAnimation::GetLongestTweenInAnimation() const {
    const auto length = [](const KRTTweenerBase& argTweener) { return argTweener.duration + argTweener.delay; };
    const float position = length(*tilePositionTweener), rotation = length(*tileRotationTweener),
                scale = length(*tileScaleTweener);
    if (position >= rotation && position >= scale) return *tilePositionTweener;
    if (rotation >= scale) return *tileRotationTweener;
    return *tileScaleTweener;
}

float TileMoveAnimation::GetAnimationDuration() const {
    const auto length = [](const TweenerSharedConfig& argTiming) { return argTiming.duration + argTiming.delay; };
    return std::max({length(tileAnimationTweenData.positionTweenData), length(tileAnimationTweenData.rotationTweenData),
                     length(tileAnimationTweenData.scaleTweenData)});
}

bool TileMoveAnimation::IsFlight() const {
    return IsTargetingPlayfield() && config.startPosition.z <= table_depth::handViewTileZValue;
}

// Moves a tile on an arc around a fixed point. The tiles of an arm that bends all rotate around the same point, so they
// do not pass through each other. Tiles that are not rotated move straight, and so do tiles rotated by 180 degrees,
// which could go around either side.
void TileMoveAnimation::MoveOnArc(float argTargetAngle, float argAngle) {
    const float turn = argTargetAngle - config.startRotation.z;
    if (std::abs(turn) < 1.0f || std::abs(turn) > 179.0f) return;
    using Point = std::complex<float>;
    const Point from(config.startPosition.x, config.startPosition.y),
        to(config.targetPosition.x, config.targetPosition.y);
    const float growth = config.targetScale.x / config.startScale.x;
    const Point whole = std::polar(growth, turn * kDegreesToRadians);
    const Point middle = (to - whole * from) / (1.0f - whole);

    const float factor = (argAngle - config.startRotation.z) / turn;
    const Point part = std::polar(Lerp(1.0f, growth, factor), turn * factor * kDegreesToRadians);
    const Point place = middle + part * (from - middle);
    Node& node = config.tileView->GetNode();
    node.SetLocalPosition({place.real(), place.imag(), node.LocalPosition().z});
}

// Moves the shadow according to the tile's height. A tile in flight rises as high as a dragged one and comes down
// again; with isInHand it starts at that height. The shadow is a child of the tile, so its offset is rotated back.
void TileMoveAnimation::MoveShadow(float argAngle) {
    const GameViewSettings& look = GameView::instance->Settings();
    const float factor = std::clamp(tilePositionTweener->TweenFactor(), 0.0f, 1.0f);
    const float flightHeight = config.isInHand ? 1.0f - factor * factor : 4.0f * factor * (1.0f - factor);
    const float height = IsFlight() ? flightHeight : 0.0f;
    const Vec2 offset = Lerp(look.tileShadowOffset, look.selectedTileShadowOffset, height);
    config.tileView->SetTileViewShadowOffset(KRTVec2Util::Rotate(offset, -argAngle), TileRotation::Vertical,
                                             IsTargetingPlayfield() && !IsFlight());
}

// Scales the tile. In flight it is slightly larger, as if it were closer to the viewer.
void TileMoveAnimation::Scale(Vec3 argScale) {
    if (!config.tileView || !tileScaleTweener) return;
    constexpr float kGrowth = 0.08f;
    const float factor = std::clamp(tileScaleTweener->TweenFactor(), 0.0f, 1.0f);
    const float height = IsFlight() ? 4.0f * factor * (1.0f - factor) : 0.0f;
    config.tileView->GetNode().SetLocalScale(argScale * (1.0f + kGrowth * height));
}

void TileMoveAnimation::MoveToEnd() {
    if (!tilePositionTweener) return;
    tileRotationTweener->onTween = nullptr;
    for (const KRTTweenerPtr& tweener : {KRTTweenerPtr(std::exchange(tilePositionTweener, nullptr)),
                                         KRTTweenerPtr(std::exchange(tileRotationTweener, nullptr)),
                                         KRTTweenerPtr(std::exchange(tileScaleTweener, nullptr))}) {
        tweener->Remove(true, false);
    }
    if (!config.tileView) return;
    config.tileView->GetNode().SetLocalPosition(config.targetPosition);
    config.tileView->GetNode().SetLocalScale(config.targetScale);
    config.tileView->GetNode().SetLocalEuler({0.0f, 0.0f, static_cast<float>(config.targetRotation)});
    config.tileView->SetTileViewShadowOffset(GameView::instance->Settings().tileShadowOffset, config.targetRotation,
                                             IsTargetingPlayfield());
}

void PlayfieldTileMoveAnimation::Play(Action argOnComplete) {
    if (config.tileView) config.tileView->SetTileFaceUp();
    TileMoveAnimation::Play(std::move(argOnComplete));
}

void HandToPlayfieldTileMoveAnimation::Play(Action argOnComplete) {
    PlayfieldTileMoveAnimation::Play(std::move(argOnComplete));
    GameSoundCues::PlayTilePlacedSound(config.isInitialTile, tileAnimationTweenData.positionTweenData.duration);
}

}  // namespace Tessaron
