#pragma once

#include "game/layout/tile_view_model.h"

#include <string>
#include <vector>

namespace Tessaron {

// A rectangle of cells. The maxima are exclusive.
struct CellRange {
    int xMin = 0, yMin = 0, xMax = 0, yMax = 0;

    static CellRange Of(const Rect& argBounds);

    int Width() const { return xMax - xMin; }
    int Height() const { return yMax - yMin; }
    bool Contains(int argX, int argY) const { return argX >= xMin && argX < xMax && argY >= yMin && argY < yMax; }
    CellRange MovedBy(TileUnits argTranslation) const;
};

// Stores which tile covers which cell. Only cells in a window around the centre are used; cells outside it count as
// empty. Panning the board changes an offset and copies no cells.
class BoardViewModelGrid {
public:
    enum class TouchCollisionType {
        StandardTouchCollision,  // with tiles to which the new one is not attached
        SoftTouchCollision       // with tiles to which it is attached
    };

    static constexpr int MinValidCapacity = 4;
    static constexpr int CenterOffset = SharedConsts::maxConceivableNeededSizeOneSide;

    BoardViewModelGrid();

    static TileUnits ValidateCapacity(TileUnits argCapacity);  // rounds down to even numbers, at least 4
    void SetCapacity(TileUnits argCapacity);                   // does not move tiles, even if they are then outside
    int CapacityWidth() const { return capacity.x; }
    int CapacityHeight() const { return capacity.y; }
    int PanX() const { return pan.x; }
    int PanY() const { return pan.y; }
    void SetTotalPanAmount(TileUnits argPan) { pan = argPan; }

    // Marks the cells of the tile's position as covered by this tile, even if there is another one.
    void AddTile(const TileViewModel& argTile);
    void RemoveTile(const TileViewModel& argTile);
    void Pan(TileUnits argTranslation);  // the caller has to change the positions of the tiles

    bool IsEmpty() const { return tiles.empty(); }
    bool Contains(const TileViewModel& argTile) const;
    const TileViewModel* TileAt(int argX, int argY) const;  // null for empty cells and outside the window
    bool IsInBounds(int argX, int argY) const { return window.Contains(argX, argY); }
    bool IsInBounds(const Rect& argBounds) const;

    // The outermost filled cells.
    int MinXInUse() const { return inUse.xMin; }
    int MinYInUse() const { return inUse.yMin; }
    int MaxXInUse() const { return inUse.xMax - 1; }
    int MaxYInUse() const { return inUse.yMax - 1; }

    bool CausesOverlapCollision(const Rect& argBounds) const;
    // Counts the cells next to argBounds, without the corners, that are covered by other tiles. argType selects these
    // tiles.
    int CountTouchCollisionPoints(const TileViewModel& argTile, const Rect& argBounds,
                                  TouchCollisionType argType) const;
    bool CausesTouchCollision(const TileViewModel& argTile, const Rect& argBounds) const {
        return CountTouchCollisionPoints(argTile, argBounds, TouchCollisionType::StandardTouchCollision) > 0;
    }

    // Clips a range to the window. If it is completely outside, the resulting width or height may be negative.
    CellRange RestrictToBounds(const CellRange& argCells) const;
    int CountFilledCells(const CellRange& argCells) const;
    // Counts only cells that are not in argPrevious, which must lie within argCells.
    int CountFilledCellsDelta(const CellRange& argCells, const CellRange& argPrevious) const;

    // Both return the number of cells by which a place extends beyond the window, or beyond the cells in use: positive
    // beyond the maximum, negative beyond the minimum.
    TileUnits GetAdditionalCapacityRequiredForPlacement(const TilePosition& argPosition) const;
    TileUnits GetExtentBeyondUsedSpaceForPlacement(const TilePosition& argPosition) const;

    // Returns how far the board can be panned before tiles leave the window. Only the signs of argDirection are used.
    TileUnits GetMaxPossiblePan(TileUnits argDirection) const;
    // Does the same for a window that is larger by argZoom on each side, and reserves the room by which future tiles
    // will extend beyond the cells in use. If there is too little room, the result has the opposite sign.
    TileUnits GetMaxPossiblePanAccountForFuturePlacements(TileUnits argDirection, TileUnits argZoom,
                                                          TileUnits argReachBelow, TileUnits argReachAbove) const;

    std::string LogContents() const;  // a picture of the cells in use and their surroundings; "X" is a covered cell

private:
    static constexpr int kSlots = SharedConsts::maxConceivableNeededSize;

    int ConvertToGridSpace(int argX, int argY) const;  // index in `grid`, or -1 if the cell is outside
    CellRange RestrictToRelevantSpace(const CellRange& argCells) const;
    int CountFilledCellsInSegment(int argX, int argYMin, int argYMax) const;
    void RecalculateInUseExtents();
    void MarkInUse(const CellRange& argCells);

    std::vector<const TileViewModel*> grid;  // column by column
    TileUnits capacity, pan;
    CellRange window;
    CellRange inUse;
    std::vector<const TileViewModel*> tiles;
};

}  // namespace Tessaron
