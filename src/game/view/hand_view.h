#pragma once

#include "game/animations/animation_group.h"
#include "game/layout/tile_position.h"
#include "game/model/hand.h"
#include "game/view/playfield_calculator.h"
#include "platform/scene/node.h"

#include <array>
#include <memory>
#include <vector>

namespace Tessaron {

class TileView;
using TileViews = std::vector<Ref<TileView>>;

// Shows one player's tiles in a sorted row. If the row is too long, its tiles shrink, beginning with those that cannot
// be played.
class HandView : public Tracked {
public:
    static constexpr float HAND_TILE_SPACING = 0.05f;  // as a fraction of a tile's width

    HandView(HandPosition argPosition, Node& argNode);

    bool IsHumanPlayersHand() const { return handPosition == HandPosition::Bottom; }
    TileRotation GetTileRotationForHandPosition() const { return TileRotation::Vertical; }

    void SetInitialTilesInHand(const Hand& argHand, bool argFaceDown);
    void ReleaseTiles();
    void AddTileToHand(TileView& argTileView);  // does not move any tile
    void RemoveTileFromHand(const TileView& argTileView);
    void AddTileToHandFromBoneyard(TileView& argTileView, const TileViews& argPlayableTiles, Action argOnComplete);

    void SetPlayableTiles(const TileViews& argTileViews) { playableTiles = argTileViews; }
    bool IsTilePlayable(const TileView& argTileView) const;
    void UpdatePlayerHandTileHighlighting();  // dims tiles that cannot be played

    // Moves all tiles to their places, except for the one that the player has taken.
    void RepositionAllTiles(Action argOnComplete = nullptr);
    void RepositionAllTilesImmediately();  // including that one
    bool HandAnimationPlaying() const { return handAnimation && handAnimation->IsPlaying(); }

    const TileViews& TilesInHand() const { return tilesInHand; }
    Node& PlayableTilesParent() const { return *playableTilesParent; }
    Node& NonPlayableTilesParent() const { return *nonPlayableTilesParent; }
    void SetHandBounds(const Rect& argBounds) { handBounds = argBounds; }

    // The places and scales of the tiles in a row.
    struct Row {
        std::vector<Vec2> centers;
        float playableScale = 1.0f, nonPlayableScale = 1.0f;
    };
    // argMostTiles is the largest number of tiles that a hand can have.
    static Row LayOut(const std::vector<bool>& argPlayable, HandPosition argPosition, const Rect& argBounds,
                      Vec2 argTileSize, int argMostTiles);

private:
    struct TilePositionInHand {
        Ref<TileView> tileView;
        Vec3 tilePosition;
        Ref<Node> parentContainer;  // playableTilesParent or nonPlayableTilesParent
    };
    using TilePositions = std::vector<TilePositionInHand>;

    void SortTilesInHand();
    TilePositions CalculateTilePositions();  // also scales their parents
    void SetTilePosition(const TilePositionInHand& argPosition) const;
    void SetTilePositions(const TilePositions& argPositions) const;

    TilePositions DetachTiles();  // called before an animation
    void PlayHandAnimation(TilePositions argPositions, Action argOnComplete);
    GameViewAnimationPtr GetHandTileAnimation(const TilePositionInHand& argTo, Vec3 argFrom) const;
    GameViewAnimationPtr GetBoneyardToHandAnimation(const TilePositionInHand& argTo) const;

    const HandPosition handPosition;
    Ref<Node> playableTilesParent, nonPlayableTilesParent;
    Rect handBounds;  // in world space
    TileViews tilesInHand;
    TileViews playableTiles;
    std::shared_ptr<AnimationGroup> handAnimation;
};

}  // namespace Tessaron
