#include "meta/customization/screens/customize_selector.h"

#include "platform/scene/rect_node.h"

#include <cmath>

namespace QDZ {

void QDZCustomizeSelector::TargetSelectionRow(const RectNode& argStart, const RectNode& argEnd) {
    parts.border->SetSprite(parts.standardSelector.sprite);
    const Node& space = *GetNode().Parent();
    const Vec2 from = space.ToLocalPoint(argStart.WorldPoint({0.0f, 0.0f})).XY();
    const Vec2 to = space.ToLocalPoint(argEnd.WorldPoint({1.0f, 1.0f})).XY();
    GetRect().SetSize(Vec2{std::abs(to.x - from.x), std::abs(to.y - from.y)} + parts.selectorSizeIncrease);
    GetRect().SetLocalPosition((from + to) * 0.5f);
}

}  // namespace QDZ
