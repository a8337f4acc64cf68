#pragma once

#include "foundation/event.h"
#include "services/crosspromo/tray_elements.h"
#include "ui/multi_layout_ui.h"

#include <set>

namespace QDZ {

// The tray of other games above the toolbar. A tap outside closes it.
class QDZCrossPromoTrayController final : public KRTMultiLayoutUI<QDZCrossPromoTrayScrollingElement> {
public:
    using KRTMultiLayoutUI::KRTMultiLayoutUI;

    void Init(const KRTLayout& argCurrentLayout, const KRTLayout& argSupportedLayouts) override;
    void HandleLayoutChanged(const KRTLayout& argCurrentLayout) override;

    void RegisterCallbackForWhenTrayIsReady(const Action& argCallback);  // called once, at once if it is ready
    void RegisterCallbackForWhenTrayIsClosed(const Action& argCallback) { onTrayClosed += argCallback; }  // every time
    bool IsTrayReady() const { return isTrayReady; }
    void ToggleTrayVisible();
    void ForceCloseTray();

    bool IsTrayVisible() const;  // also while it is moving
    bool IsTrayClosed() const;   // also while it is closing
    bool IsTrayBlockingInput(Vec2 argScreenPoint) const;
    void SetTrayOpenPosition(Vec2 argPosition);  // position of its lower left corner, relative to that of the canvas

    KRTEvent<bool> onCrossPromoTrayToggled;  // true if it was open before
    bool closeIfTouchedOutsideTray = true;

protected:
    void SetUpElements(QDZCrossPromoTrayScrollingElement& argElements) override;

private:
    void HandleTrayElementReady();
    void HandleTouchStarted(Vec2 argPoint);
    void HandleTouchEnded(Vec2 argPoint);

    std::set<int> seenButtons;
    bool isTrayReady = false;
    bool startedTouchInTray = false;
    KRTEvent<> trayReady, onTrayClosed;
};

// "crosspromo/tray"
extern const Template<QDZCrossPromoTrayController> kCrossPromoTrayTemplate;

}  // namespace QDZ
