#pragma once

#include "platform/ui/pointer_event.h"
#include "ui/scroll_list.h"

#include <limits>

namespace QDZ {

class QDZCarouselScroller;

class QDZICarouselScrollerDelegate : public KRTIScrollListSource {
public:
    // How a cell looks at a distance from the middle: 0 there, 1 at the edges and beyond.
    virtual void DecorateCellView(KRTScrollListCell& argCell, float argDistance) = 0;
};

// A list that goes round without an end, with one cell in the middle whenever it rests. Cells look different the
// further away they are.
class QDZCarouselScroller : public KRTScrollList, public PointerClickHandler {
public:
    struct Parts {
        Ref<RectNode> content, viewport;
    };
    explicit QDZCarouselScroller(const Parts& argParts);

    void SetDelegate(QDZICarouselScrollerDelegate* argDelegate);
    void DecorateActiveCells();
    int MiddleDataIndex() const { return DataIndexOf(CellIndexAt(ScrollPosition() + VisibleSize() * 0.5f)); }
    bool IsMoving() const { return IsScrolling() || IsTweening(); }

    Callback<void(const PointerEvent&)> onPointerClickAction;  // taps only

    void HandlePointerClick(const PointerEvent& argEvent) override;

protected:
    void LateUpdate() override;

private:
    QDZICarouselScrollerDelegate* carouselDelegate = nullptr;
    float decoratedPosition = std::numeric_limits<float>::lowest();
};

}  // namespace QDZ
