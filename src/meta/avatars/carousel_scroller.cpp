#include "meta/avatars/carousel_scroller.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace QDZ {

QDZCarouselScroller::QDZCarouselScroller(const Parts& argParts)
    : KRTScrollList({.content = argParts.content,
                     .viewport = argParts.viewport,
                     .axis = Axis::Horizontal,
                     .loops = true,
                     .snaps = true,
                     .restsAt = 0.5f,
                     .snapSpeed = std::numeric_limits<float>::max()}) {}

void QDZCarouselScroller::SetDelegate(QDZICarouselScrollerDelegate* argDelegate) {
    carouselDelegate = argDelegate;
    SetSource(argDelegate);
}

void QDZCarouselScroller::DecorateActiveCells() {
    decoratedPosition = ScrollPosition();
    if (!carouselDelegate || !HasLayout()) return;
    const float half = VisibleSize() * 0.5f;
    const float middle = Viewport().LocalRect().Center().x;
    for (const Ref<KRTScrollListCell>& cell : ActiveCells()) {
        if (!cell) continue;
        const float place = Viewport().ToLocalPoint(cell->GetRect().WorldPoint({0.5f, 0.5f})).x;
        carouselDelegate->DecorateCellView(*cell, std::min(std::abs(place - middle), half) / half);
    }
}

void QDZCarouselScroller::LateUpdate() {
    KRTScrollList::LateUpdate();
    if (ScrollPosition() != decoratedPosition) DecorateActiveCells();
}

void QDZCarouselScroller::HandlePointerClick(const PointerEvent& argEvent) {
    if (!argEvent.dragging) onPointerClickAction(argEvent);
}

}  // namespace QDZ
