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

// The layout of the board in one round. It finds a place for every played tile. If there is no room, it pans or zooms
// the board, bends an arm, or lays tiles again. A move must be applied to the game model first, then to the layout.
class BoardViewModel {
public:
    // argGameModel must outlive the layout.
    BoardViewModel(const GameModel& argGameModel, TileUnits argBoardSize);

    // If the human player is next, also makes room for all of that player's possible moves.
    TilePlacementResult AddTile(const Move& argMove);

    // Rebuilds a layout from the moves of a round. Create a new layout, call this function for each move, oldest first,
    // then call PreAdjustForHumanPlayer. Tiles that were played later are ignored.
    TilePlacementResult ReplayMove(const Move& argMove);

    // Makes room for all possible moves of the human player, so that tile indicators never require the board to move.
    TilePlacementResult PreAdjustForHumanPlayer();

    // Returns the place that the tile of a possible move would get, or nullopt for a tile of another game.
    std::optional<TilePosition> GetTileIndicatorPosition(const Move& argMove) const;

    const TileViewModel* GetTileViewModel(const TileModel* argModel) const;  // null for a tile of another game
    bool IsOnBoard(const TileModel* argModel) const;                         // true if it has a place
    bool IsEmpty() const { return SpacialGrid().IsEmpty(); }
    const BoardViewModelGrid& SpacialGrid() const { return board.SpacialGrid(); }

    // Width and height are rounded down to even numbers and are at least 4. If a saved layout was made for another
    // board size, it should be rebuilt.
    void SetCapacity(TileUnits argBoardSize) { board.SpacialGrid().SetCapacity(argBoardSize); }
    TileUnits GetCapacity() const { return {SpacialGrid().CapacityWidth(), SpacialGrid().CapacityHeight()}; }
    bool IsMadeForBoardSize(TileUnits argBoardSize) const;

    void SaveData(Json& argData) const;
    // Logs an error and returns null if the data is damaged or belongs to another game. Also returns null, without an
    // error, if a tile is outside the board.
    static std::unique_ptr<BoardViewModel> LoadBoardViewModelData(const Json& argData, const GameModel& argGameModel);

private:
    TilePlacementResult LayTile(const Move& argMove);
    TilePlacementResult PartialArmAdjustIfAppropriate(TileViewModel& argTile, TilePlacementResult argResult);
    TilePlacementResult LayTilesAgain(TileViewModel& argTile, const TileViewModel& argPredecessor);

    bool LoadTiles(const Json& argTiles);

    // These add their changes to argResult.
    void PerformTileIndicatorPreAdjust(TilePlacementResult& argResult);
    bool DoTileIndicatorPrePartialArmAdjust(TilePlacementResult& argResult, const std::vector<UpcomingMove>& argMoves);
    bool DoTileIndicatorPreArmAdjust(TilePlacementResult& argResult, const std::vector<UpcomingMove>& argMoves,
                                     UpcomingMovesPlacementResult argUpcoming);
    bool DoTileIndicatorPreFullReLayout(TilePlacementResult& argResult, const std::vector<UpcomingMove>& argMoves);

    const GameModel* gameModel;
    LaidBoard board;
};

}  // namespace Tessaron
