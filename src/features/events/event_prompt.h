#pragma once

#include "features/events/event_badge.h"
#include "ui/popup.h"
#include "ui/tmp_button.h"

#include <string>

namespace QDZ {

class QDZWeeklyEventsPromptElements : public KRTMultiLayoutElementBase {
public:
    struct BadgePlace {
        float scale;
        float aboveMiddle;
    };
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen;
        Ref<QDZEventBadgeWidget> badge;
        BadgePlace badgeOverTimer, badgeAlone;
        Ref<Image> picture;
        Ref<Label> titleText, mainText;
        Ref<Node> timer;
        Ref<Label> textCountdownTimer;
        Ref<KRTTMPButton> closeButton, playButton;
    };

    explicit QDZWeeklyEventsPromptElements(const Parts& argParts)
        : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    void ShowTimer(bool argIsShown);

    const Parts parts;
};

// A dialog about an event, for example that it has begun, or that a level is still blocked. Call Configure before
// showing it.
class QDZWeeklyEventsPromptController : public KRTPopup<QDZWeeklyEventsPromptElements> {
public:
    struct Config {
        std::string titleText = {}, mainText = {};
        std::string playText = {}, closeText = {};  // a button without text is hidden
        std::string image = {};                     // name of a picture; empty for the event's badge
        const QDZWeeklyEventDefinition* eventDefinition = nullptr;
        bool showTimer = false;
        bool showPlayButtonDecoration = false;  // adds a video icon, because a video plays first
        Action onPlayButtonPressed = nullptr, onCloseButtonPressed = nullptr;
        Action viewWasShown = nullptr;
    };

    using KRTPopup::KRTPopup;

    void Configure(Config argConfig);

    void ViewWillBeShown() override;
    void ViewWasShown() override { config.viewWasShown(); }
    void ViewWillBeDismissed() override;
    bool HandleBackButtonPressed() override { return false; }
    void DoUpdate(KRTTimeVals argTimeVals) override;

protected:
    void SetUpElements(QDZWeeklyEventsPromptElements& argElements) override;
    void UpdateWeeklyEventPromptInfo();  // shows the current event

private:
    void SetText(Ref<Label> QDZWeeklyEventsPromptElements::Parts::*argLabel, const std::string& argText);
    void ShowBadgeOf(const QDZWeeklyEventDefinition* argEvent);

    Config config;
    int prevTimeLeftSeconds = 0;
};

// A dialog about the current event that needs no configuration, for games that show it at a time of their choice. The
// action of the play button has to dismiss the dialog.
class QDZWeeklyEventsNewEventPromptController : public QDZWeeklyEventsPromptController {
public:
    using QDZWeeklyEventsPromptController::QDZWeeklyEventsPromptController;

    void SetOnPlayButtonPressed(Action argAction) { onPlayButtonPressed = std::move(argAction); }

    void ViewWillBeShown() override;

private:
    Action onPlayButtonPressed;
};

// "features/event_prompt" and "features/new_event_prompt"
extern const Template<QDZWeeklyEventsPromptController> kWeeklyEventsPromptTemplate;
extern const Template<QDZWeeklyEventsNewEventPromptController> kWeeklyEventsNewEventPromptTemplate;

}  // namespace QDZ
