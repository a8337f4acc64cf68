#include "game/layout/board_view_model_grid.h"

#include "game/layout/layout_logger.h"
#include "game/model/attachment_utils.h"

#include <algorithm>

namespace Tessaron {

namespace {

// An indicator is not attached to any tile yet. It counts as attached to the tile that it would join.
bool IsAttached(const TileViewModel& argTile, const TileViewModel& argOther) {
    if (argTile.IsTileIndicator()) return argTile.PredecessorTile()->model == argOther.model;
    return AttachmentUtils::IsAttached(argOther.model, argTile.model);
}

TileUnits GetExtentBeyondSpecifiedRangeForPlacement(const CellRange& argRange, const TilePosition& argPosition) {
    const CellRange cells = CellRange::Of(argPosition.bounds);
    const auto beyond = [](int argMin, int argMax, int argRangeMin, int argRangeMax) {
        return argMax > argRangeMax ? argMax - argRangeMax : std::min(argMin - argRangeMin, 0);
    };
    return {beyond(cells.xMin, cells.xMax, argRange.xMin, argRange.xMax),
            beyond(cells.yMin, cells.yMax, argRange.yMin, argRange.yMax)};
}

}  // namespace

CellRange CellRange::Of(const Rect& argBounds) {
    return {static_cast<int>(argBounds.x), static_cast<int>(argBounds.y), static_cast<int>(argBounds.XMax()),
            static_cast<int>(argBounds.YMax())};
}

CellRange CellRange::MovedBy(TileUnits argTranslation) const {
    return {xMin + argTranslation.x, yMin + argTranslation.y, xMax + argTranslation.x, yMax + argTranslation.y};
}

BoardViewModelGrid::BoardViewModelGrid() : grid(static_cast<std::size_t>(kSlots * kSlots)) {}

TileUnits BoardViewModelGrid::ValidateCapacity(TileUnits argCapacity) {
    const auto validate = [](int argSize) { return std::max(argSize - argSize % 2, MinValidCapacity); };
    return {validate(argCapacity.x), validate(argCapacity.y)};
}

void BoardViewModelGrid::SetCapacity(TileUnits argCapacity) {
    capacity = ValidateCapacity(argCapacity);
    window = {-capacity.x / 2, -capacity.y / 2, capacity.x / 2, capacity.y / 2};
}

int BoardViewModelGrid::ConvertToGridSpace(int argX, int argY) const {
    const int column = argX - pan.x + CenterOffset, row = argY - pan.y + CenterOffset;
    return column >= 0 && column < kSlots && row >= 0 && row < kSlots ? column * kSlots + row : -1;
}

const TileViewModel* BoardViewModelGrid::TileAt(int argX, int argY) const {
    const int slot = IsInBounds(argX, argY) ? ConvertToGridSpace(argX, argY) : -1;
    return slot < 0 ? nullptr : grid[slot];
}

void BoardViewModelGrid::AddTile(const TileViewModel& argTile) {
    const CellRange cells = CellRange::Of(argTile.position.bounds);
    for (int x = cells.xMin; x < cells.xMax; ++x) {
        for (int y = cells.yMin; y < cells.yMax; ++y) {
            const int slot = IsInBounds(x, y) ? ConvertToGridSpace(x, y) : -1;
            if (slot < 0) {
                LayoutLogger::LogError("BoardViewModelGrid.AddTile adding a tile that extends being the grid bounds");
                continue;
            }
            grid[slot] = &argTile;
            MarkInUse({x, y, x + 1, y + 1});
        }
    }
    if (!Contains(argTile)) tiles.push_back(&argTile);
}

void BoardViewModelGrid::RemoveTile(const TileViewModel& argTile) {
    if (std::erase(tiles, &argTile) == 0) return;

    // Cells outside the window are cleared too. The window may have shrunk, and they would be covered when it grows
    // again.
    const CellRange cells = CellRange::Of(argTile.position.bounds);
    for (int x = cells.xMin; x < cells.xMax; ++x) {
        for (int y = cells.yMin; y < cells.yMax; ++y) {
            const int slot = ConvertToGridSpace(x, y);
            if (slot >= 0 && grid[slot] == &argTile) grid[slot] = nullptr;
        }
    }
    if (cells.xMin == inUse.xMin || cells.yMin == inUse.yMin || cells.xMax == inUse.xMax || cells.yMax == inUse.yMax) {
        RecalculateInUseExtents();
    }
}

void BoardViewModelGrid::RecalculateInUseExtents() {
    inUse = {};
    for (const TileViewModel* tile : tiles) MarkInUse(CellRange::Of(tile->position.bounds));
}

void BoardViewModelGrid::MarkInUse(const CellRange& argCells) {
    if (inUse.Width() == 0) {
        inUse = argCells;
        return;
    }
    inUse = {std::min(inUse.xMin, argCells.xMin), std::min(inUse.yMin, argCells.yMin),
             std::max(inUse.xMax, argCells.xMax), std::max(inUse.yMax, argCells.yMax)};
}

void BoardViewModelGrid::Pan(TileUnits argTranslation) {
    pan += argTranslation;
    if (!IsEmpty()) inUse = inUse.MovedBy(argTranslation);
}

bool BoardViewModelGrid::Contains(const TileViewModel& argTile) const {
    return std::find(tiles.begin(), tiles.end(), &argTile) != tiles.end();
}

bool BoardViewModelGrid::IsInBounds(const Rect& argBounds) const {
    const CellRange cells = CellRange::Of(argBounds);
    return IsInBounds(cells.xMin, cells.yMin) && IsInBounds(cells.xMax - 1, cells.yMax - 1);
}

bool BoardViewModelGrid::CausesOverlapCollision(const Rect& argBounds) const {
    return CountFilledCells(CellRange::Of(argBounds)) > 0;
}

int BoardViewModelGrid::CountTouchCollisionPoints(const TileViewModel& argTile, const Rect& argBounds,
                                                  TouchCollisionType argType) const {
    const CellRange cells = CellRange::Of(argBounds);
    int count = 0;
    const auto look = [&](int argX, int argY) {
        const TileViewModel* other = TileAt(argX, argY);
        if (other && IsAttached(argTile, *other) == (argType == TouchCollisionType::SoftTouchCollision)) ++count;
    };
    for (int x = cells.xMin; x < cells.xMax; ++x) {
        look(x, cells.yMin - 1);
        look(x, cells.yMax);
    }
    for (int y = cells.yMin; y < cells.yMax; ++y) {
        look(cells.xMin - 1, y);
        look(cells.xMax, y);
    }
    return count;
}

CellRange BoardViewModelGrid::RestrictToBounds(const CellRange& argCells) const {
    return {std::max(argCells.xMin, window.xMin), std::max(argCells.yMin, window.yMin),
            std::min(argCells.xMax, window.xMax), std::min(argCells.yMax, window.yMax)};
}

CellRange BoardViewModelGrid::RestrictToRelevantSpace(const CellRange& argCells) const {
    const CellRange slots = CellRange{-CenterOffset, -CenterOffset, CenterOffset, CenterOffset}.MovedBy(pan);
    CellRange cells = argCells;
    for (const CellRange& space : {window, slots, inUse}) {
        cells = {std::clamp(cells.xMin, space.xMin, space.xMax), std::clamp(cells.yMin, space.yMin, space.yMax),
                 std::clamp(cells.xMax, space.xMin, space.xMax), std::clamp(cells.yMax, space.yMin, space.yMax)};
    }
    return cells;
}

int BoardViewModelGrid::CountFilledCellsInSegment(int argX, int argYMin, int argYMax) const {
    const int column = ConvertToGridSpace(argX, pan.y - CenterOffset) - (pan.y - CenterOffset);
    int count = 0;
    for (int y = argYMin; y < argYMax; ++y) count += grid[column + y] != nullptr;
    return count;
}

int BoardViewModelGrid::CountFilledCells(const CellRange& argCells) const {
    if (IsEmpty()) return 0;
    const CellRange cells = RestrictToRelevantSpace(argCells);
    int count = 0;
    for (int x = cells.xMin; x < cells.xMax; ++x) count += CountFilledCellsInSegment(x, cells.yMin, cells.yMax);
    return count;
}

int BoardViewModelGrid::CountFilledCellsDelta(const CellRange& argCells, const CellRange& argPrevious) const {
    if (IsEmpty()) return 0;
    const CellRange cells = RestrictToRelevantSpace(argCells), previous = RestrictToRelevantSpace(argPrevious);
    int count = 0;
    for (int x = cells.xMin; x < cells.xMax; ++x) {
        if (x >= previous.xMin && x < previous.xMax) {
            count += CountFilledCellsInSegment(x, cells.yMin, previous.yMin);
            count += CountFilledCellsInSegment(x, previous.yMax, cells.yMax);
        } else {
            count += CountFilledCellsInSegment(x, cells.yMin, cells.yMax);
        }
    }
    return count;
}

TileUnits BoardViewModelGrid::GetAdditionalCapacityRequiredForPlacement(const TilePosition& argPosition) const {
    return GetExtentBeyondSpecifiedRangeForPlacement(window, argPosition);
}

TileUnits BoardViewModelGrid::GetExtentBeyondUsedSpaceForPlacement(const TilePosition& argPosition) const {
    return GetExtentBeyondSpecifiedRangeForPlacement(inUse, argPosition);
}

TileUnits BoardViewModelGrid::GetMaxPossiblePan(TileUnits argDirection) const {
    const auto room = [](int argDirection, int argBelow, int argAbove) {
        return argDirection > 0 ? std::max(argAbove, 0) : argDirection < 0 ? std::min(argBelow, 0) : 0;
    };
    return {room(argDirection.x, window.xMin - inUse.xMin, window.xMax - inUse.xMax),
            room(argDirection.y, window.yMin - inUse.yMin, window.yMax - inUse.yMax)};
}

TileUnits BoardViewModelGrid::GetMaxPossiblePanAccountForFuturePlacements(TileUnits argDirection, TileUnits argZoom,
                                                                          TileUnits argReachBelow,
                                                                          TileUnits argReachAbove) const {
    const auto room = [](int argDirection, int argBelow, int argAbove) {
        return argDirection > 0 ? argAbove : argDirection < 0 ? argBelow : 0;
    };
    return {room(argDirection.x, window.xMin - inUse.xMin - argZoom.x - argReachBelow.x,
                 window.xMax - inUse.xMax + argZoom.x - argReachAbove.x),
            room(argDirection.y, window.yMin - inUse.yMin - argZoom.y - argReachBelow.y,
                 window.yMax - inUse.yMax + argZoom.y - argReachAbove.y)};
}

std::string BoardViewModelGrid::LogContents() const {
    std::string picture;
    if (IsEmpty()) return picture;
    for (int y = MaxYInUse() + 1; y >= MinYInUse() - 1; --y) {
        for (int x = MinXInUse() - 1; x <= MaxXInUse() + 1; ++x) picture += TileAt(x, y) ? "X " : "- ";
        picture += '\n';
    }
    return picture;
}

}  // namespace Tessaron
