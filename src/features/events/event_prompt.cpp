#include "features/events/event_prompt.h"

#include "features/events/events_analytics.h"
#include "features/events/events_manager.h"
#include "localization/loc_key.h"

namespace QDZ {

using Elements = QDZWeeklyEventsPromptElements;

void Elements::ShowTimer(bool argIsShown) {
    const BadgePlace& place = argIsShown ? parts.badgeOverTimer : parts.badgeAlone;
    parts.timer->SetActive(argIsShown);
    parts.badge->GetNode().SetLocalScale({place.scale, place.scale, 1.0f});
    parts.badge->GetRect().SetAnchoredPosition({0.0f, place.aboveMiddle});
}

void QDZWeeklyEventsPromptController::SetUpElements(Elements& argElements) {
    Listen(argElements.parts.playButton->onClick, [this] { config.onPlayButtonPressed(); });
    Listen(argElements.parts.closeButton->onClick, [this] { config.onCloseButtonPressed(); });
}

void QDZWeeklyEventsPromptController::SetText(Ref<Label> Elements::Parts::*argLabel, const std::string& argText) {
    ForEachLayout([&](Elements& argElements) { (argElements.parts.*argLabel)->SetText(argText); });
}

void QDZWeeklyEventsPromptController::Configure(Config argConfig) {
    config = std::move(argConfig);
    SetText(&Elements::Parts::titleText, config.titleText);
    SetText(&Elements::Parts::mainText, config.mainText);
    const bool hasPicture = !config.image.empty();
    const auto picture = hasPicture ? pictures::Find(config.image) : nullptr;
    const std::string decoration = config.showPlayButtonDecoration ? "<sprite=\"icon_video\"> " : "";
    ForEachLayout([&](Elements& argElements) {
        const Elements::Parts& parts = argElements.parts;
        parts.picture->ShowOrHide(picture);
        parts.badge->GetNode().SetActive(!hasPicture);
        argElements.ShowTimer(config.showTimer);
        const auto setButton = [](KRTTMPButton& argButton, const std::string& argText) {
            argButton.GetNode().SetActive(!argText.empty());
            argButton.label->SetText(argText);
        };
        setButton(*parts.playButton, config.playText.empty() ? config.playText : decoration + config.playText);
        setButton(*parts.closeButton, config.closeText);
    });
    if (!hasPicture) ShowBadgeOf(config.eventDefinition);
}

void QDZWeeklyEventsPromptController::ShowBadgeOf(const QDZWeeklyEventDefinition* argEvent) {
    const std::string year = std::to_string(QDZWeeklyEventsManager::instance->CurrentEventStartDate().Year());
    ForEachLayout([&](Elements& argElements) {
        argElements.parts.badge->SetEvent(argEvent ? argEvent->eventResources.BadgeTexture() : nullptr,
                                          QDZWeeklyEventBadgeStatus::NONE, year);
    });
}

void QDZWeeklyEventsPromptController::ViewWillBeShown() {
    QDZWeeklyEventsManager::instance->OnEventRefreshed +=
        {this, &QDZWeeklyEventsPromptController::UpdateWeeklyEventPromptInfo};
}

void QDZWeeklyEventsPromptController::ViewWillBeDismissed() {
    if (!QDZWeeklyEventsManager::instance) return;
    QDZWeeklyEventsManager::instance->OnEventRefreshed -=
        {this, &QDZWeeklyEventsPromptController::UpdateWeeklyEventPromptInfo};
}

void QDZWeeklyEventsPromptController::DoUpdate(KRTTimeVals) {
    if (!config.showTimer || !QDZWeeklyEventsManager::instance) return;
    const int secondsLeft = static_cast<int>(QDZWeeklyEventsManager::instance->ApproxSecondsToRefreshTime());
    if (secondsLeft == std::exchange(prevTimeLeftSeconds, secondsLeft)) return;
    SetText(&Elements::Parts::textCountdownTimer, QDZWeeklyEventsManager::instance->GetTimeLeftString(true, false));
}

void QDZWeeklyEventsPromptController::UpdateWeeklyEventPromptInfo() {
    const QDZWeeklyEventDefinition* event = QDZWeeklyEventsManager::instance->GetCurrentEventDefinition();
    if (!event) return;
    const std::string& place = event->GetEventLocationName();
    ShowBadgeOf(event);
    using LocStringExtentions::Format;
    SetText(&Elements::Parts::titleText, Format(LocKey::QDZ_SPECIAL_EVENTS_POP_UP_ACTIVE_EVENT_TITLE, place));
    SetText(&Elements::Parts::mainText, Format(LocKey::QDZ_NEW_EVENT_PROMPT_BODY, place));
}

// --- The dialog for new events ---

void QDZWeeklyEventsNewEventPromptController::ViewWillBeShown() {
    using namespace QDZWeeklyEventsAnalyticsEvents;
    Configure({.playText = LocStringExtentions::Get(LocKey::QDZ_PLAY_NOW),
               .closeText = LocStringExtentions::Get(LocKey::QDZ_TRY_LATER),
               .showTimer = true,
               .onPlayButtonPressed = {this,
                                       [this] {
                                           onPlayButtonPressed();
                                           LogPopupClicked(WEEKLY_EVENT_FIRST_PROMPT, WEEKLY_EVENT_PROMPT_PLAY_NOW);
                                       }},
               .onCloseButtonPressed = {this,
                                        [this] {
                                            Dismiss();
                                            LogPopupClicked(WEEKLY_EVENT_FIRST_PROMPT, WEEKLY_EVENT_PROMPT_TRY_LATER);
                                        }},
               .viewWasShown = [] { LogPopupShown(WEEKLY_EVENT_FIRST_PROMPT); }});
    UpdateWeeklyEventPromptInfo();
    QDZWeeklyEventsPromptController::ViewWillBeShown();
}

}  // namespace QDZ
