#pragma once

#include "game/animations/animations_parameters.h"
#include "game/animations/game_view_animation.h"
#include "game/layout/tile_position.h"
#include "tween/transform_tweeners.h"

#include <memory>

namespace Tessaron {

class TileView;

// A tile goes from one place, turn and size to another, in the space of its parent.
class TileMoveAnimation : public GameViewAnimation {
public:
    struct TileAnimationConfigData {
        Ref<TileView> tileView;
        Vec3 startPosition;
        Vec3 startRotation;  // degrees
        Vec3 startScale;
        Vec3 targetPosition;
        TileRotation targetRotation = TileRotation::Vertical;
        Vec3 targetScale;
        bool isInitialTile = false;  // the first of a round
    };

    TileMoveAnimation(const TileAnimationConfigData& argConfig, const TileAnimationTweenData& argTweens);

    void Play(Action argOnComplete = nullptr) override;
    float GetAnimationDuration() const override;  // with its delay; known once it plays

    Action onTweenBegan;

    // The angle about z by which the tile turns the shorter way; a double that would only turn over stays as it is.
    static float TargetAngle(float argStartAngle, TileRotation argTarget, bool argIsDouble);

protected:
    virtual bool ShouldResetTileShadowOffsetOnTweenStart() const { return true; }
    void SetAnimationComplete() override;  // all in place, then the callback

    const TileAnimationConfigData config;
    const TileAnimationTweenData tweens;
    bool targetingPlayfield = false;

private:
    KRTTweenerBase* GetLongestTweenInAnimation() const;

    std::shared_ptr<KRTPositionTweener> positionTweener;
    std::shared_ptr<KRTRotationTweener> rotationTweener;
    std::shared_ptr<KRTScaleTweener> scaleTweener;
};

// Within a hand, or into the opponent's.
class HandTileMoveAnimation : public TileMoveAnimation {
public:
    using TileMoveAnimation::TileMoveAnimation;

protected:
    bool ShouldResetTileShadowOffsetOnTweenStart() const override { return false; }
};

// On the board; the tile lies face up.
class PlayfieldTileMoveAnimation : public TileMoveAnimation {
public:
    PlayfieldTileMoveAnimation(const TileAnimationConfigData& argConfig, const TileAnimationTweenData& argTweens);

protected:
    void SetAnimationComplete() override;
};

// From a hand to the board, where it is heard to land.
class HandToPlayfieldTileMoveAnimation : public PlayfieldTileMoveAnimation {
public:
    using PlayfieldTileMoveAnimation::PlayfieldTileMoveAnimation;

    void Play(Action argOnComplete = nullptr) override;
};

}  // namespace Tessaron
