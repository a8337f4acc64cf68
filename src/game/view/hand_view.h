#pragma once

#include "game/animations/animation_group.h"
#include "game/layout/tile_position.h"
#include "game/model/hand.h"
#include "game/view/playfield_calculator.h"
#include "platform/scene/node.h"

#include <memory>
#include <vector>

namespace Tessaron {

class TileView;
using TileViews = std::vector<Ref<TileView>>;

// One player's tiles on the table, sorted and in a row. When the row gets too long its tiles shrink, those that cannot
// be played first.
class HandView : public Tracked {
public:
    static constexpr float HAND_TILE_SPACING = 0.05f;  // of a tile's width

    HandView(HandPosition argPosition, Node& argNode);

    void SetInitialTilesInHand(const Hand& argHand, bool argFaceDown);
    void RemoveTileFromHand(const TileView& argTileView);
    // The tile flies in from the boneyard.
    void AddTileToHandFromBoneyard(TileView& argTileView, const TileViews& argPlayableTiles, Action argOnComplete);

    void SetPlayableTiles(const TileViews& argTileViews);
    bool IsTilePlayable(const TileView& argTileView) const;
    void UpdatePlayerHandTileHighlighting();  // dims what cannot be played

    void RepositionAllTiles(Action argOnComplete = nullptr);  // each tile glides to its place
    void RepositionAllTilesImmediately();
    bool HandAnimationPlaying() const { return handAnimation && handAnimation->IsPlaying(); }

    HandPosition GetHandPosition() const { return handPosition; }
    const TileViews& TilesInHand() const { return tilesInHand; }
    Node& PlayableTilesParent() const { return *playableTilesParent; }
    void SetHandBounds(const Rect& argBounds) { handBounds = argBounds; }

    // Where each tile of a row goes, and by which factor the two kinds of tiles shrink.
    struct Layout {
        std::vector<Vec2> centers;  // in the order of the tiles
        float playableScale = 1.0f, nonPlayableScale = 1.0f;
    };
    static Layout CalculateLayout(const std::vector<bool>& argPlayable, const Rect& argBounds, Vec2 argTileSize,
                                  int argMostTiles, HandPosition argPosition);

private:
    struct TilePositionInHand {
        Ref<TileView> tileView;
        Vec3 tilePosition;
        Ref<Node> parentContainer;
    };

    void SortTilesInHand();
    std::vector<TilePositionInHand> CalculateTilePositions();  // and scales the two containers
    void SetTilePosition(const TilePositionInHand& argPosition) const;
    std::vector<TilePositionInHand> BeginAnimation();
    GameViewAnimationPtr GetHandTileAnimation(const TilePositionInHand& argTarget) const;
    GameViewAnimationPtr GetBoneyardToHandAnimation(const TilePositionInHand& argTarget) const;

    const HandPosition handPosition;
    Ref<Node> playableTilesParent, nonPlayableTilesParent;
    Rect handBounds;  // world
    TileViews tilesInHand;
    TileViews playableTiles;
    std::shared_ptr<AnimationGroup> handAnimation;
};

}  // namespace Tessaron
