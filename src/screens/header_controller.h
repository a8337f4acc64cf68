#pragma once

#include "foundation/event.h"
#include "screens/header_elements.h"
#include "ui/multi_layout_ui.h"

namespace QDZ {

// The bar at the top of the table. Changes apply to all layouts; values are those of the visible one. A game with its
// own header derives its elements from QDZHeaderElements and builds them with HeaderParts.
class QDZHeaderController : public KRTMultiLayoutUI<QDZHeaderElements>,
                            public virtual KRTIPersistentUI,
                            public KRTIHandednessChangedHandler {
public:
    using HeaderButton = QDZHeaderElements::HeaderButton;
    using HeaderContentMode = QDZHeaderElements::HeaderContentMode;
    using KRTMultiLayoutUI::KRTMultiLayoutUI;

    void Init(const KRTLayout& argCurrentLayout, const KRTLayout& argSupportedLayouts) override;
    void DoFirstUpdate() override;
    void HandleLayoutChanged(const KRTLayout& argCurrentLayout) override;
    void HandleHandednessChanged(KRTHandedness argHandedness) override;

    void SetButtonVisible(HeaderButton argButton, bool argVisible);
    void SetButtonCallback(HeaderButton argButton, Action argCallback);  // replaces the previous one
    void SetButtonSprite(HeaderButton argButton, Picture argImage, Picture argPressed = {});
    void SetAllButtonsInteractable(bool argCanInteract);
    void AttachButtonBadge(HeaderButton argButton, const Template<KRTBadge>& argTemplate);
    void RemoveButtonBadge(HeaderButton argButton);
    KRTTMPButton* GetButton(HeaderButton argButton) const;
    void SwapPortraitButtonPositions();
    void SetFloatingButtonPosition(Vec3 argWorldPosition, PivotPreset argPivot);
    KRTEvent<> onFloatingButtonRepositioned;

    // --- Statistics, hidden by default ---
    void AddField(int argId, std::string_view argName, std::string_view argValue);
    void SetFieldValue(int argId, std::string_view argValue);
    void SetFieldVisibility(int argId, bool argVisible);
    void SetStatsContainerVisiblity(bool argShow, bool argAnimate);
    void SetHeaderContentMode(HeaderContentMode argMode);
    HeaderContentMode CurrentHeaderContentMode() const { return currentHeaderContentMode; }

    // argOnComplete is called once for every layout.
    void SetVisibility(bool argShow, bool argAnimated, Action argOnComplete = nullptr);

    // --- Banner, updated automatically with the view stack and the ad manager ---
    void UpdateBannerAdVisibility();
    void HideInternalBannerAd();
    KRTEvent<> onHeightChanged;  // triggered by the banner and SetRoomBelow, not by layout changes

    // Reserves space for something below the bar, so that it does not cover the table.
    void SetRoomBelow(float argHeight);
    float RoomBelow() const { return CurrentlyDisplayedElement() ? CurrentlyDisplayedElement()->roomBelow : 0.0f; }

    // In canvas units.
    float GetHeight() const;
    float GetWidth() const;
    float GetTopPanelSize() const;
    float GetLeftPanelSize() const;
    float GetRightPanelSize() const;
    bool BlocksScreenPoint(Vec2 argScreenPoint, const Camera& argUiCamera) const;

private:
    using Elements = QDZHeaderElements;

    float Measure(float (QDZHeaderElements::*argMeasure)() const) const;
    void ForEachFields(Callback<void(QDZHeaderFields&)> argVisit);

    HeaderContentMode currentHeaderContentMode = HeaderContentMode::Stats;
};

// Builds the standard bar, for templates that add more elements to it.
QDZHeaderElements::Parts HeaderParts(const Build& argRoot, const KRTLayout& argLayout);

// "screens/header"
extern const Template<QDZHeaderController> kHeaderTemplate;

}  // namespace QDZ
