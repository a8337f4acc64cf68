#pragma once

#include "game/animations/animations_parameters.h"
#include "game/animations/game_view_animation.h"
#include "game/layout/tile_position.h"
#include "tween/transform_tweeners.h"

#include <memory>

namespace Tessaron {

class TileView;

// Moves, rotates and scales a tile, in the coordinates of its parent. Its shadow always falls to the same side.
class TileMoveAnimation : public GameViewAnimation {
public:
    struct TileAnimationConfigData {
        Ref<TileView> tileView;
        Vec3 startPosition;
        Vec3 startRotation = {};  // in degrees
        Vec3 startScale;
        Vec3 targetPosition;
        TileRotation targetRotation = TileRotation::Vertical;
        Vec3 targetScale;
        bool isInitialTile = false;  // the first tile of a round
        bool isInHand = false;       // starts at the height of a dragged tile
    };

    TileMoveAnimation(const TileAnimationConfigData& argConfig, const TileAnimationTweenData& argTweens)
        : config(argConfig), tileAnimationTweenData(argTweens) {}

    void Play(Action argOnComplete = nullptr) override;
    float GetAnimationDuration() const override;  // that of the longest tween, including its delay

    Action onTweenBeganCallback;  // called when the tile begins to move

    // Returns the target angle about z for the shorter rotation. Doubles are not rotated by 180 degrees, since they
    // would look the same.
    static float TargetAngle(float argStartAngle, TileRotation argTarget, bool argIsDouble);

protected:
    void MoveToEnd() override;
    virtual bool IsTargetingPlayfield() const { return false; }

    const TileAnimationConfigData config;
    const TileAnimationTweenData tileAnimationTweenData;

private:
    KRTTweenerBase& GetLongestTweenInAnimation() const;
    bool IsFlight() const;  // true if the tile moves from a hand to the board, above other tiles
    void MoveOnArc(float argTargetAngle, float argAngle);
    void MoveShadow(float argAngle);
    void Scale(Vec3 argScale);

    std::shared_ptr<KRTPositionTweener> tilePositionTweener;  // this and the next two are null unless playing
    std::shared_ptr<KRTRotationTweener> tileRotationTweener;
    std::shared_ptr<KRTVector3Tweener> tileScaleTweener;
};

// Moves a tile within a hand, or to the opponent's hand.
class HandTileMoveAnimation final : public TileMoveAnimation {
public:
    using TileMoveAnimation::TileMoveAnimation;
};

// Moves a tile on the board and turns it face up.
class PlayfieldTileMoveAnimation : public TileMoveAnimation {
public:
    using TileMoveAnimation::TileMoveAnimation;

    void Play(Action argOnComplete = nullptr) override;

protected:
    bool IsTargetingPlayfield() const override { return true; }
};

// Moves a tile from a hand to the board and plays the sound of its landing.
class HandToPlayfieldTileMoveAnimation final : public PlayfieldTileMoveAnimation {
public:
    using PlayfieldTileMoveAnimation::PlayfieldTileMoveAnimation;

    void Play(Action argOnComplete = nullptr) override;
};

}  // namespace Tessaron
