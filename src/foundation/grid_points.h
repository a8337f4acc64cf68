#pragma once

#include "platform/base/families.h"

#include <array>
#include <cstdlib>

namespace KRT {

// A cell of a grid. y increases downwards.
struct GridPoint {
    int x = 0, y = 0;

    constexpr bool operator==(const GridPoint&) const = default;
};

namespace GridPointExtensions {

constexpr GridPoint GetTop(GridPoint argV) {
    return {argV.x, argV.y - 1};
}
constexpr GridPoint GetBottom(GridPoint argV) {
    return {argV.x, argV.y + 1};
}
constexpr GridPoint GetLeft(GridPoint argV) {
    return {argV.x - 1, argV.y};
}
constexpr GridPoint GetRight(GridPoint argV) {
    return {argV.x + 1, argV.y};
}
constexpr GridPoint GetTopLeft(GridPoint argV) {
    return {argV.x - 1, argV.y - 1};
}
constexpr GridPoint GetTopRight(GridPoint argV) {
    return {argV.x + 1, argV.y - 1};
}
constexpr GridPoint GetBotLeft(GridPoint argV) {
    return {argV.x - 1, argV.y + 1};
}
constexpr GridPoint GetBotRight(GridPoint argV) {
    return {argV.x + 1, argV.y + 1};
}
constexpr GridPoint SetX(GridPoint argV, int argX) {
    return {argX, argV.y};
}
constexpr GridPoint SetY(GridPoint argV, int argY) {
    return {argV.x, argY};
}
constexpr GridPoint FlipX(GridPoint argV) {
    return {-argV.x, argV.y};
}
constexpr GridPoint FlipY(GridPoint argV) {
    return {argV.x, -argV.y};
}

// Returns the number of steps along rows and columns between two cells.
inline int StepsBetween(GridPoint argV, GridPoint argOther) {
    return std::abs(argV.x - argOther.x) + std::abs(argV.y - argOther.y);
}
inline bool IsOrthogonalNeighborOf(GridPoint argV, GridPoint argOther) {
    return StepsBetween(argV, argOther) == 1;
}
// Also true for two cells in the same row or column with one cell between them.
inline bool IsDiagonalNeighborOf(GridPoint argV, GridPoint argOther) {
    return StepsBetween(argV, argOther) == 2;
}
inline bool IsNeighborOf(GridPoint argV, GridPoint argOther) {
    return IsOrthogonalNeighborOf(argV, argOther) || IsDiagonalNeighborOf(argV, argOther);
}

constexpr std::array<GridPoint, 4> GetOrthogonalNeighborsOf(GridPoint argV) {
    return {GetTop(argV), GetBottom(argV), GetLeft(argV), GetRight(argV)};
}
constexpr std::array<GridPoint, 8> GetNeighborsOf(GridPoint argV) {  // the orthogonal ones, then the corners
    return {GetTop(argV),     GetBottom(argV),   GetLeft(argV),    GetRight(argV),
            GetTopLeft(argV), GetTopRight(argV), GetBotLeft(argV), GetBotRight(argV)};
}

}  // namespace GridPointExtensions

}  // namespace KRT
