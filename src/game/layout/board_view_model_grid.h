#pragma once

#include "game/layout/tile_view_model.h"

#include <string>
#include <vector>

namespace Tessaron {

// The cells from the minima to just before the maxima.
struct CellRange {
    int xMin = 0, yMin = 0, xMax = 0, yMax = 0;

    static CellRange Of(const Rect& argBounds);

    int Width() const { return xMax - xMin; }
    int Height() const { return yMax - yMin; }
    bool Contains(int argX, int argY) const { return argX >= xMin && argX < xMax && argY >= yMin && argY < yMax; }
    CellRange MovedBy(TileUnits argTranslation) const;
};

// Which tile covers which cell. Only a window around the centre is usable; cells outside it count as empty. Moving the
// whole board moves the mapping from cells to slots and copies nothing.
class BoardViewModelGrid {
public:
    enum class TouchCollisionType {
        StandardTouchCollision,  // with tiles that are not joined to the tile
        SoftTouchCollision       // with its own neighbours in the line of play
    };

    static constexpr int MinValidCapacity = 4;
    static constexpr int CenterOffset = SharedConsts::maxConceivableNeededSizeOneSide;

    BoardViewModelGrid();

    static TileUnits ValidateCapacity(TileUnits argCapacity);  // even, and at least 4 by 4
    void SetCapacity(TileUnits argCapacity);                   // tiles stay where they are, even outside
    int CapacityWidth() const { return capacity.x; }
    int CapacityHeight() const { return capacity.y; }
    int PanX() const { return pan.x; }
    int PanY() const { return pan.y; }
    void SetTotalPanAmount(TileUnits argPan) { pan = argPan; }

    // Covers the cells of the tile's position, whatever lies there.
    void AddTile(const TileViewModel& argTile);
    void RemoveTile(const TileViewModel& argTile);
    void Pan(TileUnits argTranslation);  // the caller moves the tiles' own positions

    bool IsEmpty() const { return tiles.empty(); }
    bool Contains(const TileViewModel& argTile) const;
    const TileViewModel* TileAt(int argX, int argY) const;  // null for an empty cell and outside the window
    bool IsInBounds(int argX, int argY) const { return window.Contains(argX, argY); }
    bool IsInBounds(const Rect& argBounds) const;

    // The outermost filled cells.
    int MinXInUse() const { return inUse.xMin; }
    int MinYInUse() const { return inUse.yMin; }
    int MaxXInUse() const { return inUse.xMax - 1; }
    int MaxYInUse() const { return inUse.yMax - 1; }

    bool CausesOverlapCollision(const Rect& argBounds) const;
    // The cells around the rectangle, corners excepted, that hold another tile.
    int CountTouchCollisionPoints(const TileViewModel& argTile, const Rect& argBounds,
                                  TouchCollisionType argType) const;
    bool CausesTouchCollision(const TileViewModel& argTile, const Rect& argBounds) const {
        return CountTouchCollisionPoints(argTile, argBounds, TouchCollisionType::StandardTouchCollision) > 0;
    }

    // Beyond the window on an axis, the width or height comes out negative.
    CellRange RestrictToBounds(const CellRange& argCells) const;
    int CountFilledCells(const CellRange& argCells) const;
    // Leaves out the cells of an earlier rectangle, which lies inside this one.
    int CountFilledCellsDelta(const CellRange& argCells, const CellRange& argPrevious) const;

    // How far a place reaches beyond the window, or beyond the cells in use: positive above, negative below.
    TileUnits GetAdditionalCapacityRequiredForPlacement(const TilePosition& argPosition) const;
    TileUnits GetExtentBeyondUsedSpaceForPlacement(const TilePosition& argPosition) const;

    // How far the board can move along the signs of the direction before its tiles leave the window.
    TileUnits GetMaxPossiblePan(TileUnits argDirection) const;
    // The same in a window grown by the zoom, keeping the room that places beyond the cells in use will need.
    TileUnits GetMaxPossiblePanAccountForFuturePlacements(TileUnits argDirection, TileUnits argZoom,
                                                          TileUnits argReachBelow, TileUnits argReachAbove) const;

    std::string LogContents() const;  // the cells in use and those around them, "X" for a filled one

private:
    static constexpr int kSlots = SharedConsts::maxConceivableNeededSize;

    int ConvertToGridSpace(int argX, int argY) const;  // negative for a cell too far out to have one
    CellRange RestrictToRelevantSpace(const CellRange& argCells) const;
    int CountFilledCellsInSegment(int argX, int argYMin, int argYMax) const;
    void RecalculateInUseExtents();
    void Widen(const CellRange& argCells);

    std::vector<const TileViewModel*> grid;  // column by column
    TileUnits capacity, pan;
    CellRange window;
    CellRange inUse;
    std::vector<const TileViewModel*> tiles;
};

}  // namespace Tessaron
