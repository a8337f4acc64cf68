#pragma once

#include "platform/scene/canvas_group.h"
#include "platform/scene/layout_group.h"
#include "platform/ui/scroll_view.h"
#include "tween/tweener_base.h"

namespace QDZ {

// Contains the rows below a header and can be collapsed. Its height is always calculated from the rows.
class QDZListViewCollapsibleContainer : public LayoutGroup {
public:
    struct Parts {
        Ref<CanvasGroup> canvasGroup;
        Ref<Node> arrow;             // of the header
        Ref<ScrollView> scrollView;  // contains this section
    };
    static constexpr float COLLAPSE_TWEEN_DURATION = 0.3f;
    static constexpr float ARROW_EXPANDED = 0.0f, ARROW_COLLAPSED = 180.0f;  // in degrees

    explicit QDZListViewCollapsibleContainer(const Parts& argParts) : LayoutGroup({}), parts(argParts) {}

    bool IsTweenInProgress() const { return tweener && tweener->TweenRunning(); }
    bool IsCollapsed() const { return isCollapsed; }
    void Collapse(bool argInstant) { Fold(true, argInstant); }
    void Expand(bool argInstant) { Fold(false, argInstant); }

    void Arrange(Axis argAxis) override;

protected:
    LayoutSize Calculate(Axis argAxis) const override;
    void Disable() override;

private:
    void Fold(bool argCollapse, bool argInstant);
    void SetOpenness(float argOpenness);
    void KeepInSight() const;
    void ResetPivot();

    Parts parts;
    KRTTweenerPtr tweener;
    float openness = 1.0f;  // visible fraction of the rows' height
    bool isCollapsed = false;
};

}  // namespace QDZ
