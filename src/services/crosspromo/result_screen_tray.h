#pragma once

#include "screens/results_tray.h"
#include "services/crosspromo/tray_elements.h"
#include "ui/multi_layout_ui.h"

#include <set>

namespace QDZ {

// The strip of other games below results. QDZStandardUIManager::OpenResultsTray attaches and opens it, CloseResultsTray
// detaches it. On short phones there is no space for it, so it is never ready.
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
    void UpdateCrossPromoTrayVisibility(bool argShow) override;  // for example after a rotation

    void UpdateTrayOpenedPosition(bool argAboveToolbar) override;  // otherwise at the toolbar's place
    void UpdateTrayOpenedPosition(Vec2 argPosition);               // of its lower left corner
    void UpdateTrayBackgroundColor(Color argColor);
    // Returns 0 if the tray is not ready. argIncludeOffset adds the toolbar's distance to the edge of the screen.
    float GetResultsTrayHeight(bool argIncludeOffset) const override;
    void SetAutoScrolling(bool argIsScrolling);  // when the tray opens; ignored if there is a selector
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
