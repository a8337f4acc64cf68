#include "ui/horizontal_fill.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace KRT {

void KRTHorizontalFill::SetFillAmount(float argFillAmount) {
    parts.fillAmount = std::clamp(argFillAmount, 0.0f, 1.0f);
    UpdateBar();
}

void KRTHorizontalFill::ApplyMaterialToBar(std::shared_ptr<Material> argMaterial) {
    if (auto* image = GetNode().Get<Image>()) image->SetMaterial(std::move(argMaterial));
}

void KRTHorizontalFill::UpdateBar() {
    // Uses anchors, so that the bar follows the size of its parent.
    const float fill = parts.fillAmount;
    const bool growsRight = parts.fillDirection == KRTHorizontalFillDirection::LeftToRight;
    RectNode& bar = GetRect();
    bar.SetPivot({growsRight ? 0.0f : 1.0f, 0.0f});
    bar.SetAnchors({growsRight ? 0.0f : 1.0f - fill, 0.0f}, {growsRight ? fill : 1.0f, 1.0f});
    bar.SetSizeDelta({parts.minimumWidth * (1.0f - fill), -parts.padding.Along(Axis::Vertical)});
    bar.SetAnchoredPosition({static_cast<float>(parts.padding.left), static_cast<float>(parts.padding.bottom)});

    auto* image = GetNode().Get<Image>();
    const RectNode* room = bar.ParentRect();
    if (!image || !room) return;
    const float visibleWidth = room->Size().x * fill - parts.padding.Along(Axis::Horizontal);
    image->SetEnabled(parts.displayIfZero || std::abs(visibleWidth) > 1e-4f);
}

}  // namespace KRT
