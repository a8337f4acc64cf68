#pragma once

#include "platform/draw/image.h"

namespace QDZ {

// The frame around what is chosen.
class QDZCustomizeSelector : public Component {
public:
    struct Parts {
        Ref<Image> border;
        Picture standardSelector;
        Vec2 selectorSizeIncrease;  // larger than what it frames
    };
    explicit QDZCustomizeSelector(const Parts& argParts) : parts(argParts) {}

    void TargetSelection(const RectNode& argTarget) { TargetSelectionRow(argTarget, argTarget); }
    void TargetSelectionRow(const RectNode& argStart, const RectNode& argEnd);  // from one to another, around both

private:
    const Parts parts;
};

}  // namespace QDZ
