#pragma once

#include "game/layout/line_of_play.h"
#include "game/layout/potential_tile_placement.h"
#include "game/layout/tile_placement_result.h"

#include <optional>
#include <vector>

namespace Tessaron {

class GameModel;

// The tiles on the board. Finds places for new tiles next to their neighbours, and makes room for them.
class LaidBoard {
public:
    static constexpr TileUnits MiniZoom = {2, 2};  // growth of the board after a failed attempt to lay its tiles

    using Tiles = std::vector<TileViewModel*>;

    LaidBoard(const GameModel& argGameModel, TileUnits argBoardSize);
    LaidBoard(const LaidBoard&) = delete;
    LaidBoard& operator=(const LaidBoard&) = delete;

    TileViewModel* GetTileViewModel(const TileModel* argModel);  // null for a tile of another game
    const TileViewModel* GetTileViewModel(const TileModel* argModel) const;
    Tiles GetTileViewModels(const std::vector<TileModel*>& argModels);
    const BoardViewModelGrid& SpacialGrid() const { return spacialGrid; }
    BoardViewModelGrid& SpacialGrid() { return spacialGrid; }

    static TilePosition GetInitialTilePosition(const TileModel& argTile);
    void AddInitialTile(TileViewModel& argTile);
    // Lays a tile next to argPredecessor and makes room if necessary. Returns nullopt and changes nothing if the tile
    // would collide with others in every possible place.
    std::optional<ZoomAndPan> AddSubsequentTile(TileViewModel& argTile, const TileViewModel& argPredecessor);
    void AddTileInPosition(TileViewModel& argTile, const TilePosition& argPosition);
    ZoomAndPan AddTileWithZoomOrPan(TileViewModel& argTile, const TilePosition& argPosition);
    void RemoveTile(TileViewModel& argTile);
    void RemoveAllTiles();

    // Returns an empty list if the two tiles are not attached.
    placement::List GetAllPossiblePlacements(const TileViewModel& argTile, const TileViewModel& argPredecessor) const;

    void GrowCapacity(TileUnits argAmount) {
        spacialGrid.SetCapacity(TileUnits{spacialGrid.CapacityWidth(), spacialGrid.CapacityHeight()} + argAmount);
    }
    void Pan(TileUnits argTranslation);
    void MakeRoom(const ZoomAndPan& argRoom);
    ZoomAndPan GetZoomAndPanForPlacementWithMinimalZoom(const TilePosition& argPosition) const;
    ZoomAndPan GetZoomAndPanForAllPlacementsWithMinimalZoom(const std::vector<TilePosition>& argPositions) const;

    LineOfPlay line;

private:
    std::vector<TileViewModel> tiles;  // one for every tile of the game
    BoardViewModelGrid spacialGrid;
};

}  // namespace Tessaron
