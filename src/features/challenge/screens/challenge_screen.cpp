#include "features/challenge/screens/challenge_screen.h"

#include "app/app_manager.h"
#include "app/device.h"
#include "audio/feature_audio_manager.h"
#include "features/challenge/challenge_manager.h"
#include "foundation/date_functions.h"
#include "localization/loc_key.h"
#include "localization/localization.h"
#include "ui/kit.h"
#include "ui/message_box_config.h"
#include "ui/ui_manager.h"

namespace QDZ {

namespace {

constexpr Color kSolvedOnTime = Color::Hex(0xB5EE7C);
constexpr const char* NOTIFICATIONS_ENABLED_ANALYTIC_TYPE = "Clicks";

std::string Text(LocKey argKey) {
    return LocStringExtentions::Get(argKey);
}

}  // namespace

// --- One layout ---

void QDZDailyChallengeElements::Refresh() {
    parts.calendar->Refresh();
    parts.trophyMeter->SetStateImmediate(SelectedDay(), 0);
    parts.totalCrownsEarnedLabel->SetText(LocStringExtentions::Format(
        LocKey::QDZ_CROWNS_TOTAL,
        KRTLocalization::CurrentCulture().Number(parts.calendar->Archives().GetTotalNumOfCompletedChallenges())));
    parts.notificationsToggle->SetIsOnQuietly(TheDailyChallenge().NotificationsEnabled());
    parts.themedElements->SetTheme(SelectedDay().Month());
    RefreshChallengeDetails();
}

void QDZDailyChallengeElements::SelectMonth(DateTime argMonth) {
    if (!TheDailyChallenge().CanViewMonth(argMonth)) return;
    SelectDay(TheDailyChallenge().GetBestAvailableDailyChallengeDateInMonth(argMonth));
}

void QDZDailyChallengeElements::SelectDay(DateTime argDay) {
    if (KRTUtil::GetMonthDifference(argDay, SelectedDay()) != 0) {
        parts.headerLabel->SetText(KRTLocalization::GetMonthName(argDay.Month(), true));
        parts.trophyMeter->SetStateImmediate(argDay, 0);
        parts.themedElements->SetTheme(argDay.Month());
    }
    parts.calendar->SelectDay(argDay);
    parts.previousMonthButton->SetShowDisabled(!TheDailyChallenge().CanViewMonth(argDay.AddMonths(-1)));
    parts.nextMonthButton->SetShowDisabled(!TheDailyChallenge().CanViewMonth(argDay.AddMonths(1)));
    RefreshChallengeDetails();
}

void QDZDailyChallengeElements::RefreshChallengeDetails() {
    const DateTime day = SelectedDay();
    const DateTime today = parts.calendar->Today();
    parts.todayLabel->SetText(
        Text(day == today ? LocKey::QDZ_DAILY_CHALLENGES_TODAY : LocKey::QDZ_DAILY_CHALLENGES_FUTURE));
    parts.todayLabel->GetNode().SetActive(day >= today);
    // Capitalised as usual in each language: many write months in lower case.
    parts.dateLabel->SetText(LocStringExtentions::Format(
        LocKey::KRT_MONTH_AND_DATE, KRTLocalization::GetMonthAbbreviation(day.Month()), day.Day()));
    const QDZDailyChallengeDayRecord record = parts.calendar->Archives().GetRecordForDay(day);
    SetDateStatusLabel(record);
    parts.solvedIcon->SetStatus(record);

    const bool isRedeal = record.IsCompleted() || TheDailyChallenge().IsDailyChallengeInProgress(day);
    const bool isStarDay = TheDailyChallenge().IsDateStarDay(day);
    for (const Ref<KRTTMPButton>& button : {parts.playButton, parts.starButton}) {
        button->label->SetText(Text(isRedeal ? LocKey::QDZ_REDEAL : LocKey::QDZ_PLAY));
    }
    parts.starButton->GetNode().SetActive(isStarDay);
    parts.playButton->GetNode().SetActive(!isStarDay);
    parts.playButtonFlasher->GetNode().SetActive(!isStarDay);
    if (!isStarDay) parts.playButtonFlasher->SetFlashing(true, 0.9f, 1.5f, 0.2f, true);
}

void QDZDailyChallengeElements::SetDateStatusLabel(const QDZDailyChallengeDayRecord& argRecord) {
    const bool isOnTime = argRecord.status == QDZDailyChallengeDayStatus::CompletedOnTime;
    parts.solvedStateLabel->SetText(Text(argRecord.IsCompleted() ? LocKey::QDZ_SOLVED : LocKey::QDZ_UNSOLVED));
    parts.solvedStateLabel->SetColor(isOnTime ? kSolvedOnTime : kit::kSoftIvory);
}

void QDZDailyChallengeElements::UnloadResources() {
    parts.themedElements->UnloadCurrentTheme();
    parts.solvedIcon->UnloadResources();
    parts.trophyMeter->UnloadResources();
}

// --- The screen ---

void QDZDailyChallengeController::Init(const KRTLayout& argCurrentLayout, const KRTLayout& argSupportedLayouts,
                                       const KRTITimeProvider& argTimeProvider,
                                       const QDZDailyChallengeArchives& argArchives) {
    QDZChallengeFullScreen::Init(argCurrentLayout, argSupportedLayouts, argTimeProvider, argArchives);
    ForEachLayout([&](const QDZDailyChallengeElements& argElements) {
        argElements.parts.calendar->Init(argTimeProvider, argArchives);
    });
    PopulateCalendar(Today());
    Listen(TheDailyChallenge().onNotificationsDisabledExternally, [this] { ShowNotifications(false); });
    if (KRTAppManager* app = KRTAppManager::instance.Get()) {
        app->FrameRateLimiter().AddFrameRateLimiterBlocker({this, &QDZDailyChallengeController::IsStarButtonShown});
    }
}

void QDZDailyChallengeController::SetUpElements(QDZDailyChallengeElements& argElements) {
    const QDZDailyChallengeElements::Parts& parts = argElements.parts;
    Listen(parts.calendar->onNewDaySelected, [this](DateTime argDay) {
        SelectDay(argDay);
        QDZAudioManager::Play(&QDZAudioHooks::defaultButtonTapSound);
    });
    Listen(parts.doneButton->onClick, [this] { delOnDoneButtonPressed(); });
    Listen(parts.helpButton->onClick, [this] { delOnHelpButtonPressed(); });
    for (const Ref<KRTTMPButton>& button : {parts.playButton, parts.starButton}) {
        Listen(button->onClick, [this] { onPlayButtonPressed(SelectedDay()); });
    }
    for (const auto& [button, step] : {std::pair{parts.previousMonthButton, -1}, {parts.nextMonthButton, 1}}) {
        Listen(button->TargetButton()->GetNode().Get<Button>()->onClick,
               [this, button = button, step = step] { HandleMonthButton(*button, step); });
    }
    Listen(parts.notificationsToggle->onValueChanged, [this](bool argIsOn) { HandleNotificationsToggle(argIsOn); });
}

void QDZDailyChallengeController::PopulateCalendar(DateTime argMonth) {
    ForEachLayout([&](QDZDailyChallengeElements& argElements) { argElements.SelectMonth(argMonth); });
}

void QDZDailyChallengeController::SelectDay(DateTime argDay) {
    ForEachLayout([&](QDZDailyChallengeElements& argElements) { argElements.SelectDay(argDay); });
}

void QDZDailyChallengeController::RefreshCalendar() {
    ForEachLayout([](QDZDailyChallengeElements& argElements) { argElements.Refresh(); });
}

void QDZDailyChallengeController::SetTrophyMeterButtonCallback(const Action& argAction) {
    const Action open{this, [this, argAction] {
                          argAction();
                          ForEachLayout([](const QDZDailyChallengeElements& argElements) {
                              argElements.parts.trophyMeter->UpdateButtonBadge();
                          });
                      }};
    ForEachLayout([&](const QDZDailyChallengeElements& argElements) {
        argElements.parts.trophyMeter->SetInteractionCallback(open);
    });
}

void QDZDailyChallengeController::SetLeaderboardButtonCallback(const Action& argAction) {
    ForEachLayout([&](const QDZDailyChallengeElements& argElements) {
        argElements.parts.leaderboardButton->onClick.Clear();
        argElements.parts.leaderboardButton->onClick.Add(argAction);
    });
}

void QDZDailyChallengeController::SetLeaderboardButtonVisible(bool argIsVisible) {
    ForEachLayout([&](const QDZDailyChallengeElements& argElements) {
        argElements.parts.leaderboardButton->GetNode().SetActive(argIsVisible);
    });
}

bool QDZDailyChallengeController::IsStarButtonShown() const {
    const QDZDailyChallengeElements* shown = CurrentlyDisplayedElement();
    return shown && shown->parts.starButton->IsActiveAndEnabled();
}

// --- Months ---

void QDZDailyChallengeController::HandleMonthButton(const KRTButtonVisualDisable& argButton, int argStep) {
    if (!argButton.ShowDisabled()) return TurnMonth(argStep);
    const LocKey reason =
        argStep < 0 ? LocKey::QDZ_DAILY_CHALLENGE_NO_PAST_MONTH : LocKey::QDZ_DAILY_CHALLENGE_NO_FUTURE_MONTH;
    KRTUIManager::instance->ShowMessageBox({.headerText = Text(LocKey::QDZ_DAILY_CHALLENGES),
                                            .bodyText = Text(reason),
                                            .button1Text = Text(LocKey::QDZ_OK),
                                            .button1Color = message_box::kBlue});
}

void QDZDailyChallengeController::TurnMonth(int argStep) {
    const DateTime before = SelectedDay();
    PopulateCalendar(KRTUtil::GetFirstDayOfMonth(before).AddMonths(argStep));
    if (KRTUtil::GetMonthDifference(before, SelectedDay()) != 0) {
        CurrentlyDisplayedElement()->parts.calendar->SlideIn(argStep);
        onMonthSelected.Trigger(KRTUtil::GetFirstDayOfMonth(SelectedDay()));
    }
    QDZAudioManager::Play(&QDZAudioHooks::defaultButtonTapSound);
}

// --- Reminders ---

void QDZDailyChallengeController::ShowNotifications(bool argAreEnabled) {
    ForEachLayout([&](const QDZDailyChallengeElements& argElements) {
        argElements.parts.notificationsToggle->SetIsOnQuietly(argAreEnabled);
    });
}

void QDZDailyChallengeController::HandleNotificationsToggle(bool argIsOn) {
    QDZAudioManager::Play(&QDZAudioHooks::defaultSettingChangedSound);
    ShowNotifications(argIsOn);
    if (!argIsOn) return TheDailyChallenge().DisableNotifications();
    TheDailyChallenge().EnableNotifications({this,
                                             [this](bool argIsAllowed) {
                                                 ShowNotifications(argIsAllowed);
                                                 if (!argIsAllowed) OfferNotificationsPage();
                                             }},
                                            NOTIFICATIONS_ENABLED_ANALYTIC_TYPE, true);
}

void QDZDailyChallengeController::OfferNotificationsPage() {
    const Action open{this, [this] {
                          TheDailyChallenge().EnableNotifications(nullptr, NOTIFICATIONS_ENABLED_ANALYTIC_TYPE, false);
                          ShowNotifications(true);
                          KRTUtil::OpenAppNotificationsPage();
                      }};
    KRTUIManager::instance->ShowMessageBox({.headerText = Text(LocKey::QDZ_ALLOW_NOTIFICATIONS_TITLE),
                                            .bodyText = Text(LocKey::QDZ_ALLOW_NOTIFICATIONS_MESSAGE),
                                            .iconResourceName = "img_messagebox_warning",
                                            .button1Text = Text(LocKey::QDZ_NO_THANKS),
                                            .button1Color = message_box::kGrey,
                                            .button2Text = Text(LocKey::QDZ_YES),
                                            .button2Color = message_box::kGreen,
                                            .button2Action = open});
}

// --- Showing ---

void QDZDailyChallengeController::ViewWillBeShown() {
    RefreshCalendar();
}

void QDZDailyChallengeController::ViewWasShown() {
    TheDailyChallenge().OnUIShown();
    if (std::exchange(TheDailyChallenge().hasViewedDailyChallengeMenu, true)) {
        TheDailyChallenge().AttemptDisplayDailyChallengeMonthExpirationPopup();
    } else {
        delOnHelpButtonPressed();
        TheDailyChallenge().onFTUEDaily.Trigger();
    }
}

void QDZDailyChallengeController::ViewWillBeDismissed() {
    if (KRTAppManager* app = KRTAppManager::instance.Get()) {
        app->FrameRateLimiter().RemoveFrameRateLimiterBlocker({this, &QDZDailyChallengeController::IsStarButtonShown});
    }
}

void QDZDailyChallengeController::ViewWasDismissed() {
    ForEachLayout([](QDZDailyChallengeElements& argElements) { argElements.UnloadResources(); });
}

}  // namespace QDZ
