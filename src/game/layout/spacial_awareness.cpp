#include "game/layout/spacial_awareness.h"

#include <algorithm>

namespace Tessaron {

namespace {

constexpr int AreaAwarenessOpenSpaceCastSize = 100;
constexpr int MaxCollisionDistance = 100;
constexpr float OpenSpaceWeight = 0.15f;
constexpr float IncrementalCastWeight = 0.35f;
constexpr float DistanceToCollisionWeight = 0.5f;

// Counts the covered cells in a square that begins at an origin and extends in one direction. When the square grows,
// only its new cells are counted.
class AreaCast {
public:
    AreaCast(const BoardViewModelGrid& argGrid, TileUnits argOrigin, Direction argDirection, int argSize)
        : grid(argGrid),
          origin(argOrigin),
          direction(argDirection),
          cells(CreateCastRect(argSize)),
          filledCells(argGrid.CountFilledCells(cells)) {}

    void GrowTo(int argSize) {
        const CellRange grown = CreateCastRect(argSize);
        filledCells += grid.CountFilledCellsDelta(grown, cells);
        cells = grown;
    }

    int FilledCells() const { return filledCells; }
    // If the square is outside the window on both axes, the product of the two negative numbers is positive. This must
    // stay so, because seeded boards depend on it.
    int Area() const { return std::max(cells.Width() * cells.Height(), 1); }
    float AvailableRatio() const {
        const auto area = static_cast<float>(Area());
        return (area - static_cast<float>(filledCells)) / area;
    }

private:
    CellRange CreateCastRect(int argSize) const {
        const int half = argSize / 2;
        const int back = direction == Direction::Down || direction == Direction::Left ? argSize : 0;
        const bool upright = direction == Direction::Up || direction == Direction::Down;
        const TileUnits corner =
            upright ? TileUnits{origin.x - half, origin.y - back} : TileUnits{origin.x - back, origin.y - half};
        const TileUnits size = upright ? TileUnits{2 * half, argSize} : TileUnits{argSize, 2 * half};
        return grid.RestrictToBounds({corner.x, corner.y, corner.x + size.x, corner.y + size.y});
    }

    const BoardViewModelGrid& grid;
    const TileUnits origin;
    const Direction direction;
    CellRange cells;
    int filledCells;
};

TileUnits GetFrontCastOrigin(const PotentialTilePlacement& argPlacement) {
    const CellRange tile = CellRange::Of(argPlacement.tilePosition.bounds);
    return TileUnits{tile.xMin, tile.yMin} +
           argPlacement.outwardFacingSegment.GetLocalPositionAtRotationRelativeToBottomLeft(
               argPlacement.tilePosition.rotation);
}

TileUnits GetRearCastOrigin(const PotentialTilePlacement& argPlacement) {
    const CellRange tile = CellRange::Of(argPlacement.tilePosition.bounds);
    const CellRange predecessor = CellRange::Of(argPlacement.predecessorPosition.bounds);
    TileUnits origin = GetFrontCastOrigin(argPlacement);
    switch (argPlacement.facingDirection) {
        case Direction::Up:
            origin.y = std::max(tile.yMin, predecessor.yMax) + 1;
            break;
        case Direction::Down:
            origin.y = std::min(tile.yMax, predecessor.yMin) - 1;
            break;
        case Direction::Left:
            origin.x = std::min(tile.xMax, predecessor.xMin) - 1;
            break;
        case Direction::Right:
            origin.x = std::max(tile.xMin, predecessor.xMax) + 1;
            break;
    }
    return origin;
}

int CalculateDistanceToCollision(const BoardViewModelGrid& argGrid, const PotentialTilePlacement& argPlacement) {
    int size = 2;
    AreaCast cast(argGrid, GetFrontCastOrigin(argPlacement), argPlacement.facingDirection, size);
    while (cast.FilledCells() == 0 && size <= MaxCollisionDistance) cast.GrowTo(++size);
    return size;
}

float GetDistanceToCollisionScore(int argDistance) {
    const auto distance = static_cast<float>(argDistance);
    return argDistance < MaxCollisionDistance ? -8.0f / (distance * distance * distance) : 0.0f;
}

}  // namespace

float GetSpacialAwarenessScore(const BoardViewModelGrid& argGrid, const PotentialTilePlacement& argPlacement) {
    AreaCast cast(argGrid, GetRearCastOrigin(argPlacement), argPlacement.facingDirection, 4);
    float ratios = cast.AvailableRatio();
    for (const int size : {10, 20, 30, AreaAwarenessOpenSpaceCastSize}) {
        cast.GrowTo(size);
        ratios += cast.AvailableRatio();
    }
    const float averageRatio = ratios / 5.0f;

    // In percent of the complete square, so cells outside the window do not count as open.
    constexpr float kPercent =
        100.0f / static_cast<float>(AreaAwarenessOpenSpaceCastSize * AreaAwarenessOpenSpaceCastSize);
    const float openSpace = kPercent * static_cast<float>(cast.Area() - cast.FilledCells());

    const float distance = GetDistanceToCollisionScore(CalculateDistanceToCollision(argGrid, argPlacement));
    return OpenSpaceWeight * openSpace + IncrementalCastWeight * averageRatio + DistanceToCollisionWeight * distance;
}

}  // namespace Tessaron
