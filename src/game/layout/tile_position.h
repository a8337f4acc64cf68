#pragma once

#include "platform/base/vectors.h"

namespace Tessaron {

// The board is a grid. Its unit is half the width of a tile, so a tile covers 2 by 4 cells. The origin is the centre of
// the board, x points right, and y points up.
namespace SharedConsts {

inline constexpr int TileWidthInTileUnits = 2;
inline constexpr int TileLengthInTileUnits = 4;
inline constexpr int maxConceivableNeededSizeOneSide = 105;
inline constexpr int maxConceivableNeededSize = 2 * maxConceivableNeededSizeOneSide;

}  // namespace SharedConsts

// A position, distance or size on the grid.
struct TileUnits {
    int x = 0, y = 0;

    constexpr TileUnits operator+(TileUnits argOther) const { return {x + argOther.x, y + argOther.y}; }
    constexpr TileUnits operator-(TileUnits argOther) const { return {x - argOther.x, y - argOther.y}; }
    constexpr TileUnits operator-() const { return {-x, -y}; }
    constexpr TileUnits& operator+=(TileUnits argOther) { return *this = *this + argOther; }
    constexpr TileUnits& operator-=(TileUnits argOther) { return *this = *this - argOther; }
    constexpr bool operator==(const TileUnits&) const = default;
};

// In degrees, counter-clockwise. At 0 a tile is upright, with its smaller value on top. Saved games contain these
// numbers.
enum class TileRotation { Vertical = 0, Horizontal = 90, ReverseVertical = 180, ReverseHorizontal = 270 };

enum class Direction { Up, Down, Left, Right };

// The arms of the line of play, from the centre of the board to its ends.
enum class Arm { Left, Right, Top, Bottom };

namespace TileRotationExtensions {

constexpr bool IsVertical(TileRotation argRotation) {
    return argRotation == TileRotation::Vertical || argRotation == TileRotation::ReverseVertical;
}
constexpr bool IsHorizontal(TileRotation argRotation) {
    return !IsVertical(argRotation);
}

}  // namespace TileRotationExtensions

// The place of a tile: the cells that it covers, always whole numbers, and its rotation.
struct TilePosition {
    Rect bounds;
    TileRotation rotation = TileRotation::Vertical;

    static const TilePosition nullTilePosition;  // for tiles without a place

    static constexpr TilePosition BasedOnBottomLeft(TileUnits argCorner, TileRotation argRotation) {
        const float width = SharedConsts::TileWidthInTileUnits, length = SharedConsts::TileLengthInTileUnits;
        const bool vertical = TileRotationExtensions::IsVertical(argRotation);
        return {{static_cast<float>(argCorner.x), static_cast<float>(argCorner.y), vertical ? width : length,
                 vertical ? length : width},
                argRotation};
    }
    static constexpr TilePosition BasedOnCenterPoint(TileUnits argCenter, TileRotation argRotation) {
        return BasedOnBottomLeft(
            argCenter - (TileRotationExtensions::IsVertical(argRotation) ? TileUnits{1, 2} : TileUnits{2, 1}),
            argRotation);
    }

    constexpr TilePosition MovedBy(TileUnits argTranslation) const {
        return {{bounds.x + static_cast<float>(argTranslation.x), bounds.y + static_cast<float>(argTranslation.y),
                 bounds.width, bounds.height},
                rotation};
    }
    constexpr bool operator==(const TilePosition&) const = default;
};

inline constexpr TilePosition TilePosition::nullTilePosition{};

}  // namespace Tessaron
