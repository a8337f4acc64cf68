#pragma once

#include "screens/header_elements.h"
#include "ui/multi_layout_ui.h"

namespace QDZ {

// The bar at the top of the table. What changes it goes to every layout, what is asked comes from the one that shows.
// A game's own header derives its elements from QDZHeaderElements and builds them with HeaderParts.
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
    void SetButtonCallback(HeaderButton argButton, Action argCallback);  // the only one from now on
    void SetButtonSprite(HeaderButton argButton, Picture argImage, Picture argPressed = {});
    void SetAllButtonsInteractable(bool argCanInteract);
    void AttachButtonBadge(HeaderButton argButton, const Template<KRTBadge>& argTemplate);
    void RemoveButtonBadge(HeaderButton argButton);
    KRTTMPButton* GetButton(HeaderButton argButton) const;
    void SwapPortraitButtonPositions();
    void SetFloatingButtonPosition(Vec3 argWorldPosition, PivotPreset argPivot);
    KRTEvent<> onFloatingButtonRepositioned;

    // --- What it counts: hidden until it is asked for ---
    void AddField(int argId, std::string_view argName, std::string_view argValue);
    void SetFieldValue(int argId, std::string_view argValue);
    void SetFieldVisibility(int argId, bool argVisible);
    void SetStatsContainerVisiblity(bool argShow, bool argAnimate);
    void SetHeaderContentMode(HeaderContentMode argMode);
    HeaderContentMode CurrentHeaderContentMode() const { return currentHeaderContentMode; }

    // The callback comes once for every layout.
    void SetVisibility(bool argShow, bool argAnimated, Action argOnComplete = nullptr);

    // --- The banner, which follows the stack of views and the ad manager by itself ---
    void UpdateBannerAdVisibility();
    void HideInternalBannerAd();
    KRTEvent<> onHeightChanged;  // its room has come or gone without a change of the screen

    // Keeps the table clear of something that hangs below the bar.
    void SetRoomBelow(float argHeight);
    float RoomBelow() const { return CurrentlyDisplayedElement() ? CurrentlyDisplayedElement()->roomBelow : 0.0f; }

    // Canvas units.
    float GetHeight() const;
    float GetWidth() const;
    float GetTopPanelSize() const;
    float GetLeftPanelSize() const;
    float GetRightPanelSize() const;
    bool BlocksScreenPoint(Vec2 argScreenPoint, const Camera& argUiCamera) const;

private:
    float Ask(float (QDZHeaderElements::*argQuestion)() const) const;
    void ForEachFields(Callback<void(QDZHeaderFields&)> argVisit);

    HeaderContentMode currentHeaderContentMode = HeaderContentMode::Stats;
};

// The standard bar, for templates that put more on it.
QDZHeaderElements::Parts HeaderParts(const Build& argRoot, const KRTLayout& argLayout);

// "screens/header"
extern const Template<QDZHeaderController> kHeaderTemplate;

}  // namespace QDZ
