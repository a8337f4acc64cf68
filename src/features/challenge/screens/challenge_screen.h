#pragma once

#include "features/challenge/screens/calendar_view.h"
#include "features/challenge/screens/full_screen.h"
#include "features/challenge/screens/solved_icon.h"
#include "features/challenge/screens/trophy_meter.h"
#include "screens/help_popup.h"
#include "ui/button_visual_disable.h"
#include "ui/image_flasher.h"
#include "ui/swipe_handler.h"

namespace QDZ {

// Changes the month when the player swipes, by clicking the buttons beside the month's name.
class QDZMonthSwipe : public Component, public KRTSwipeHandler {
public:
    struct Parts {
        Ref<Button> previousMonthButton, nextMonthButton;
        float changeMonthDragThreshold = 40.0f;
    };

    explicit QDZMonthSwipe(const Parts& argParts)
        : KRTSwipeHandler(argParts.changeMonthDragThreshold), parts(argParts) {}

protected:
    bool HandleSwipe(int argStep) override {
        (argStep > 0 ? parts.nextMonthButton : parts.previousMonthButton)->Click();
        return true;
    }

private:
    const Parts parts;
};

// One layout of the calendar screen.
class QDZDailyChallengeElements : public KRTMultiLayoutElementBase {
public:
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen;
        Ref<KRTTMPButton> doneButton, helpButton, leaderboardButton;
        Ref<Label> totalCrownsEarnedLabel;
        Ref<QDZThemedDailyChallengeUI> themedElements;
        Ref<Label> headerLabel;  // the month
        Ref<KRTButtonVisualDisable> previousMonthButton, nextMonthButton;
        Ref<QDZDailyChallengesCalendarView> calendar;
        Ref<QDZTrophyMeterView> trophyMeter;

        // --- The chosen day ---
        Ref<QDZDailyChallengeSolvedIcon> solvedIcon;
        Ref<Label> todayLabel, dateLabel, solvedStateLabel;
        Ref<KRTTMPButton> playButton, starButton;  // starButton is for the extra days in the future
        Ref<KRTImageFlasher> playButtonFlasher;
        Ref<KRTToggle> notificationsToggle;
        Ref<KRTBannerAd> bannerAd = {};
    };

    explicit QDZDailyChallengeElements(const Parts& argParts)
        : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    const Parts parts;

    DateTime SelectedDay() const { return parts.calendar->SelectedDay(); }
    void Refresh();
    void SelectMonth(DateTime argMonth);  // selects its best day; ignored if the month cannot be viewed
    void SelectDay(DateTime argDay);

    void RefreshChallengeDetails();  // of the selected day
    void UnloadResources();

protected:
    virtual void SetDateStatusLabel(const QDZDailyChallengeDayRecord& argRecord);
};

// The calendar screen of the daily challenge. The player can browse the months, select a day and play it. The game
// shows the screen and sets the callbacks of its buttons:
//
//   auto calendar = ui.InstantiateMultiLayoutUI(kDailyChallengeTemplate);
//   calendar->delOnDoneButtonPressed = [=] { ui.DismissView(calendar); };
//   calendar->onPlayButtonPressed = [](DateTime day) { ... };
//   ui.ShowView(calendar);
class QDZDailyChallengeController : public QDZChallengeFullScreen<QDZDailyChallengeElements> {
public:
    using QDZChallengeFullScreen::QDZChallengeFullScreen;

    Action delOnHelpButtonPressed;  // also called at the first visit
    Callback<void(DateTime)> onPlayButtonPressed;
    KRTEvent<DateTime> onMonthSelected;  // by the player; with the first day of the month

    void PopulateCalendar(DateTime argMonth);
    void SelectDay(DateTime argDay);
    void RefreshCalendar();
    DateTime SelectedDay() const { return GetInstancedLayouts().front()->SelectedDay(); }
    void SetTrophyMeterButtonCallback(const Action& argAction);
    void SetLeaderboardButtonCallback(const Action& argAction);
    void SetLeaderboardButtonVisible(bool argIsVisible);

    // --- For the view stack ---
    using QDZChallengeFullScreen::Init;
    void Init(const KRTLayout& argCurrentLayout, const KRTLayout& argSupportedLayouts,
              const KRTITimeProvider& argTimeProvider, const QDZDailyChallengeArchives& argArchives) override;
    void ViewWillBeShown() override;
    void ViewWasShown() override;
    void ViewWillBeDismissed() override;
    void ViewWasDismissed() override;

protected:
    void SetUpElements(QDZDailyChallengeElements& argElements) override;

private:
    void TurnMonth(int argStep);
    void HandleMonthButton(const KRTButtonVisualDisable& argButton, int argStep);
    void HandleNotificationsToggle(bool argIsOn);
    void ShowNotifications(bool argAreEnabled);
    void OfferNotificationsPage();
    bool IsStarButtonShown() const;
};

extern const Template<QDZDailyChallengeController> kDailyChallengeTemplate;

// Explains the daily challenge. Shown by the game as the help screen.
extern const Template<QDZFTUEHelpController> kDailyChallengeHelpTemplate;

}  // namespace QDZ
