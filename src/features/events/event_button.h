#pragma once

#include "features/events/event_badge.h"
#include "tween/transform_tweeners.h"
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
    };

    explicit QDZWeeklyEventsPlayfieldButtonElements(const Parts& argParts)
        : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    void UpdateLayout(bool argIsRightHanded);
    void SetBadgeTimerText(const std::string& argText);
    void SetButtonVisible(bool argIsVisible) { parts.buttonRoot->SetActive(argIsVisible); }
    void OnToolbarToggled(bool argIsToolbarShowing);

    const Parts parts;

private:
    Vec2 PlaceFor(bool argIsToolbarShowing) const;

    std::shared_ptr<KRTAnchoredPositionTweener> toggleAnimation;  // while it slides
};

// The way into the event from the table: its badge, and how much time is left.
class QDZWeeklyEventsPlayfieldButtonController : public KRTMultiLayoutUI<QDZWeeklyEventsPlayfieldButtonElements>,
                                                 public virtual KRTIPersistentUI,
                                                 public KRTIHandednessChangedHandler {
public:
    using KRTMultiLayoutUI::KRTMultiLayoutUI;

    void HandleLayoutChanged(const KRTLayout& argCurrentLayout) override;
    void HandleHandednessChanged(KRTHandedness argHandedness) override;

    void UpdateEventBadge(const QDZWeeklyEventDefinition* argEvent);  // null: as before
    void SetButtonInteractable(bool argIsInteractable);
    void UpdateButton();  // whether it shows, where, and the time; every frame

protected:
    void SetUpElements(QDZWeeklyEventsPlayfieldButtonElements& argElements) override;

private:
    void OnEventButtonPressed();

    bool isRightHanded = true;
    bool wasToolbarShowing = true;
    std::string timeLeft;
};

extern const Template<QDZWeeklyEventsPlayfieldButtonController> kEventButtonTemplate;

}  // namespace QDZ
