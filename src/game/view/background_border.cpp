#include "game/view/background_border.h"

#include "platform/draw/image.h"
#include "platform/draw/material.h"
#include "platform/scene/rect_node.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace Tessaron {

void BackgroundBorder::SetBackgroundBorderDimensions(const Offsets& argOffsets, const Rect& argFullscreen,
                                                     const Rect& argBoard, const Rect& argBottomHand,
                                                     const Rect& argTopHand) {
    const float top = argTopHand.y + argOffsets.backgroundBorderTopOffset,
                bottom = argBottomHand.YMax() + argOffsets.backgroundBorderBottomOffset;
    const float border = parts.spriteBorderPixelDist / parts.spritePixelsPerUnit;
    const auto beyond = [](float argScreen, float argBoardEdge) {
        return std::abs(argScreen) - std::abs(argBoardEdge);
    };
    const float widest =
        std::max({0.0f, beyond(argFullscreen.x, argBoard.x), beyond(argFullscreen.XMax(), argBoard.XMax()),
                  beyond(argFullscreen.y, argBoard.y), beyond(argFullscreen.YMax(), argBoard.YMax())});
    const float scale = std::max(2.0f * widest / border, argOffsets.minimumBackgroundBorderScale);
    Vec2 size{argOffsets.backgroundBorderXPadding + border + argBoard.width / scale,
              border + std::abs(top - bottom) / scale};
    const bool liesOnItsSide = argFullscreen.width > argFullscreen.height;
    if (liesOnItsSide) std::swap(size.x, size.y);

    RectNode& node = GetRect();
    node.SetLocalPosition(
        {0.0f, (top + bottom) * 0.5f + argOffsets.backgroundBorderCenterOffset, node.LocalPosition().z});
    node.SetLocalScale({scale, scale, 1.0f});
    node.SetLocalEuler({0.0f, 0.0f, liesOnItsSide ? -90.0f : 0.0f});
    node.SetSizeDelta(size);
    if (const std::shared_ptr<Material> material = parts.sprite->GetMaterial()) {
        material->SetFloat("_FlipBorderUV", liesOnItsSide ? 1.0f : 0.0f);
    }
}

}  // namespace Tessaron
