#pragma once

#include "game/animations/animation_group.h"
#include "game/layout/board_view_model.h"
#include "game/model/game_model.h"
#include "game/view/hand_view.h"

#include <memory>

namespace Tessaron {

class Playfield;

// Shows the line of play on the table. BoardViewModel calculates the places of the tiles, and this class moves them
// there. It triggers GameView::onTileAtRest exactly once for every move.
class BoardView : public Tracked {
public:
    BoardView(Playfield& argPlayfield, Node& argNode) : playfield(argPlayfield), boardParent(&argNode) {}

    void HandleNewRoundStarted(const GameModel& argGameModel);
    // Rebuilds the layout from the moves if argSavedLayout is null or was made for another board size, or if
    // argForceRebuild is true.
    void HandleGameResumed(const GameModel& argGameModel, std::unique_ptr<BoardViewModel> argSavedLayout,
                           bool argForceRebuild);
    void ReleaseTiles();  // also deletes the layout
    void OnScreenSizeChanged();

    void MoveTileToBoard(const Player& argPlayer, const Move& argMove);
    void AnimatePreAdjustBoneyardDraw(const TilePlacementResult& argResult);  // makes room for the human player's moves

    // Changes the scale of the board and the capacity of the layout to the calculator's zoom level.
    void PerformZoomOut(Action argOnComplete, bool argImmediately);
    void AdjustArmImmediately(const TilePlacementResult& argResult);  // moves the tiles of an arm that was laid again

    BoardViewModel* GetBoardViewModel() const { return boardViewModel.get(); }  // null until a round is dealt
    void ResetBoardViewModel() { boardViewModel.reset(); }

    Node& BoardParent() const { return *boardParent; }  // has the scale of the board's tiles

private:
    bool ValidateMove(const Move& argMove) const;
    bool IsOnBoard(const TileModel& argTile) const;
    void AnimateTileOntoBoard(TileView& argTileView, const Player& argPlayer, const Move& argMove,
                              const TilePlacementResult& argResult);
    bool IsInSight(const TilePosition& argPlace) const;
    void AnimatePlayfield(const Move& argMove, const TilePlacementResult& argResult);
    void PlayBoardAnimation(const TilePlacementResult& argResult, Action argOnComplete);
    GameViewAnimationPtr SetupPlayfieldTileMoveAnimation(TileView& argTileView) const;
    void AnnounceTileAtRest(const Move& argMove) const;

    void CollectTileViews(const GameModel& argGameModel);
    void RebuildBoardViewFromMovesStack(const GameModel& argGameModel);
    void RepositionAllTiles();
    void RepositionTile(const TileViewModel& argTile);
    void PutOnBoard(TileView& argTileView) const;  // without moving it
    Vec3 GetTileCenterWorldPositionOnBoard(const TileModel& argTile, const Rect& argBounds) const;

    void UpdateZoomLevel(const TilePlacementResult& argResult);  // enlarges the board to the layout's capacity
    void UpdateBoardTileScale();
    void AnimateBoardScale(float argFrom, Action argOnComplete);

    Playfield& playfield;
    Ref<Node> boardParent;
    TileViews boardTileViews;  // each one is in front of the previous one
    std::unique_ptr<BoardViewModel> boardViewModel;
    std::shared_ptr<AnimationGroup> boardAnimation;
};

}  // namespace Tessaron
