#pragma once

#include "features/events/event_badge.h"
#include "tween/transform_tweeners.h"
#include "tween/widget_tweeners.h"
#include "ui/long_press_button.h"
#include "ui/multi_layout_ui.h"

#include <string>

namespace QDZ {

// One variant of the button: a badge that stands at either side of the table, and goes down with the toolbar.
class QDZWeeklyEventsPlayfieldButtonElements : public KRTMultiLayoutElementBase {
public:
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen = {};
        Ref<RectNode> buttonRoot;      // stands in one of the two containers
        Ref<RectNode> groupContainer;  // slides
        Ref<RectNode> leftButtonContainer, rightButtonContainer;
        Ref<QDZEventBadgeWidget> badgeWidget;
        Ref<KRTLongPressButton> playfieldButton;
        Ref<RectNode> heightReference = {};  // as high as it makes the toolbar; none where it takes no room of its own
    };

    explicit QDZWeeklyEventsPlayfieldButtonElements(const Parts& argParts)
        : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    void UpdateLayout(bool argIsRightHanded);
    void SetBadgeTimerText(const std::string& argText);
    void SetButtonVisible(bool argIsVisible, bool argIsRightHanded);
    void OnToolbarToggled(bool argIsToolbarShowing);
    void EndSlide();                      // where it is
    float GetHeightAboveToolbar() const;  // canvas units

    const Parts parts;

private:
    float GetTargetHeightWithToolbar(bool argIsToolbarShowing) const;

    std::shared_ptr<KRTAnchoredPositionTweener> toggleAnimation;  // while it slides
    std::shared_ptr<KRTCanvasGroupAlphaTweener> fade;
    bool isVisible = false;
};

// The way into the event from the table: its badge, and how much time is left.
class QDZWeeklyEventsPlayfieldButtonController : public KRTMultiLayoutUI<QDZWeeklyEventsPlayfieldButtonElements>,
                                                 public virtual KRTIPersistentUI,
                                                 public KRTIHandednessChangedHandler {
public:
    using KRTMultiLayoutUI::KRTMultiLayoutUI;

    void Init(const KRTLayout& argCurrentLayout, const KRTLayout& argSupportedLayouts) override;
    void HandleLayoutChanged(const KRTLayout& argCurrentLayout) override;
    void HandleHandednessChanged(KRTHandedness argHandedness) override;

    // For a game whose tiles pass over what lies there.
    void SetUIBackgroundCanvasParent(Node& argParent) { GetNode().SetParent(argParent, false); }
    void UpdateEventBadge(const QDZWeeklyEventDefinition* argEvent);       // null: as before
    void SetButtonVisible(bool argIsVisible) { isWanted = argIsVisible; }  // as long as there is anything to play
    void SetButtonInteractable(bool argIsInteractable);
    void OnToolbarToggled(bool argIsToolbarShowing);
    float GetHeightAboveToolbar() const;
    void UpdateButton();  // every frame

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
