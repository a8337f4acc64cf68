#include "ui/safe_area.h"

#include "foundation/logger.h"
#include "ui/ui_manager.h"

#include <algorithm>
#include <cmath>

namespace KRT {

namespace {

template <typename Component>
void Follow(Component& argComponent) {
    KRTUIManager* manager = KRTUIManager::instance.Get();
    if (!manager) return;
    manager->onLayoutChanged += {&argComponent, &Component::UpdateSafeArea};
    argComponent.UpdateSafeArea(KRTUIManager::currentLayout);
}

template <typename Component>
void Unfollow(Component& argComponent) {
    if (KRTUIManager* manager = KRTUIManager::instance.Get()) {
        manager->onLayoutChanged -= {&argComponent, &Component::UpdateSafeArea};
    }
}

Edges SafeAreaInsets() {
    return {KRTUIManager::safeAreaLeftOffset, KRTUIManager::safeAreaBottomOffset, KRTUIManager::safeAreaRightOffset,
            KRTUIManager::safeAreaTopOffset};
}

}  // namespace

// --- Padding ---

void KRTSafeAreaPadding::Wake() {
    layoutGroup = GetNode().Get<LayoutGroup>();
    if (!layoutGroup) {
        KRTLogger::LogError("No layout group attached to object " + GetNode().Name() + ", unable to adjust padding");
        return;
    }
    initialPadding = layoutGroup->GetPadding();
}

void KRTSafeAreaPadding::Enable() {
    if (layoutGroup) Follow(*this);
}

void KRTSafeAreaPadding::Disable() {
    if (!layoutGroup) return;
    Unfollow(*this);
    layoutGroup->SetPadding(initialPadding);
}

void KRTSafeAreaPadding::UpdateSafeArea(const KRTLayout&) {
    if (!layoutGroup) return;
    const Edges margins = SafeAreaInsets();
    Padding padding = layoutGroup->GetPadding();
    const auto adjust = [&](KRTSafeAreaEdges argEdge, float argMargin, int Padding::*argSide) {
        if (!Has(parts.paddingOptions, argEdge)) return;
        const int margin = static_cast<int>(std::nearbyint(argMargin));
        padding.*argSide = initialPadding.*argSide + (Has(parts.invertPadding, argEdge) ? -margin : margin);
    };
    adjust(KRTSafeAreaEdges::Left, margins.left, &Padding::left);
    adjust(KRTSafeAreaEdges::Right, margins.right, &Padding::right);
    adjust(KRTSafeAreaEdges::Top, margins.top, &Padding::top);
    adjust(KRTSafeAreaEdges::Bottom, margins.bottom, &Padding::bottom);
    layoutGroup->SetPadding(padding);
}

// --- Offset ---

void KRTSafeAreaOffset::Wake() {
    const RectNode& rect = GetRect();
    startOffsetMin = rect.OffsetMin();
    startOffsetMax = rect.OffsetMax();
    startAnchorMin = rect.AnchorMin();
    startAnchorMax = rect.AnchorMax();
}

void KRTSafeAreaOffset::Enable() {
    Follow(*this);
}

void KRTSafeAreaOffset::Disable() {
    Unfollow(*this);
    GetRect().SetOffsetMin(startOffsetMin);
    GetRect().SetOffsetMax(startOffsetMax);
}

void KRTSafeAreaOffset::UpdateSafeArea(const KRTLayout&) {
    if (!KRTUIManager::instance) return;
    RectNode& rect = GetRect();
    rect.SetAnchors(startAnchorMin, startAnchorMax);
    rect.SetOffsetMin({});
    rect.SetOffsetMax({});
    const Edges margins = Margins();
    const auto moved = [&](KRTSafeAreaEdges argEdge, float argMargin) {
        if (!Has(parts.offsetOptions, argEdge)) return 0.0f;
        return Has(parts.invertOffset, argEdge) ? -argMargin : argMargin;
    };
    rect.SetOffsetMin(startOffsetMin + Vec2{moved(KRTSafeAreaEdges::Left, margins.left),
                                            moved(KRTSafeAreaEdges::Bottom, margins.bottom)});
    rect.SetOffsetMax(startOffsetMax -
                      Vec2{moved(KRTSafeAreaEdges::Right, margins.right), moved(KRTSafeAreaEdges::Top, margins.top)});
}

Edges KRTSafeAreaOffset::Margins() const {
    if (!parts.useOverlapMode) return SafeAreaInsets();
    const Rect safe = GetSafeAreaRectInCanvasSpace();
    const std::array<Vec3, 4> corners = GetRect().WorldCorners();
    const RectNode& canvas = KRTUIManager::instance->GetUiRoot();
    const Vec3 low = canvas.ToLocalPoint(corners[0]), high = canvas.ToLocalPoint(corners[2]);
    return {std::max(0.0f, safe.x - low.x), std::max(0.0f, safe.y - low.y), std::max(0.0f, high.x - safe.XMax()),
            std::max(0.0f, high.y - safe.YMax())};
}

Rect KRTSafeAreaOffset::GetSafeAreaRectInCanvasSpace() const {
    Rect safe = KRTUIManager::instance->GetSafeAreaInUISpace();
    const Vec2 middle = KRTUIManager::instance->GetCanvasSize() * 0.5f;
    safe.x -= middle.x;
    safe.y -= middle.y;
    return safe;
}

}  // namespace KRT
