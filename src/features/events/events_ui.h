#pragma once

#include "features/events/badges_screen.h"
#include "features/events/event_button.h"
#include "features/events/objective_header.h"
#include "features/events/saga_map.h"
#include "screens/message_box_controller.h"

#include <string>

namespace QDZ {

class QDZWeeklyEventsManager;
class QDZStandardUIManager;

// What weekly events show on top of the standard screens: prompts, the map, the badges. The manager decides when. A
// game derives its own where it has boxes or buttons of its own.
class QDZWeeklyEventsUI : public Tracked {
public:
    explicit QDZWeeklyEventsUI(QDZWeeklyEventsManager& argEvents) : events(argEvents) {}  // which outlives this
    virtual ~QDZWeeklyEventsUI() = default;

    // --- Prompts ---
    void ShowWeeklyEventsNewEventPrompt();
    void ShowWeeklyEventsComingSoonPopup();
    void ShowWeeklyEventsEndingSoonPopup();
    void ShowEndEventPopup();
    void ShowWeeklyEventSagaMapBlockerPopup(int argLevel);
    virtual void OnWeeklyEventsNewEventPromptTryNowPressed();
    virtual void OnWeeklyEventSagaMapBlockerPopupPlayButtonPressed();

    // --- A deal that went wrong ---
    Ref<QDZMessageBoxController> ShowWeeklyEventDealObjectiveFailedPopup();  // by the game, when it is over
    virtual void ShowWeeklyEventSoftFailPopup();                             // its objective is out of reach
    virtual Ref<QDZMessageBoxController> CreateWeeklyEventSoftFailPopup(const char* argPopupName);

    // --- The objective of the deal, below the header; null where the game has no screens ---
    QDZObjectiveHeaderController* ObjectiveHeader() const { return objectiveHeader.Get(); }
    void ShowObjective(const QDZObjectiveGoal& argGoal, const QDZObjectiveHeaderTheme* argTheme);
    void SetObjectiveShown(bool argIsShown);  // goes by itself when the deal is over

    QDZWeeklyEventsPlayfieldButtonController* EventButton() const { return eventButton.Get(); }  // likewise
    void DismissPlayMenu();
    bool IsCrossPromoTrayClosed() const;  // or there is none

    // --- The map ---
    virtual void ShowWeeklyEventsPopup();  // the way into the event from any button
    // After a deal that was won the badge it earned is shown first, then the way to the next level.
    void ShowWeeklyEventSagaMap(bool argUnlockNextLevel);
    void ShowWeeklyEventsGameWonPopup() { ShowWeeklyEventSagaMap(true); }  // the map says it all
    void DismissSagaMap();
    QDZISagaMapScreen* SagaMapScreen() const { return sagaMapScreen.Get(); }  // from opening until it has gone
    bool IsSagaMapEnabled() const { return SagaMapScreen() != nullptr; }
    virtual void OnWeeklyEventSagaMapPlayButtonClicked();
    virtual void HandleGoalsButtonPressed() {}  // a game with daily goals opens their screen
    void ShowWeeklyEventsBadgeScreen();

    // Nobody touches anything until the map has shown what it has to show, or has gone.
    void BlockInputForMap();
    void ReleaseInput();
    void DoFirstUpdate();
    void DoUpdate();

protected:
    QDZWeeklyEventsManager& events;

private:
    struct Prompt;
    void Show(const Prompt& argPrompt);
    void OnNewEventPlayPressed();
    void OnBlockerPlayPressed();
    void OnMapButtonClicked(QDZSagaMapButton argButton);
    void OnWeeklyEventSagaMapEarnBadgeAnimationCompleted(bool argWasShown);
    static QDZStandardUIManager* Screens();  // null in a test without any

    Ref<QDZObjectiveHeaderController> objectiveHeader;
    Ref<QDZWeeklyEventsPlayfieldButtonController> eventButton;
    Ref<QDZISagaMapScreen> sagaMapScreen;
    Ref<QDZWeeklyEventsBadgesScreenController> badgesScreen;  // made for its first showing
    bool isObjectiveShown = false;
    bool isInputBlocked = false;
};

}  // namespace QDZ
