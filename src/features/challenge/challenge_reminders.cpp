#include "features/challenge/challenge_manager.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "services/notifications/notification_manager.h"

#include <algorithm>
#include <array>

namespace QDZ {

namespace {

constexpr const char* NOTIFICATION_CHANNEL_ID = "DailyNotificationChannelID";
constexpr const char* NOTIFICATION_FLAG = "isDailyChallengeReminder";

}  // namespace

void QDZDailyChallengeManager::Init(const KRTITimeProvider& argTimeProvider) {
    timeProvider = &argTimeProvider;
    Listen(introPrompt.triggerAnalytic, &QDZDailyChallengeManager::HandleIntroPromptAnalytic);
    Listen(notificationPrompt.sendAnalytic, &QDZDailyChallengeManager::HandleNotificationPromptAnalytic);
    if (!KRTNotificationManager::instance) return;
    KRTNotificationManager::instance->RegisterNotificationChannel(
        {NOTIFICATION_CHANNEL_ID, LocStringExtentions::Get(LocKey::QDZ_DAILY_CHALLENGE_NOTIFICATION_TITLE),
         LocStringExtentions::Get(LocKey::QDZ_DAILY_CHALLENGE_NOTIFICATION_BODY), 2, GetNotificationRequestCodes()});
    VerifyNotificationsEligibility();
}

void QDZDailyChallengeManager::HandleNotificationPromptAnalytic(
    QDZDailyChallengeNotificationPrompt::AnalyticType argType) {
    const std::array events{&onNotificationPrompt1,    &onNotificationPrompt2,    &onNotificationPrompt3,
                            &onNotificationPromptYes1, &onNotificationPromptYes2, &onNotificationPromptYes3};
    events[static_cast<std::size_t>(argType)]->Trigger();
}

void QDZDailyChallengeManager::HandleIntroPromptAnalytic(QDZDailyChallengesIntroPrompter::IntroAnalytic argType) {
    const std::array events{&onIntroPromptShown, &onIntroPromptPlay, &onIntroPromptDismiss};
    events[static_cast<std::size_t>(argType)]->Trigger();
}

void QDZDailyChallengeManager::EnableNotifications(Callback<void(bool)> argOnAnswer, const std::string& argSource,
                                                   bool argAskSystem) {
    const Callback<void(bool)> answer{this, [=, this](bool argIsAllowed) {
                                          if (argIsAllowed && !notificationsEnabled) {
                                              notificationsEnabled = true;
                                              if (!argSource.empty()) onEnabledLocalNotifications.Trigger(argSource);
                                              RefreshNotifications();
                                          }
                                          argOnAnswer(argIsAllowed);
                                      }};
    if (argAskSystem && KRTNotificationManager::instance) {
        KRTNotificationManager::instance->RegisterForLocalNotifications(answer);
    } else {
        answer(true);
    }
}

void QDZDailyChallengeManager::DisableNotifications() {
    if (!std::exchange(notificationsEnabled, false)) return;
    RefreshNotifications();
}

void QDZDailyChallengeManager::VerifyNotificationsEligibility() {
    if (!notificationsEnabled || !KRTNotificationManager::instance ||
        KRTNotificationManager::instance->LocalNotificationsEnabled()) {
        return;
    }
    DisableNotifications();
    onNotificationsDisabledExternally.Trigger();
}

void QDZDailyChallengeManager::RefreshNotifications() {
    if (!KRTNotificationManager::instance) return;
    KRTNotificationManager::instance->CancelLocalNotifications(GetNotificationRequestCodes());
    ScheduleLocalNotificationsIfNeeded(KRTDateTime::Today());
}

void QDZDailyChallengeManager::ScheduleLocalNotificationsIfNeeded(DateTime argFirstDay) {
    if (!notificationsEnabled) return;
    daily_reminders::Texts texts{NOTIFICATION_CHANNEL_ID, {}, GetLargeNotificationIcon(), NOTIFICATION_FLAG};
    std::ranges::fill(texts.bodies, LocStringExtentions::Get(LocKey::QDZ_DAILY_CHALLENGE_NOTIFICATION_BODY));
    if (daily_reminders::Schedule(GetNotificationTimeForDate(argFirstDay), GetNotificationRequestCodes(), texts)) {
        notificationsScheduledDate = argFirstDay;
    }
}

bool QDZDailyChallengeManager::IsNotificationScheduledForDate(DateTime argDate) const {
    return notificationsEnabled && std::ranges::any_of(daily_reminders::kDays, [&](int argDays) {
               return notificationsScheduledDate.Date().AddDays(argDays) == argDate.Date();
           });
}

DateTime QDZDailyChallengeManager::GetNotificationTimeForDate(DateTime argDate) const {
    return argDate.Date().AddHours(notificationHour).AddMinutes(notificationMinute);
}

void QDZDailyChallengeManager::OnUIShown() {
    onCalendarUiShown.Trigger();
    uiLastShown = timeProvider->CurrentTime();
    RefreshNotifications();
}

}  // namespace QDZ
