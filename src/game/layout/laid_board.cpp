#include "game/layout/laid_board.h"

#include "game/model/attachment_utils.h"
#include "game/model/game_model.h"

#include <algorithm>
#include <cstdlib>

namespace Tessaron {

namespace {

struct AxisRoom {
    int zoom, pan;
};

// Returns the zoom and the total pan for one axis. With argPan, the largest possible pan, argLacking cells are still
// missing on one side. The window grows equally on both sides, so the board also moves by half of the new cells.
AxisRoom ZoomForMissingCells(int argLacking, int argPan) {
    const int lacking = std::abs(argLacking);
    return {lacking + lacking % 2, argPan + (argLacking > 0 ? -(lacking / 2) : lacking / 2)};
}

ZoomAndPan Combine(AxisRoom argX, AxisRoom argY) {
    return {{argX.zoom, argY.zoom}, {argX.pan, argY.pan}};
}

// The largest distances by which several places extend beyond a range, on both sides of each axis.
struct Reach {
    TileUnits below, above;

    void Add(TileUnits argExtent) {
        below = {std::min(below.x, argExtent.x), std::min(below.y, argExtent.y)};
        above = {std::max(above.x, argExtent.x), std::max(above.y, argExtent.y)};
    }
};

}  // namespace

LaidBoard::LaidBoard(const GameModel& argGameModel, TileUnits argBoardSize) : line(argGameModel.GetBoard()) {
    tiles.reserve(argGameModel.GetAllTiles().size());
    for (TileModel* tile : argGameModel.GetAllTiles()) tiles.emplace_back(*tile);
    spacialGrid.SetCapacity(argBoardSize);
}

const TileViewModel* LaidBoard::GetTileViewModel(const TileModel* argModel) const {
    for (const TileViewModel& tile : tiles) {
        if (tile.model == argModel) return &tile;
    }
    return nullptr;
}

TileViewModel* LaidBoard::GetTileViewModel(const TileModel* argModel) {
    return const_cast<TileViewModel*>(std::as_const(*this).GetTileViewModel(argModel));
}

LaidBoard::Tiles LaidBoard::GetTileViewModels(const std::vector<TileModel*>& argModels) {
    Tiles found;
    found.reserve(argModels.size());
    for (const TileModel* model : argModels) found.push_back(GetTileViewModel(model));
    return found;
}

TilePosition LaidBoard::GetInitialTilePosition(const TileModel& argTile) {
    return TilePosition::BasedOnCenterPoint({}, argTile.IsDouble() ? TileRotation::Vertical : TileRotation::Horizontal);
}

void LaidBoard::AddInitialTile(TileViewModel& argTile) {
    AddTileInPosition(argTile, GetInitialTilePosition(*argTile.model));
}

std::optional<ZoomAndPan> LaidBoard::AddSubsequentTile(TileViewModel& argTile, const TileViewModel& argPredecessor) {
    const placement::List placements = GetAllPossiblePlacements(argTile, argPredecessor);
    const PotentialTilePlacement* best =
        placement::GetBestPlacement(spacialGrid, placements, PlacementLimits::AllowZoomAndPan);
    if (!best) return std::nullopt;
    return AddTileWithZoomOrPan(argTile, best->tilePosition);
}

void LaidBoard::AddTileInPosition(TileViewModel& argTile, const TilePosition& argPosition) {
    argTile.position = argPosition;
    spacialGrid.AddTile(argTile);
}

ZoomAndPan LaidBoard::AddTileWithZoomOrPan(TileViewModel& argTile, const TilePosition& argPosition) {
    const ZoomAndPan room = GetZoomAndPanForPlacementWithMinimalZoom(argPosition);
    MakeRoom(room);
    AddTileInPosition(argTile, argPosition.MovedBy(room.panAmount));
    return room;
}

void LaidBoard::RemoveTile(TileViewModel& argTile) {
    spacialGrid.RemoveTile(argTile);
    argTile.position = TilePosition::nullTilePosition;
}

void LaidBoard::RemoveAllTiles() {
    for (TileViewModel& tile : tiles) RemoveTile(tile);
}

placement::List LaidBoard::GetAllPossiblePlacements(const TileViewModel& argTile,
                                                    const TileViewModel& argPredecessor) const {
    const AttachmentPoint* point = AttachmentUtils::GetAttachedPoint(argTile.model, argPredecessor.model);
    if (!point) return {};
    return placement::GetAllPossiblePlacements(spacialGrid, argTile, *point, argPredecessor, *point->Attached());
}

void LaidBoard::Pan(TileUnits argTranslation) {
    for (TileViewModel& tile : tiles) {
        if (spacialGrid.Contains(tile)) tile.Move(argTranslation);
    }
    spacialGrid.Pan(argTranslation);
}

void LaidBoard::MakeRoom(const ZoomAndPan& argRoom) {
    if (argRoom.RequiredZoom()) GrowCapacity(argRoom.zoomSize);
    if (argRoom.RequiredPan()) Pan(argRoom.panAmount);
}

ZoomAndPan LaidBoard::GetZoomAndPanForPlacementWithMinimalZoom(const TilePosition& argPosition) const {
    const TileUnits beyond = spacialGrid.GetAdditionalCapacityRequiredForPlacement(argPosition);
    const TileUnits pan = spacialGrid.GetMaxPossiblePan(-beyond);
    if (std::abs(pan.x) >= std::abs(beyond.x) && std::abs(pan.y) >= std::abs(beyond.y)) return {{}, -beyond};
    return Combine(ZoomForMissingCells(beyond.x + pan.x, pan.x), ZoomForMissingCells(beyond.y + pan.y, pan.y));
}

ZoomAndPan LaidBoard::GetZoomAndPanForAllPlacementsWithMinimalZoom(
    const std::vector<TilePosition>& argPositions) const {
    Reach bounds, used;
    for (const TilePosition& position : argPositions) {
        bounds.Add(spacialGrid.GetAdditionalCapacityRequiredForPlacement(position));
        used.Add(spacialGrid.GetExtentBeyondUsedSpaceForPlacement(position));
    }
    // If cells are missing on both sides of an axis, the smaller number of them can only be gained by a zoom.
    const TileUnits zoom = {std::min(bounds.above.x, -bounds.below.x), std::min(bounds.above.y, -bounds.below.y)};
    const TileUnits beyond = bounds.below + bounds.above;
    const TileUnits room =
        spacialGrid.GetMaxPossiblePanAccountForFuturePlacements(-beyond, zoom, used.below, used.above);

    const auto solve = [](int argZoom, int argBeyond, int argRoom) {
        const int size = std::min(std::abs(argBeyond), std::abs(argRoom));
        const int pan = argRoom < 0 ? -size : size;
        const AxisRoom rest = ZoomForMissingCells(argBeyond + pan, pan);
        return AxisRoom{2 * argZoom + rest.zoom, rest.pan};  // the window grows on both sides
    };
    return Combine(solve(zoom.x, beyond.x, room.x), solve(zoom.y, beyond.y, room.y));
}

}  // namespace Tessaron
