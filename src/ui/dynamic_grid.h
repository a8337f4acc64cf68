#pragma once

#include "platform/scene/layout_group.h"

namespace KRT {

// A layout group that fills its node with cells of equal size, with a maximum number of columns or rows.
class KRTDynamicGridGroupLayout : public LayoutGroup {
public:
    enum class Corner { UpperLeft = 0, UpperRight = 1, LowerLeft = 2, LowerRight = 3 };
    struct Parts {
        Corner startCorner = Corner::UpperLeft;
        Vec2 spacing = {};
        int rowConstraint = 0;  // 0 for no limit; without a columnConstraint, cells fill column by column
        int columnConstraint = 3;
        Padding padding = {};
    };

    explicit KRTDynamicGridGroupLayout(const Parts& argParts) : LayoutGroup(argParts.padding), parts(argParts) {}

    Corner StartCorner() const { return parts.startCorner; }
    void SetStartCorner(Corner argCorner);
    Vec2 Spacing() const { return parts.spacing; }
    void SetSpacing(Vec2 argSpacing);

    bool AreRowsConstrained() const { return parts.rowConstraint > 0; }
    bool AreColumnsConstrained() const { return parts.columnConstraint > 0; }
    int MaxNumElements() const;  // -1 for no limit
    int GetNumColumns() const;
    int GetNumRows() const;
    Vec2 CalculateCellSize() const { return {CalculateCellWidth(), CalculateCellHeight()}; }
    float CalculateCellWidth() const;  // rounded up to whole units
    float CalculateCellHeight() const;

    void Arrange(Axis argAxis) override;

protected:
    LayoutSize Calculate(Axis argAxis) const override;

private:
    struct Cell {
        int column = 0, row = 0;
    };
    Cell CellOf(int argChild) const;  // counted from the start corner
    int Count() const { return static_cast<int>(LaidOutChildren().size()); }

    Parts parts;
};

}  // namespace KRT
