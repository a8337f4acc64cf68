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

// The screens of weekly events: dialogs, the map and the badges. The manager decides when to show them. Games with
// their own dialogs or buttons derive their own class.
class QDZWeeklyEventsUI : public Tracked {
public:
    explicit QDZWeeklyEventsUI(QDZWeeklyEventsManager& argEvents);  // must outlive this object
    virtual ~QDZWeeklyEventsUI() = default;

    // --- Prompts ---
    void ShowWeeklyEventsNewEventPrompt();
    void ShowWeeklyEventsComingSoonPopup();
    void ShowWeeklyEventsEndingSoonPopup();
    void ShowEndEventPopup();
    void ShowWeeklyEventSagaMapBlockerPopup(int argLevel);
    virtual void OnWeeklyEventsNewEventPromptTryNowPressed();
    virtual void OnWeeklyEventSagaMapBlockerPopupPlayButtonPressed();

    // --- Failed deals ---
    Ref<QDZMessageBoxController> ShowWeeklyEventDealObjectiveFailedPopup();  // called by the game when the deal ends
    virtual void ShowWeeklyEventSoftFailPopup();                             // the objective can no longer be achieved
    virtual Ref<QDZMessageBoxController> CreateWeeklyEventSoftFailPopup(const char* argPopupName);

    // --- The objective of the deal, below the header; null if the game has no screens ---
    QDZObjectiveHeaderController* ObjectiveHeader() const { return objectiveHeader.Get(); }
    void ShowObjective(const QDZObjectiveGoal& argGoal, const QDZObjectiveHeaderTheme* argTheme);
    void SetObjectiveShown(bool argIsShown);  // hidden automatically when the deal has ended

    QDZWeeklyEventsPlayfieldButtonController* EventButton() const { return eventButton.Get(); }  // null without screens
    void DismissPlayMenu();
    bool IsCrossPromoTrayClosed() const;  // also true if there is no tray

    // --- The map ---
    virtual void ShowWeeklyEventsPopup();  // called by every button that opens the event
    // argUnlockNextLevel is set after a won deal: the map first shows an earned badge, then the path to the next level.
    void ShowWeeklyEventSagaMap(bool argUnlockNextLevel);
    void ShowWeeklyEventsGameWonPopup() { ShowWeeklyEventSagaMap(true); }  // there is no separate popup
    void DismissSagaMap();
    QDZISagaMapScreen* SagaMapScreen() const { return sagaMapScreen.Get(); }  // null while the map is closed
    bool IsSagaMapEnabled() const { return SagaMapScreen() != nullptr; }
    virtual void OnWeeklyEventSagaMapPlayButtonClicked();
    virtual void HandleGoalsButtonPressed() {}  // games with daily goals open their screen here
    void ShowWeeklyEventsBadgeScreen();

    // Blocks all input until the map has finished its animations or is closed.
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
    static QDZStandardUIManager* Screens();  // null in tests without screens

    Ref<QDZObjectiveHeaderController> objectiveHeader;
    Ref<QDZWeeklyEventsPlayfieldButtonController> eventButton;
    Ref<QDZISagaMapScreen> sagaMapScreen;
    Ref<QDZWeeklyEventsBadgesScreenController> badgesScreen;  // created when it is first shown
    bool isObjectiveShown = false;
    bool isInputBlocked = false;
};

}  // namespace QDZ
