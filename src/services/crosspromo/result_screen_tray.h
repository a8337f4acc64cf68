#pragma once

#include "screens/results_tray.h"
#include "services/crosspromo/tray_elements.h"
#include "ui/multi_layout_ui.h"

#include <set>

namespace QDZ {

// The strip of other games below results. Whoever shows results attaches it, opens it where there is room, and detaches
// it when they go:
//
//   if (tray && tray->IsResultScreenTrayReady()) {
//       tray->AttachCrossPromoTray();
//       tray->UpdateTrayOpenedPosition(true);
//       tray->OpenCrossPromoTray();
//   }
//
// Short phones have no room for it: there it is never ready.
class QDZCrossPromoResultScreenTray final : public KRTMultiLayoutUI<QDZCrossPromoTrayScrollingResultsElement>,
                                            public QDZIResultsTray {
public:
    using KRTMultiLayoutUI::KRTMultiLayoutUI;

    void Init(const KRTLayout& argCurrentLayout, const KRTLayout& argSupportedLayouts) override;
    void HandleLayoutChanged(const KRTLayout& argCurrentLayout) override;

    bool IsResultScreenTrayReady() const override;
    bool TrayIsAttached() const override { return trayIsAttached; }
    void AttachCrossPromoTray() override;
    void DetachCrossPromoTray() override;
    void OpenCrossPromoTray();
    void UpdateCrossPromoTrayVisibility(bool argShow) override;  // after the screen has turned, say

    void UpdateTrayOpenedPosition(bool argAboveToolbar) override;  // or where that would stand
    // 0 while there is none; from the screen's edge on request.
    float GetResultsTrayHeight(bool argIncludeOffset) const override;
    void SetTrayOpenAnimTypeSelector(const QDZCrossPromoTrayScrollingResultsElement::OpenAnimTypeSelector& argSelector);

protected:
    void SetUpElements(QDZCrossPromoTrayScrollingResultsElement& argElements) override;

private:
    bool HasRoom() const;
    std::string GetTrayOpenImpressionAnimationType() const;

    std::set<int> seenButtons;
    bool trayIsAttached = false;
};

// "crosspromo/results_tray"
extern const Template<QDZCrossPromoResultScreenTray> kResultScreenTrayTemplate;

}  // namespace QDZ
