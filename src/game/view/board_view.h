#pragma once

#include "game/animations/animation_group.h"
#include "game/layout/board_view_model.h"
#include "game/model/game_model.h"
#include "game/view/hand_view.h"

#include <memory>

namespace Tessaron {

class Playfield;

// The line of play on the table. The layout says where a tile goes and what has to make room for it; this shows it, and
// tells the game's controller once the tile has come to rest, exactly once for every move.
class BoardView : public Tracked {
public:
    BoardView(Playfield& argPlayfield, Node& argNode);

    void HandleNewRoundStarted(const GameModel& argGameModel);
    // Without a layout, or when forced, it is made anew from the moves.
    void HandleGameResumed(const GameModel& argGameModel, std::unique_ptr<BoardViewModel> argSavedLayout,
                           bool argForceRebuild);
    void OnScreenSizeChanged();

    void MoveTileToBoard(const Player& argPlayer, const Move& argMove);
    void AnimatePreAdjustBoneyardDraw(const TilePlacementResult& argResult);  // room for what the human has drawn

    BoardViewModel* GetBoardViewModel() const { return boardViewModel.get(); }  // null between rounds
    void ResetBoardViewModel() { boardViewModel.reset(); }

    Node& BoardParent() const { return *boardParent; }  // scaled to the size of the board's tiles
    const TileViews& BoardTileViews() const { return boardTileViews; }

private:
    bool ValidateMove(const Move& argMove) const;
    void AnimateTileOntoBoard(const TileViewModel& argTile, const Player& argPlayer, const Move& argMove,
                              const TilePlacementResult& argResult);
    void AnimatePlayfield(TileView& argTileView, const Move& argMove, const TilePlacementResult& argResult);
    void PlayBoardAnimation(const TilePlacementResult& argResult, Action argOnComplete);
    std::shared_ptr<AnimationGroup> SetupBoardAnimation(const TilePlacementResult& argResult);
    void AnnounceTileAtRest(const Move& argMove);

    void RebuildBoardViewFromMovesStack(const GameModel& argGameModel);
    void RepositionAllTiles();
    void RepositionTile(const TileViewModel& argTile);
    Vec3 GetTileCenterWorldPositionOnBoard(const TileViewModel& argTile, const Rect& argBounds) const;

    void UpdateZoomLevel(TileUnits argExtraCapacity);
    void UpdateBoardTileScale(float argScale);
    void TakeUpTiles(const GameModel& argGameModel);

    Playfield& playfield;
    Ref<Node> boardParent;
    TileViews boardTileViews;  // as they came; each lies in front of the one before
    std::unique_ptr<BoardViewModel> boardViewModel;
};

}  // namespace Tessaron
