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

// One player's tiles on the table, sorted and in a row. When the row gets too long its tiles shrink, those that cannot
// be played first.
class HandView : public Tracked {
public:
    static constexpr float HAND_TILE_SPACING = 0.05f;  // of a tile's width

    HandView(HandPosition argPosition, Node& argNode);

    bool IsHumanPlayersHand() const { return handPosition == HandPosition::Bottom; }
    TileRotation GetTileRotationForHandPosition() const { return TileRotation::Vertical; }

    void SetInitialTilesInHand(const Hand& argHand, bool argFaceDown);
    void LetGoOfTiles();
    void AddTileToHand(TileView& argTileView);  // among the others, which stay where they are
    void RemoveTileFromHand(const TileView& argTileView);
    void AddTileToHandFromBoneyard(TileView& argTileView, const TileViews& argPlayableTiles, Action argOnComplete);

    void SetPlayableTiles(const TileViews& argTileViews) { playableTiles = argTileViews; }
    bool IsTilePlayable(const TileView& argTileView) const;
    void UpdatePlayerHandTileHighlighting();  // dims what cannot be played

    // Every tile glides to its place, but for the one that the human has taken.
    void RepositionAllTiles(Action argOnComplete = nullptr);
    void RepositionAllTilesImmediately();  // that one, too
    bool HandAnimationPlaying() const { return handAnimation && handAnimation->IsPlaying(); }

    const TileViews& TilesInHand() const { return tilesInHand; }
    Node& PlayableTilesParent() const { return *playableTilesParent; }
    Node& NonPlayableTilesParent() const { return *nonPlayableTilesParent; }
    void SetHandBounds(const Rect& argBounds) { handBounds = argBounds; }

    // Where the tiles of a row go, and by how much they shrink.
    struct Row {
        std::vector<Vec2> centers;
        float playableScale = 1.0f, nonPlayableScale = 1.0f;
    };
    // argMostTiles is what one hand can come to hold.
    static Row LayOut(const std::vector<bool>& argPlayable, HandPosition argPosition, const Rect& argBounds,
                      Vec2 argTileSize, int argMostTiles);

private:
    struct TilePositionInHand {
        Ref<TileView> tileView;
        Vec3 tilePosition;
        Ref<Node> parentContainer;  // of the playable ones, or of the others
    };
    using TilePositions = std::vector<TilePositionInHand>;

    void SortTilesInHand();
    TilePositions CalculateTilePositions();  // scales the containers, too
    void SetTilePosition(const TilePositionInHand& argPosition) const;
    void SettleTiles(const TilePositions& argPositions) const;

    TilePositions TakeUpTiles();  // at the beginning of an animation
    void PlayHandAnimation(TilePositions argPositions, Action argOnComplete);
    GameViewAnimationPtr GetHandTileAnimation(const TilePositionInHand& argTo, Vec3 argFrom) const;
    GameViewAnimationPtr GetBoneyardToHandAnimation(const TilePositionInHand& argTo) const;

    const HandPosition handPosition;
    Ref<Node> playableTilesParent, nonPlayableTilesParent;
    Rect handBounds;  // world
    TileViews tilesInHand;
    TileViews playableTiles;
    std::shared_ptr<AnimationGroup> handAnimation;
};

}  // namespace Tessaron
