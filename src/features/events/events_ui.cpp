#include "features/events/events_ui.h"

#include "audio/feature_audio_manager.h"
#include "features/events/event_prompt.h"
#include "features/events/events_analytics.h"
#include "features/events/events_manager.h"
#include "localization/loc_key.h"
#include "localization/localization.h"
#include "screens/play_menu.h"
#include "screens/standard_ui_manager.h"
#include "services/crosspromo/tray_controller.h"

#include <algorithm>

namespace QDZ {

using namespace QDZWeeklyEventsAnalyticsEvents;

// One of the dialogs, with its names for analytics. Both buttons also close the dialog.
struct QDZWeeklyEventsUI::Prompt {
    const char* name;
    QDZWeeklyEventsPromptController::Config config;
    const char* playOption = nullptr;
    const char* closeOption = nullptr;
};

namespace {

std::string Text(LocKey argKey) {
    return LocStringExtentions::Get(argKey);
}
template <typename... Values>
std::string Text(LocKey argKey, const Values&... argValues) {
    return LocStringExtentions::Format(argKey, argValues...);
}

}  // namespace

QDZWeeklyEventsUI::QDZWeeklyEventsUI(QDZWeeklyEventsManager& argEvents) : events(argEvents) {
    templates::Register(kEventButtonTemplate);
    templates::Register(kWeeklyEventsPromptTemplate);
    templates::Register(kWeeklyEventsBadgesScreenTemplate);
}

QDZStandardUIManager* QDZWeeklyEventsUI::Screens() {
    return QDZStandardUIManager::QdzInstance();
}

// --- Prompts ---

void QDZWeeklyEventsUI::Show(const Prompt& argPrompt) {
    QDZStandardUIManager* screens = Screens();
    if (!screens) return;
    const auto prompt = screens->InstantiateMultiLayoutUI<QDZWeeklyEventsPromptController>(
        screens->PrefabDefs().weeklyEventNewEventPromptPath);
    QDZWeeklyEventsPromptController::Config config = argPrompt.config;
    const auto closing = [this, prompt, name = argPrompt.name](const Action& argAction, const char* argOption) {
        return Action(this, [=] {
            argAction();
            prompt->Dismiss();
            LogPopupClicked(name, argOption);
        });
    };
    config.onPlayButtonPressed = closing(config.onPlayButtonPressed, argPrompt.playOption);
    config.onCloseButtonPressed = closing(config.onCloseButtonPressed, argPrompt.closeOption);
    config.viewWasShown = [name = argPrompt.name] { LogPopupShown(name); };
    prompt->Configure(std::move(config));
    screens->ShowView(prompt);
}

void QDZWeeklyEventsUI::ShowWeeklyEventsNewEventPrompt() {
    const QDZWeeklyEventDefinition* event = events.GetCurrentEventDefinition();
    if (!event) return;
    const std::string& place = event->GetEventLocationName();
    Show({.name = WEEKLY_EVENT_FIRST_PROMPT,
          .config = {.titleText = Text(LocKey::QDZ_SPECIAL_EVENTS_POP_UP_ACTIVE_EVENT_TITLE, place),
                     .mainText = Text(LocKey::QDZ_WEEKLY_EVENTS_BEGIN_POPUP_BODY, place),
                     .playText = Text(LocKey::QDZ_PLAY_NOW),
                     .closeText = Text(LocKey::QDZ_TRY_LATER),
                     .eventDefinition = event,
                     .showTimer = true,
                     .onPlayButtonPressed = {this, &QDZWeeklyEventsUI::OnNewEventPlayPressed}},
          .playOption = WEEKLY_EVENT_PROMPT_PLAY_NOW,
          .closeOption = WEEKLY_EVENT_PROMPT_TRY_LATER});
}

void QDZWeeklyEventsUI::OnNewEventPlayPressed() {
    if (events.IsWeeklyEventsDealInProgress()) return;
    DismissPlayMenu();
    if (!events.EventCompleted()) OnWeeklyEventsNewEventPromptTryNowPressed();
}

void QDZWeeklyEventsUI::ShowWeeklyEventsComingSoonPopup() {
    const QDZWeeklyEventDefinition* event = events.GetEventDefinitionByDate(events.DelayedStartDate());
    if (!event) return;
    const std::string date = KRTUtil::GetCultureAppropriateDateTimeString(events.DelayedStartDate());
    Show({.name = WEEKLY_EVENT_COMING_SOON_PROMPT,
          .config = {.titleText = Text(LocKey::QDZ_DEAL_OBJECTIVE_COMING_SOON_POPUP_HEADER),
                     .mainText =
                         Text(LocKey::QDZ_DEAL_OBJECTIVE_COMING_SOON_POPUP_BODY, event->GetEventLocationName(), date),
                     .closeText = Text(LocKey::QDZ_WEEKLY_EVENTS_COMING_SOON_BUTTON),
                     .eventDefinition = event},
          .closeOption = WEEKLY_EVENT_PROMPT_AWESOME});
}

void QDZWeeklyEventsUI::ShowWeeklyEventsEndingSoonPopup() {
    const QDZWeeklyEventDefinition* event = events.GetCurrentEventDefinition();
    if (!event) return;
    Show({.name = WEEKLY_EVENT_ENDING_SOON_PROMPT,
          .config = {.titleText = Text(LocKey::QDZ_WEEKLY_EVENTS_ENDING_SOON_POPUP_HEADER),
                     .mainText = Text(LocKey::QDZ_WEEKLY_EVENTS_ENDING_SOON_POPUP_BODY, event->GetEventLocationName()),
                     .playText = Text(LocKey::QDZ_PLAY_NOW),
                     .closeText = Text(LocKey::QDZ_GENERIC_NOT_NOW),
                     .eventDefinition = event,
                     .showTimer = true,
                     .onPlayButtonPressed = {this, &QDZWeeklyEventsUI::OnWeeklyEventsNewEventPromptTryNowPressed}},
          .playOption = WEEKLY_EVENT_PROMPT_PLAY_NOW,
          .closeOption = WEEKLY_EVENT_PROMPT_NOT_NOW});
}

void QDZWeeklyEventsUI::ShowEndEventPopup() {
    const QDZWeeklyEventDefinition* event = events.GetPreviousEventDefinition();
    if (!event) return;
    const std::string& place = event->GetEventLocationName();
    Show({.name = WEEKLY_EVENT_ENDED_PROMPT,
          .config = {.titleText = Text(LocKey::QDZ_WEEKLY_EVENTS_ENDED_POPUP_HEADER, place),
                     .mainText = Text(LocKey::QDZ_WEEKLY_EVENTS_ENDED_POPUP_BODY, place),
                     .playText = Text(LocKey::QDZ_PLAY_NOW),
                     .closeText = Text(LocKey::QDZ_WEEKLY_EVENTS_NOT_NOW_BUTTON),
                     .eventDefinition = event,
                     .onPlayButtonPressed = {this, &QDZWeeklyEventsUI::OnWeeklyEventsNewEventPromptTryNowPressed}},
          .playOption = WEEKLY_EVENT_PROMPT_PLAY_NOW,
          .closeOption = WEEKLY_EVENT_PROMPT_NOT_NOW});
}

void QDZWeeklyEventsUI::ShowWeeklyEventSagaMapBlockerPopup(int argLevel) {
    Show({.name = WEEKLY_EVENT_BLOCKER_PROMPT,
          .config = {.titleText = Text(LocKey::QDZ_GENERAL_LEVEL_X, argLevel),
                     .mainText = Text(LocKey::QDZ_WEEKLY_EVENTS_COME_BACK_TOMORROW_OR_WATCH_RV),
                     .playText = Text(LocKey::QDZ_WEEKLY_EVENTS_POPUP_BLOCKER_WATCH_RV_BUTTON),
                     .closeText = Text(LocKey::QDZ_CLOSE),
                     .image = events.GetBlockerMessageBoxImagePath(),
                     .showPlayButtonDecoration = true,
                     .onPlayButtonPressed = {this, &QDZWeeklyEventsUI::OnBlockerPlayPressed}},
          .playOption = WEEKLY_EVENT_PROMPT_UNLOCK_LEVELS,
          .closeOption = WEEKLY_EVENT_PROMPT_CLOSE});
}

void QDZWeeklyEventsUI::OnBlockerPlayPressed() {
    OnWeeklyEventSagaMapBlockerPopupPlayButtonPressed();
    Log(WEEKLY_EVENT_MAP_UNLOCK_EVENTS_CLICK);
}

void QDZWeeklyEventsUI::OnWeeklyEventSagaMapBlockerPopupPlayButtonPressed() {
    QDZWeeklyEventsManager::LogFeatureEnabledError("OnWeeklyEventSagaMapBlockerPopupPlayButtonPressed");
}

void QDZWeeklyEventsUI::OnWeeklyEventsNewEventPromptTryNowPressed() {
    DismissPlayMenu();
    if (QDZStandardUIManager* screens = Screens()) screens->FinishCurrOutTweener();
    ShowWeeklyEventsPopup();
}

void QDZWeeklyEventsUI::DismissPlayMenu() {
    QDZStandardUIManager* screens = Screens();
    if (screens && screens->PlayMenu()) screens->DismissView(screens->PlayMenu());
}

bool QDZWeeklyEventsUI::IsCrossPromoTrayClosed() const {
    const QDZCrossPromoTrayController* tray = Screens() ? Screens()->CrossPromoTray() : nullptr;
    return !tray || tray->IsTrayClosed();
}

// --- Failed deals ---

Ref<QDZMessageBoxController> QDZWeeklyEventsUI::ShowWeeklyEventDealObjectiveFailedPopup() {
    QDZStandardUIManager* screens = Screens();
    if (!screens) return nullptr;
    const bool eases = events.WillNextDealEase();
    const std::string question =
        Text(eases ? LocKey::QDZ_DEAL_OBJECTIVE_DIFFERENT_DEAL : LocKey::QDZ_DEAL_OBJECTIVE_TRY_AGAIN);
    const Ref<QDZMessageBoxController> box = screens->CreateMessageBox();
    box->SetTitle(Text(LocKey::QDZ_DEAL_OBJECTIVE_FAIL_POPUP_HEADER)).SetImage("img_messagebox_cry");
    box->SetMainText(events.GetDealObjectiveText() + "\n" + Text(LocKey::QDZ_DEAL_OBJECTIVE_FAIL_POPUP_BODY) + " " +
                     question);
    box->SetButton2Active(false);
    box->SetButton1(Text(eases ? LocKey::QDZ_NEW_DEAL : LocKey::QDZ_RETRY),
                    {this,
                     [this, eases] {
                         events.ReplayOrEaseDealObjective();
                         LogPopupClicked(WEEKLY_EVENT_FAILED,
                                         eases ? WEEKLY_EVENT_OBJECTIVE_NEW_DEAL : WEEKLY_EVENT_OBJECTIVE_RETRY);
                     }},
                    QDZMessageBoxController::Green);
    LogPopupShown(WEEKLY_EVENT_FAILED);
    screens->ShowView(box);
    return box;
}

void QDZWeeklyEventsUI::ShowWeeklyEventSoftFailPopup() {
    const Ref<QDZMessageBoxController> box = CreateWeeklyEventSoftFailPopup(WEEKLY_EVENT_TRY_AGAIN_NO_MOVES);
    if (box && Screens()) Screens()->ShowView(box);
}

Ref<QDZMessageBoxController> QDZWeeklyEventsUI::CreateWeeklyEventSoftFailPopup(const char*) {
    QDZWeeklyEventsManager::LogFeatureEnabledError("CreateWeeklyEventSoftFailPopup");
    return nullptr;
}

// --- The objective ---

void QDZWeeklyEventsUI::ShowObjective(const QDZObjectiveGoal& argGoal, const QDZObjectiveHeaderTheme* argTheme) {
    if (!objectiveHeader) return;
    try {
        objectiveHeader->Configure(argGoal, argTheme);
    } catch (const std::exception& error) {
        KRTLogger::LogException(error);
    }
}

void QDZWeeklyEventsUI::SetObjectiveShown(bool argIsShown) {
    isObjectiveShown = argIsShown;
    if (!objectiveHeader) return;
    objectiveHeader->SetObjectiveContainerVisibility(argIsShown);
    if (events.ShouldHideToolbarToShowHeaderObjective()) Screens()->SetToolbarShowing(!argIsShown);
}

// --- The map ---

void QDZWeeklyEventsUI::ShowWeeklyEventsPopup() {
    if (events.ShouldWeeklyEventsBeDelayed()) return ShowWeeklyEventsComingSoonPopup();
    QDZAudioManager::Play(&QDZAudioHooks::sagaMapPlayfieldButton);
    ShowWeeklyEventSagaMap(false);
}

void QDZWeeklyEventsUI::ShowWeeklyEventSagaMap(bool argUnlockNextLevel) {
    QDZISagaMap* map = events.SagaMap();
    if (!map || !Screens() || sagaMapScreen) return;
    map->SetUnlockNextLevelTransitionInProgress(argUnlockNextLevel);
    sagaMapScreen = map->CreateScreen();
    if (!sagaMapScreen) return;
    sagaMapScreen->onButtonClicked += {this, &QDZWeeklyEventsUI::OnMapButtonClicked};
    const QDZWeeklyEventDefinition* event = events.GetCurrentEventDefinition();
    if (event) map->UpdateMarkerSprite(event->eventResources.MarkerSprite());
    QDZAudioManager::Play(&QDZAudioHooks::sagaMapOpen);
    Screens()->ShowView(sagaMapScreen, {.onShown = [] { Log(WEEKLY_EVENT_MAP_SHOWN); }, .isSilent = true});

    const int last = events.DealsInCurrentEvent();
    const int next = events.HighestUnlockedLevel();
    events.OnSagaMapBlockerLevelUpdated();
    if (!argUnlockNextLevel) {
        sagaMapScreen->SetSagaMapToLevel(std::min(next, last), true, true);
        sagaMapScreen->SetSagaMapLevelMarkerToLevel(std::min(next, last));
        return;
    }
    // Before any animation, the marker is at the level that was won. The map shows that level, too, unless the next one
    // reveals a picture.
    BlockInputForMap();
    const int won = next - 1;
    sagaMapScreen->SetSagaMapToLevel(std::min(events.IsDecorationLevel(next) ? next : won, last), true, true);
    sagaMapScreen->SetSagaMapLevelMarkerToLevel(std::min(won, last));
    map->ShowPathToHighestLevelLocked();
    Log(events.EventCompleted() ? WEEKLY_EVENT_COMPLETE : WEEKLY_EVENT_PROGRESS);
    sagaMapScreen->AttemptShowBadgeEarnedAnimation(
        {.levelWon = won,
         .eventDefinition = event,
         .eventsData = &events.Data(),
         .status = events.GetBadgeStatusForLevel(won),
         .eventCompleted = events.EventCompleted(),
         .eventStartYear = std::to_string(events.CurrentEventStartDate().Year())},
        {this, &QDZWeeklyEventsUI::OnWeeklyEventSagaMapEarnBadgeAnimationCompleted});
}

void QDZWeeklyEventsUI::OnWeeklyEventSagaMapEarnBadgeAnimationCompleted(bool) {
    if (events.EventCompleted()) {
        ReleaseInput();
        ShowWeeklyEventsBadgeScreen();
    } else {
        events.TransitionSagaMapFromLastLevelToCurrentLevel({this, &QDZWeeklyEventsUI::ReleaseInput});
    }
}

void QDZWeeklyEventsUI::DismissSagaMap() {
    if (sagaMapScreen && Screens()) Screens()->DismissView(sagaMapScreen);
}

void QDZWeeklyEventsUI::OnMapButtonClicked(QDZSagaMapButton argButton) {
    switch (argButton) {
        case QDZSagaMapButton::Play:
            return OnWeeklyEventSagaMapPlayButtonClicked();
        case QDZSagaMapButton::Home:
            return Log(WEEKLY_EVENT_MAP_HOME_CLICK);
        case QDZSagaMapButton::Goals:
            return HandleGoalsButtonPressed();
        case QDZSagaMapButton::Badges:
            ShowWeeklyEventsBadgeScreen();
            return Log(WEEKLY_EVENT_MAP_BADGES_BUTTON_CLICK);
    }
}

void QDZWeeklyEventsUI::OnWeeklyEventSagaMapPlayButtonClicked() {
    const bool isBlocked = events.IsCurrentLevelBlocked();
    LogPlayButtonClicked(WEEKLY_EVENT_MAP_PLAY_CLICK, isBlocked);
    if (isBlocked) Log(WEEKLY_EVENT_MAP_UNLOCK_EVENTS_CLICK);
    events.PlayNextLevelOnSagaMap(false);
}

void QDZWeeklyEventsUI::ShowWeeklyEventsBadgeScreen() {
    QDZStandardUIManager* screens = Screens();
    if (!screens) return;
    if (!badgesScreen) {
        badgesScreen = screens->InstantiateMultiLayoutUI<QDZWeeklyEventsBadgesScreenController>(
            screens->PrefabDefs().weeklyEventsBadgeScreenPath);
    }
    screens->ShowView(badgesScreen);
}

void QDZWeeklyEventsUI::BlockInputForMap() {
    isInputBlocked = true;
    if (Screens()) Screens()->DisableInput();
    if (sagaMapScreen) sagaMapScreen->SetPlayButtonEnabled(false, !events.EventCompleted());
}

void QDZWeeklyEventsUI::ReleaseInput() {
    if (!std::exchange(isInputBlocked, false)) return;
    if (Screens()) Screens()->EnableInput();
    if (sagaMapScreen) sagaMapScreen->SetPlayButtonEnabled(true, !events.EventCompleted());
}

void QDZWeeklyEventsUI::DoFirstUpdate() {
    QDZStandardUIManager* screens = Screens();
    if (!screens || objectiveHeader) return;
    objectiveHeader = screens->InstantiateMultiLayoutUI(kObjectiveHeaderTemplate);
    screens->AddPersistentView(objectiveHeader);
    eventButton = screens->InstantiateMultiLayoutUI<QDZWeeklyEventsPlayfieldButtonController>(
        screens->PrefabDefs().weeklyEventPlayfieldButtonPath);
    eventButton->GetNode().SetSiblingIndex(1);
    screens->AddPersistentView(eventButton);
}

void QDZWeeklyEventsUI::DoUpdate() {
    if (eventButton) eventButton->UpdateButton();
    const bool isAnimating = objectiveHeader && objectiveHeader->IsAnimating();
    if (isObjectiveShown && !isAnimating && !events.CurrentDealIsWeeklyEventsDeal()) SetObjectiveShown(false);
    if (!sagaMapScreen) return ReleaseInput();
    sagaMapScreen->UpdateTimeLeftLabel(static_cast<int>(events.ApproxSecondsToRefreshTime()),
                                       events.GetTimeLeftString(true, false));
}

}  // namespace QDZ
