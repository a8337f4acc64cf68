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

// One variant of the header: a bar along the upper edge with up to four buttons and, between them, fields that count
// things. Above it, where the layout has one, is the strip that a banner may take.
class QDZHeaderElements : public KRTMultiLayoutElementBase, public KRTIHandednessChangedHandler {
public:
    enum HeaderButton { Left = 0, Right = 1, MidLeft = 2, MidRight = 3 };
    enum class HeaderContentMode { Stats = 0, Objective = 1 };  // what stands between the buttons

    struct Parts {
        KRTMultiLayoutElementBase::Parts screen = {};
        Ref<RectNode> bannerBG;                             // the bar
        Ref<KRTBannerAd> bannerAd = {};                     // the strip above it
        std::array<Ref<RectNode>, 4> buttonPositions = {};  // in the order of HeaderButton
        std::array<Ref<KRTTMPButton>, 4> buttons = {};
        bool buttonsSwapWithHandedness = true;
        Ref<RectNode> headerToggleContainer = {};  // slides away when the header hides
        Ref<RectNode> floatingButtonsContainer = {};
        Ref<QDZHeaderFields> statsContainer = {};
        Ref<KRTToggleableContainer> statsToggleContainer = {};
        Ref<Node> objectiveContainer = {};  // what the player has to reach
    };

    explicit QDZHeaderElements(const Parts& argParts) : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    virtual void HandleLayoutChanged(const KRTLayout& argLayout);
    void HandleHandednessChanged(KRTHandedness argHandedness) override;

    KRTTMPButton* GetButton(HeaderButton argButton) const;  // null, and reported, for a number that is none
    void SetButtonVisible(HeaderButton argButton, bool argVisible);
    void SetButtonCallback(HeaderButton argButton, Action argCallback);
    void SetButtonImage(HeaderButton argButton, const Picture& argImage, const Picture& argPressed);
    void SetAllButtonsInteractable(bool argCanInteract);
    void AttachButtonBadge(HeaderButton argButton, const Template<KRTBadge>& argTemplate);
    void RemoveButtonBadge(HeaderButton argButton);
    void SwapHeaderButtonLocations();  // all to the other side, whatever the player's hand

    // Buttons that belong to something on the table: their container's point comes to lie there.
    void SetFloatingButtonPosition(Vec3 argWorldPosition, PivotPreset argPivot, const Action& argOnRepositioned);

    QDZHeaderFields* Stats() const { return parts.statsContainer.Get(); }
    void SetStatsVisible(bool argShow, bool argAnimate);
    void SetHeaderContentMode(HeaderContentMode argMode);

    virtual void SetVisibility(bool argShow, bool argAnimated, Action argOnComplete);

    // --- The banner, which lies over everything and so shows only while nothing but the table does ---
    // Where the house has no advertisements at all, the strip is left as it is.
    bool ShouldShowBannerAd() const;  // on a screen like this one
    virtual void UpdateBannerAdVisibility();
    void HideInternalBannerAd() const;  // a real one has come

    // Canvas units.
    float GetHeight() const;
    float GetWidth() const;
    float GetTopPanelSize() const;   // what the header, the safe area above it and what hangs below it take
    float GetLeftPanelSize() const;  // the safe area's margins at the sides
    float GetRightPanelSize() const;
    bool BlocksScreenPoint(Vec2 argScreenPoint, const Camera& argUiCamera) const;

    const Parts parts;
    float roomBelow = 0.0f;  // for something that hangs below the bar, canvas units

protected:
    virtual void TryToShowBannerAd();
    void HideBannerAd(bool argResetHeight);
    // What may be shown until a banner has loaded, and whether a view in front has a banner of its own.
    virtual std::shared_ptr<const KRTInternalBannerAdDefinition> BannerAdInTheMeantime() const { return nullptr; }
    virtual bool DoesFrontViewKeepBannerAd() const { return false; }

private:
    void UpdateButtonPositions();
    bool IsShown(HeaderButton argButton) const;

    KRTHandedness currentHandedness = KRTHandedness::Right;
    bool isShowing = true;
    bool toggleStatsVisible = false;
};

}  // namespace QDZ
