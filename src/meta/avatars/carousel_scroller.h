#pragma once

#include "platform/ui/pointer_event.h"
#include "ui/scroll_list.h"

#include <limits>

namespace QDZ {

class QDZCarouselScroller;

class QDZICarouselScrollerDelegate : public KRTIScrollListSource {
public:
    // Changes the look of a cell. argDistance is 0 in the middle, and 1 at the edges and beyond.
    virtual void DecorateCellView(KRTScrollListCell& argCell, float argDistance) = 0;
};

// An endless list that always stops with a cell in the middle. The look of a cell depends on its distance from the
// middle.
class QDZCarouselScroller : public KRTScrollList, public PointerClickHandler {
public:
    struct Parts {
        Ref<RectNode> content, viewport;
    };
    explicit QDZCarouselScroller(const Parts& argParts);

    void SetDelegate(QDZICarouselScrollerDelegate* argDelegate);
    void DecorateActiveCells();
    int MiddleCell() const { return CellIndexAt(ScrollPosition() + VisibleSize() * 0.5f); }
    bool IsMoving() const { return IsScrolling() || IsTweening(); }

    Callback<void(const PointerEvent&)> onPointerClickAction;  // not called for drags

    void HandlePointerClick(const PointerEvent& argEvent) override;

protected:
    void LateUpdate() override;

private:
    QDZICarouselScrollerDelegate* carouselDelegate = nullptr;
    float decoratedPosition = std::numeric_limits<float>::lowest();
};

}  // namespace QDZ
