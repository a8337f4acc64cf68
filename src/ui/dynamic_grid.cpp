#include "ui/dynamic_grid.h"

#include <algorithm>
#include <cmath>
#include <vector>

namespace KRT {

namespace {

// Returns the number of cells along one axis: at most argLimit if there is one, otherwise as many as the limit along
// the other axis requires.
int CellsAlong(int argLimit, int argOtherLimit, int argChildren) {
    if (argLimit > 0) return std::min(argLimit, argChildren);
    return argOtherLimit > 0 ? (argChildren + argOtherLimit - 1) / argOtherLimit : argChildren;
}

float CellSize(float argRoom, float argSpacing, int argCells) {
    return argCells > 0
               ? std::ceil((argRoom - argSpacing * static_cast<float>(argCells - 1)) / static_cast<float>(argCells))
               : 0.0f;
}

}  // namespace

void KRTDynamicGridGroupLayout::SetStartCorner(Corner argCorner) {
    if (parts.startCorner == argCorner) return;
    parts.startCorner = argCorner;
    MarkForLayout();
}

void KRTDynamicGridGroupLayout::SetSpacing(Vec2 argSpacing) {
    if (parts.spacing == argSpacing) return;
    parts.spacing = argSpacing;
    MarkForLayout();
}

int KRTDynamicGridGroupLayout::MaxNumElements() const {
    return AreColumnsConstrained() && AreRowsConstrained() ? parts.columnConstraint * parts.rowConstraint : -1;
}

int KRTDynamicGridGroupLayout::GetNumColumns() const {
    return CellsAlong(parts.columnConstraint, parts.rowConstraint, Count());
}

int KRTDynamicGridGroupLayout::GetNumRows() const {
    return CellsAlong(parts.rowConstraint, parts.columnConstraint, Count());
}

float KRTDynamicGridGroupLayout::CalculateCellWidth() const {
    return CellSize(Inside(Axis::Horizontal), parts.spacing.x, GetNumColumns());
}

float KRTDynamicGridGroupLayout::CalculateCellHeight() const {
    return CellSize(Inside(Axis::Vertical), parts.spacing.y, GetNumRows());
}

KRTDynamicGridGroupLayout::Cell KRTDynamicGridGroupLayout::CellOf(int argChild) const {
    if (AreColumnsConstrained()) return {argChild % GetNumColumns(), argChild / GetNumColumns()};
    return {argChild / GetNumRows(), argChild % GetNumRows()};
}

void KRTDynamicGridGroupLayout::Arrange(Axis argAxis) {
    const Vec2 cell = CalculateCellSize();
    const bool isMirrored = parts.startCorner == Corner::UpperRight || parts.startCorner == Corner::LowerRight;
    const bool isUpsideDown = parts.startCorner == Corner::LowerLeft || parts.startCorner == Corner::LowerRight;
    for (int i = 0; i < Count(); ++i) {
        RectNode& child = *LaidOutChildren()[static_cast<std::size_t>(i)];
        const Cell place = CellOf(i);
        if (argAxis == Axis::Horizontal) {
            const int column = isMirrored ? GetNumColumns() - 1 - place.column : place.column;
            Place(child, argAxis,
                  static_cast<float>(GetPadding().left) + static_cast<float>(column) * (cell.x + parts.spacing.x),
                  cell.x);
        } else {
            const int row = isUpsideDown ? GetNumRows() - 1 - place.row : place.row;
            Place(child, argAxis,
                  static_cast<float>(GetPadding().top) + static_cast<float>(row) * (cell.y + parts.spacing.y), cell.y);
        }
    }
}

// Returns the size of the largest row or column along the axis.
LayoutSize KRTDynamicGridGroupLayout::Calculate(Axis argAxis) const {
    const bool isRow = argAxis == Axis::Horizontal;
    const float spacing = isRow ? parts.spacing.x : parts.spacing.y;
    std::vector<LayoutSize> lines(static_cast<std::size_t>(isRow ? GetNumRows() : GetNumColumns()), {0.0f, 0.0f, 0.0f});
    std::vector<int> lengths(lines.size());
    for (int i = 0; i < Count(); ++i) {
        const Cell place = CellOf(i);
        const auto line = static_cast<std::size_t>(isRow ? place.row : place.column);
        if (line >= lines.size()) continue;  // more children than both limits allow
        const LayoutSize size =
            layout::SizeOf(*LaidOutChildren()[static_cast<std::size_t>(i)], argAxis).value_or(LayoutSize());
        const float gap = lengths[line]++ > 0 ? spacing : 0.0f;
        lines[line] = {lines[line].min + size.min + gap, lines[line].preferred + size.preferred + gap,
                       lines[line].flexible + size.flexible};
    }
    LayoutSize largest;
    for (const LayoutSize& line : lines) {
        largest = {std::max(largest.min, line.min), std::max(largest.preferred, line.preferred),
                   std::max(largest.flexible, line.flexible)};
    }
    const float padding = GetPadding().Along(argAxis);
    return {largest.min + padding, largest.preferred + padding, largest.flexible};
}

}  // namespace KRT
