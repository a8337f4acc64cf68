#pragma once

#include "game/animations/animations_parameters.h"
#include "game/animations/game_view_animation.h"
#include "game/layout/tile_position.h"
#include "tween/transform_tweeners.h"

#include <memory>

namespace Tessaron {

class TileView;

// A tile goes from one place, turn and size to another, in the space of its parent. Its shadow falls to the same side
// all the way.
class TileMoveAnimation : public GameViewAnimation {
public:
    struct TileAnimationConfigData {
        Ref<TileView> tileView;
        Vec3 startPosition;
        Vec3 startRotation = {};  // degrees
        Vec3 startScale;
        Vec3 targetPosition;
        TileRotation targetRotation = TileRotation::Vertical;
        Vec3 targetScale;
        bool isInitialTile = false;  // the first of a round
        bool isInHand = false;       // it leaves as high as a tile under the finger
    };

    TileMoveAnimation(const TileAnimationConfigData& argConfig, const TileAnimationTweenData& argTweens)
        : config(argConfig), tileAnimationTweenData(argTweens) {}

    void Play(Action argOnComplete = nullptr) override;
    float GetAnimationDuration() const override;  // of the longest tween, with its delay

    Action onTweenBeganCallback;  // it leaves

    // The angle about z that turns the tile the shorter way; a double that would only be upside down stays as it is.
    static float TargetAngle(float argStartAngle, TileRotation argTarget, bool argIsDouble);

protected:
    void MoveToEnd() override;
    virtual bool IsTargetingPlayfield() const { return false; }

    const TileAnimationConfigData config;
    const TileAnimationTweenData tileAnimationTweenData;

private:
    KRTTweenerBase& GetLongestTweenInAnimation() const;
    bool IsFlight() const;  // from a hand, above the board
    void MoveRound(float argTargetAngle, float argAngle);
    void MoveShadow(float argAngle);
    void Scale(Vec3 argScale);

    std::shared_ptr<KRTPositionTweener> tilePositionTweener;  // all three from Play to the end
    std::shared_ptr<KRTRotationTweener> tileRotationTweener;
    std::shared_ptr<KRTVector3Tweener> tileScaleTweener;
};

// Within a hand, or into the opponent's.
class HandTileMoveAnimation final : public TileMoveAnimation {
public:
    using TileMoveAnimation::TileMoveAnimation;
};

// On the board, where tiles lie face up.
class PlayfieldTileMoveAnimation : public TileMoveAnimation {
public:
    using TileMoveAnimation::TileMoveAnimation;

    void Play(Action argOnComplete = nullptr) override;

protected:
    bool IsTargetingPlayfield() const override { return true; }
};

// From a hand to the board, where it is heard to land.
class HandToPlayfieldTileMoveAnimation final : public PlayfieldTileMoveAnimation {
public:
    using PlayfieldTileMoveAnimation::PlayfieldTileMoveAnimation;

    void Play(Action argOnComplete = nullptr) override;
};

}  // namespace Tessaron
