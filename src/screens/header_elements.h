#pragma once

#include "platform/scene/camera.h"
#include "screens/header_fields.h"
#include "services/ads/banner_ad.h"
#include "ui/badge.h"
#include "ui/multi_layout_element.h"
#include "ui/tmp_button.h"
#include "ui/toggleable_container.h"
#include "ui/view.h"

#include <array>
#include <memory>

namespace QDZ {

// One layout of the header: a bar at the upper edge with up to four buttons and, between them, fields with statistics.
// Some layouts have space for a banner above the bar.
class QDZHeaderElements : public KRTMultiLayoutElementBase, public KRTIHandednessChangedHandler {
public:
    enum HeaderButton { Left = 0, Right = 1, MidLeft = 2, MidRight = 3 };
    enum class HeaderContentMode { Stats = 0, Objective = 1 };  // content between the buttons

    struct Parts {
        KRTMultiLayoutElementBase::Parts screen = {};
        Ref<RectNode> bannerBG;                             // the bar
        Ref<RectNode> sizeTransform = {};                   // the header is at least as high as this
        Ref<KRTBannerAd> bannerAd = {};                     // the space above it
        std::array<Ref<RectNode>, 4> buttonPositions = {};  // in the order of HeaderButton
        std::array<Ref<KRTTMPButton>, 4> buttons = {};
        bool buttonsSwapWithHandedness = true;
        Ref<RectNode> headerToggleContainer = {};  // moves out of the screen when the header is hidden
        Ref<RectNode> floatingButtonsContainer = {};
        Ref<QDZHeaderFields> statsContainer = {};
        Ref<KRTToggleableContainer> statsToggleContainer = {};
        Ref<Node> objectiveContainer = {};  // the player's objective
    };

    explicit QDZHeaderElements(const Parts& argParts) : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    virtual void HandleLayoutChanged(const KRTLayout& argLayout);
    void HandleHandednessChanged(KRTHandedness argHandedness) override;

    KRTTMPButton* GetButton(HeaderButton argButton) const;  // logs a warning and returns null if it is invalid
    void SetButtonVisible(HeaderButton argButton, bool argVisible);
    void SetButtonCallback(HeaderButton argButton, Action argCallback);
    void SetButtonImage(HeaderButton argButton, const Picture& argImage, const Picture& argPressed);
    void SetAllButtonsInteractable(bool argCanInteract);
    void AttachButtonBadge(HeaderButton argButton, const Template<KRTBadge>& argTemplate);
    void RemoveButtonBadge(HeaderButton argButton);
    void SwapHeaderButtonLocations();  // mirrors all positions, regardless of handedness

    // Moves the floating buttons, which belong to something on the table: argPivot of their container is placed at
    // argWorldPosition.
    void SetFloatingButtonPosition(Vec3 argWorldPosition, PivotPreset argPivot, const Action& argOnRepositioned);

    QDZHeaderFields* Stats() const { return parts.statsContainer.Get(); }
    void SetStatsVisible(bool argShow, bool argAnimate);
    void SetHeaderContentMode(HeaderContentMode argMode);

    virtual void SetVisibility(bool argShow, bool argAnimated, Action argOnComplete);

    // --- Banner, which covers everything and is therefore visible only while no view is open ---
    // Without an ad manager, UpdateBannerAdVisibility has no effect.
    bool ShouldShowBannerAd() const;  // true if this layout shows banners
    virtual void UpdateBannerAdVisibility();
    void HideInternalBannerAd() const;  // called when a real banner has loaded

    // In canvas units.
    float GetHeight() const;
    float GetWidth() const;
    float GetTopPanelSize() const;   // height of the header, the safe area above it, and roomBelow
    float GetLeftPanelSize() const;  // margins of the safe area at the sides
    float GetRightPanelSize() const;
    bool BlocksScreenPoint(Vec2 argScreenPoint, const Camera& argUiCamera) const;

    const Parts parts;
    float roomBelow = 0.0f;  // space for something below the bar, in canvas units

protected:
    virtual void TryToShowBannerAd();
    void HideBannerAd(bool argResetHeight);
    // The advertisement to show until a banner has loaded, and whether the front view has its own banner.
    virtual std::shared_ptr<const KRTInternalBannerAdDefinition> PlaceholderBannerAd() const { return nullptr; }
    virtual bool DoesFrontViewKeepBannerAd() const { return false; }

private:
    void UpdateButtonPositions();
    bool IsShown(HeaderButton argButton) const;

    KRTHandedness currentHandedness = KRTHandedness::Right;
    bool isShowing = true;
    bool toggleStatsVisible = false;
};

}  // namespace QDZ
