#pragma once

#include "platform/draw/image.h"

namespace QDZ {

// The frame around the selected item.
class QDZCustomizeSelector : public Component {
public:
    struct Parts {
        Ref<Image> border;
        Picture standardSelector;
        Vec2 selectorSizeIncrease;  // added to the size of the item
    };
    explicit QDZCustomizeSelector(const Parts& argParts) : parts(argParts) {}

    void TargetSelection(const RectNode& argTarget) { TargetSelectionRow(argTarget, argTarget); }
    void TargetSelectionRow(const RectNode& argStart, const RectNode& argEnd);  // around all from argStart to argEnd

private:
    const Parts parts;
};

}  // namespace QDZ
