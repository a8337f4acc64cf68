#pragma once

#include "game/animations/animation_group.h"
#include "game/layout/board_view_model.h"
#include "game/model/game_model.h"
#include "game/view/hand_view.h"

#include <memory>

namespace Tessaron {

class Playfield;

// The line of play on the table. The layout says where a tile goes and what has to make room for it; this shows it, and
// lets the game view announce when the tile has come to rest, exactly once for every move.
class BoardView : public Tracked {
public:
    BoardView(Playfield& argPlayfield, Node& argNode) : playfield(argPlayfield), boardParent(&argNode) {}

    void HandleNewRoundStarted(const GameModel& argGameModel);
    // A layout that is missing, was made for another board, or is not to be trusted is made anew from the moves.
    void HandleGameResumed(const GameModel& argGameModel, std::unique_ptr<BoardViewModel> argSavedLayout,
                           bool argForceRebuild);
    void LetGoOfTiles();  // and of the layout, which is theirs
    void OnScreenSizeChanged();

    void MoveTileToBoard(const Player& argPlayer, const Move& argMove);
    void AnimatePreAdjustBoneyardDraw(const TilePlacementResult& argResult);  // room for what the human has drawn

    // The whole board takes the size of the calculator's zoom level, and the layout the room that this makes.
    void PerformZoomOut(Action argOnComplete, bool argImmediately);
    void AdjustArmImmediately(const TilePlacementResult& argResult);  // the tiles of an arm that was laid again

    BoardViewModel* GetBoardViewModel() const { return boardViewModel.get(); }  // null between rounds
    void ResetBoardViewModel() { boardViewModel.reset(); }

    Node& BoardParent() const { return *boardParent; }  // as large as the board's tiles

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

    void TakeTiles(const GameModel& argGameModel);
    void RebuildBoardViewFromMovesStack(const GameModel& argGameModel);
    void RepositionAllTiles();
    void RepositionTile(const TileViewModel& argTile);
    void PutOnBoard(TileView& argTileView) const;  // where it is
    Vec3 GetTileCenterWorldPositionOnBoard(const TileModel& argTile, const Rect& argBounds) const;

    void UpdateZoomLevel(const TilePlacementResult& argResult);  // the board gets as wide as the layout took it
    void UpdateBoardTileScale();
    void AnimateBoardScale(float argFrom, Action argOnComplete);

    Playfield& playfield;
    Ref<Node> boardParent;
    TileViews boardTileViews;  // each lies in front of the one before
    std::unique_ptr<BoardViewModel> boardViewModel;
    std::shared_ptr<AnimationGroup> boardAnimation;
};

}  // namespace Tessaron
