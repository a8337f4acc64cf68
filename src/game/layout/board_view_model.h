#pragma once

#include "game/layout/laid_board.h"
#include "game/layout/tile_placement_result.h"
#include "game/model/move.h"

#include <memory>
#include <optional>
#include <vector>

namespace Tessaron {

struct UpcomingMove;
struct UpcomingMovesPlacementResult;

// The layout of one round's board: it finds every played tile a place, and makes room where there is none by moving or
// zooming the board, bending an arm, or laying tiles again. The game model applies a move first, then the layout.
class BoardViewModel {
public:
    // The game must outlive the layout.
    BoardViewModel(const GameModel& argGameModel, TileUnits argBoardSize);

    // When the human is next, the board makes room for the replies as well.
    TilePlacementResult AddTile(const Move& argMove);

    // Rebuilds a board from the moves of the round, oldest first, on a new layout: each tile is laid as if the later
    // ones were not there yet, whoever is next. PreAdjustForHumanPlayer closes the rebuilding.
    TilePlacementResult ReplayMove(const Move& argMove);

    // Makes room for every reply of the human, so that indicators need not move the board.
    TilePlacementResult PreAdjustForHumanPlayer();

    // Where the tile of a possible move would lie. None for a tile of another game.
    std::optional<TilePosition> GetTileIndicatorPosition(const Move& argMove) const;

    const TileViewModel* GetTileViewModel(const TileModel* argModel) const;  // null for a tile of another game
    bool IsOnBoard(const TileModel* argModel) const;                         // whether it has a place
    bool IsEmpty() const { return SpacialGrid().IsEmpty(); }
    const BoardViewModelGrid& SpacialGrid() const { return board.SpacialGrid(); }

    // Always even and at least 4 by 4. A layout saved for a board of another size is better rebuilt.
    void SetCapacity(TileUnits argBoardSize) { board.SpacialGrid().SetCapacity(argBoardSize); }
    TileUnits GetCapacity() const { return {SpacialGrid().CapacityWidth(), SpacialGrid().CapacityHeight()}; }
    bool IsMadeForBoardSize(TileUnits argBoardSize) const;

    void SaveData(Json& argData) const;
    // Null, with a line in the log, for a layout that is damaged or belongs to another game; also null for one that was
    // saved while it made room for a tile.
    static std::unique_ptr<BoardViewModel> LoadBoardViewModelData(const Json& argData, const GameModel& argGameModel);

private:
    TilePlacementResult LayTile(const Move& argMove);
    TilePlacementResult PartialArmAdjustIfAppropriate(TileViewModel& argTile, TilePlacementResult argResult);
    TilePlacementResult LayTilesAgain(TileViewModel& argTile, const TileViewModel& argPredecessor);

    bool LoadTiles(const Json& argTiles);

    // Each says in the result what it did.
    void PerformTileIndicatorPreAdjust(TilePlacementResult& argResult);
    bool DoTileIndicatorPrePartialArmAdjust(TilePlacementResult& argResult, const std::vector<UpcomingMove>& argMoves);
    bool DoTileIndicatorPreArmAdjust(TilePlacementResult& argResult, const std::vector<UpcomingMove>& argMoves,
                                     UpcomingMovesPlacementResult argUpcoming);
    bool DoTileIndicatorPreFullReLayout(TilePlacementResult& argResult, const std::vector<UpcomingMove>& argMoves);

    const GameModel* gameModel;
    LaidBoard board;
};

}  // namespace Tessaron
