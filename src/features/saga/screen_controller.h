#pragma once

#include "features/saga/screen_elements.h"
#include "features/saga/world_space_controller.h"
#include "ui/multi_layout_ui.h"

namespace QDZ {

// The screen around the map. While it is visible, the map's cameras replace those of the game.
class QDZSagaMapScreenController
    : public KRTMultiLayoutView<QDZSagaMapScreenElements, QDZISagaMapScreen, KRTIFullScreenCover> {
public:
    using KRTMultiLayoutView::KRTMultiLayoutView;

    void Configure(QDZSagaMapWorldSpaceController& argMap, Action argOnViewDismiss = nullptr);

    void UpdatePlayButtonText(const std::string& argText, bool argIsLevelBlocked) override;
    void SetPlayButtonEnabled(bool argIsEnabled, bool argShouldGleam) override;
    void UpdateTimeLeftLabel(int argSecondsLeft, const std::string& argText) override;
    void HomeButtonPressed() override;
    void SetSagaMapToLevel(int argLevel, bool argUpdateElementPositions, bool argSagaMapShown) override;
    void SetSagaMapLevelMarkerToLevel(int argLevel) override;
    void AttemptShowBadgeEarnedAnimation(const QDZEarnedBadge& argBadge,
                                         Callback<void(bool)> argOnAnimationCompleted) override;

    bool IsShowing() const { return isShowing; }
    // HideTemporarily shows the table, ShowTemporarily the map again.
    void HideTemporarily();
    void ShowTemporarily();

    void HandleLayoutChanged(const KRTLayout& argCurrentLayout) override;
    void DoUpdate(KRTTimeVals argTimeVals) override;
    void ViewWillBeShown() override;
    void ViewWillBeDismissed() override;
    void ViewWasDismissed() override;
    bool HandleBackButtonPressed() override;
    bool IsCovering() const override { return isShowing; }

protected:
    virtual void OnPlayButtonLongPress() {}
    virtual void ShowSettings();
    void SetUpElements(QDZSagaMapScreenElements& argElements) override;

private:
    void MarkNewBadges();
    void ShowSagaMap();
    void HideSagaMap();
    void SetMapInFront(bool argIsInFront);

    Ref<QDZSagaMapWorldSpaceController> sagaMapWorldSpaceController;
    QDZSagaMapProgressionElementsDataSource progressionDataSource;
    Action viewDismissCallback;
    Callback<void(bool)> onEarnedBadgeShown;  // null unless the animation is playing
    int prevTimeLeftSeconds = -1;
    bool isShowing = false;
    bool hasCoveredOthers = false;
};

// Use QDZISagaMap::CreateScreen to create this screen for a map.
extern const Template<QDZSagaMapScreenController> kSagaMapScreenTemplate;

}  // namespace QDZ
