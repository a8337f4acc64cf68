#pragma once

#include "features/events/event_badge.h"
#include "tween/transform_tweeners.h"
#include "tween/widget_tweeners.h"
#include "ui/long_press_button.h"
#include "ui/multi_layout_ui.h"

#include <string>

namespace QDZ {

// One layout of the button: a badge on the left or right side of the table. In portrait, it moves down when the toolbar
// is hidden.
class QDZWeeklyEventsPlayfieldButtonElements : public KRTMultiLayoutElementBase {
public:
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen = {};
        Ref<RectNode> buttonRoot;      // a child of the left or the right container
        Ref<RectNode> groupContainer;  // slides with the toolbar
        Ref<RectNode> leftButtonContainer, rightButtonContainer;
        Ref<QDZEventBadgeWidget> badgeWidget;
        Ref<KRTLongPressButton> playfieldButton;
        Ref<RectNode> heightReference = {};  // added to the toolbar's height in portrait; null if not needed
    };

    explicit QDZWeeklyEventsPlayfieldButtonElements(const Parts& argParts)
        : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    void UpdateLayout(bool argIsRightHanded);
    void SetBadgeTimerText(const std::string& argText);
    void SetButtonVisible(bool argIsVisible, bool argIsRightHanded);
    void OnToolbarToggled(bool argIsToolbarShowing);
    void EndSlide();                      // stops at the current position
    float GetHeightAboveToolbar() const;  // canvas units

    const Parts parts;

private:
    float GetTargetHeightWithToolbar(bool argIsToolbarShowing) const;

    std::shared_ptr<KRTAnchoredPositionTweener> toggleAnimation;  // null unless sliding
    std::shared_ptr<KRTCanvasGroupAlphaTweener> fade;
    bool isVisible = false;
};

// The button on the table that opens the event. Shows the event's badge and the remaining time.
class QDZWeeklyEventsPlayfieldButtonController : public KRTMultiLayoutUI<QDZWeeklyEventsPlayfieldButtonElements>,
                                                 public virtual KRTIPersistentUI,
                                                 public KRTIHandednessChangedHandler {
public:
    using KRTMultiLayoutUI::KRTMultiLayoutUI;

    void Init(const KRTLayout& argCurrentLayout, const KRTLayout& argSupportedLayouts) override;
    void HandleLayoutChanged(const KRTLayout& argCurrentLayout) override;
    void HandleHandednessChanged(KRTHandedness argHandedness) override;

    // For games whose tiles have to be drawn above the button.
    void SetUIBackgroundCanvasParent(Node& argParent) { GetNode().SetParent(argParent, false); }
    void UpdateEventBadge(const QDZWeeklyEventDefinition* argEvent);       // null keeps the current badge
    void SetButtonVisible(bool argIsVisible) { isWanted = argIsVisible; }  // also requires ShouldShowPlayfieldButton()
    void SetButtonInteractable(bool argIsInteractable);
    void OnToolbarToggled(bool argIsToolbarShowing);
    float GetHeightAboveToolbar() const;
    void UpdateButton();  // called every frame

protected:
    void SetUpElements(QDZWeeklyEventsPlayfieldButtonElements& argElements) override;

private:
    void OnEventButtonPressed();

    bool isWanted = true;
    bool isRightHanded = true;
    std::string timeLeft;
};

extern const Template<QDZWeeklyEventsPlayfieldButtonController> kEventButtonTemplate;

}  // namespace QDZ
