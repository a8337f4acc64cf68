#include "app/app_manager.h"
#include "app/device.h"
#include "features/dailygoals/goals_manager.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "screens/standard_ui_manager.h"
#include "services/notifications/notification_manager.h"

namespace QDZ {

namespace {

constexpr const char* NOTIFICATION_CHANNEL_ID = "GoalsNotificationChannelID";
constexpr const char* NOTIFICATION_FLAG = "isNewGoalsReminder";
constexpr int notificationHour = 20;
constexpr std::array NOTIFICATION_DAY_BODY_KEYS{
    LocKey::QDZ_GOAL_NOTIFICATION_D1_BODY, LocKey::QDZ_GOAL_NOTIFICATION_D2_BODY, LocKey::QDZ_GOAL_NOTIFICATION_D3_BODY,
    LocKey::QDZ_GOAL_NOTIFICATION_D7_BODY, LocKey::QDZ_GOAL_NOTIFICATION_D30_BODY};

std::string Text(LocKey argKey) {
    return LocStringExtentions::Get(argKey);
}

void RefreshSettingsMenu() {
    if (QDZStandardUIManager* ui = QDZStandardUIManager::QdzInstance()) ui->RefreshSettingsMenu();
}

}  // namespace

void QDZGoalsManager::StartReminders() {
    if (!KRTNotificationManager::instance) return;
    KRTNotificationManager::instance->RegisterNotificationChannel({NOTIFICATION_CHANNEL_ID, Text(LocKey::QDZ_GOALS),
                                                                   Text(LocKey::QDZ_DAILY_GOALS), 2,
                                                                   GetNotificationRequestCodes()});
    VerifyNotificationsEligibility();
    RefreshNotifications();
}

void QDZGoalsManager::VerifyNotificationsEligibility() {
    if (!goalNotificationsEnabled || !KRTNotificationManager::instance ||
        KRTNotificationManager::instance->LocalNotificationsEnabled()) {
        return;
    }
    goalNotificationsEnabled = false;
    RefreshSettingsMenu();
}

void QDZGoalsManager::RefreshNotifications() {
    if (!KRTNotificationManager::instance) return;
    KRTNotificationManager::instance->CancelLocalNotifications(GetNotificationRequestCodes());
    ScheduleLocalNotificationsIfNeeded();
}

void QDZGoalsManager::ScheduleLocalNotificationsIfNeeded() {
    if (!goalNotificationsEnabled || !IsGoalsEnabled()) return;
    daily_reminders::Texts texts{
        NOTIFICATION_CHANNEL_ID, {}, KRTNotificationManager::instance->DefaultIconName(), NOTIFICATION_FLAG};
    for (std::size_t i = 0; i < NOTIFICATION_DAY_BODY_KEYS.size(); ++i) {
        texts.bodies[i] =
            LocStringExtentions::Format(NOTIFICATION_DAY_BODY_KEYS[i], KRTAppManager::instance->GetAppTitle());
    }
    daily_reminders::Schedule(KRTDateTime::Today().AddHours(notificationHour), GetNotificationRequestCodes(), texts);
}

void QDZGoalsManager::SetGoalNotificationsEnabled(bool argEnable) {
    if (argEnable) return EnableDailyGoalNotifications(nullptr, true);
    DoSetGoalNotificationsEnabled(false);
}

void QDZGoalsManager::DoSetGoalNotificationsEnabled(bool argEnable) {
    goalNotificationsEnabled = argEnable;
    RefreshNotifications();
}

void QDZGoalsManager::EnableDailyGoalNotifications(Callback<void(bool)> argOnAnswer,
                                                   bool argOnlyEnableIfPermissionGranted) {
    const Callback<void(bool)> answer{this, [this, argOnAnswer](bool argIsGranted) {
                                          if (!goalNotificationsEnabled) {
                                              argIsGranted ? DoSetGoalNotificationsEnabled(true)
                                                           : ShowOpenOSNotificationPagePrompt();
                                          }
                                          if (argOnAnswer) argOnAnswer(argIsGranted);
                                      }};
    if (argOnlyEnableIfPermissionGranted && KRTNotificationManager::instance) {
        KRTNotificationManager::instance->RegisterForLocalNotifications(answer);
    } else {
        answer(true);
    }
}

void QDZGoalsManager::ShowOpenOSNotificationPagePrompt() {
    if (!KRTUIManager::instance) return;
    KRTUIManager::instance->ShowMessageBox({.headerText = Text(LocKey::QDZ_ALLOW_NOTIFICATIONS_TITLE),
                                            .bodyText = Text(LocKey::QDZ_ALLOW_NOTIFICATIONS_MESSAGE),
                                            .iconResourceName = "img_messagebox_warning",
                                            .button1Text = Text(LocKey::QDZ_NO_THANKS),
                                            .button1Color = message_box::kRed,
                                            .button1Action = &RefreshSettingsMenu,
                                            .button2Text = Text(LocKey::QDZ_YES),
                                            .button2Color = message_box::kGreen,
                                            .button2Action = {this, [this] {
                                                                  DoSetGoalNotificationsEnabled(true);
                                                                  KRTUtil::OpenAppNotificationsPage();
                                                              }}});
}

void QDZGoalsManager::SetGoalAnimationsEnabled(bool argEnable) {
    goalAnimationsEnabled = argEnable;
    if (!argEnable) {
        DismissToasts();
        UpdateGoalsButtonBadgeIfNeeded();
    }
    animationsToggled.Trigger(argEnable);
}

// --- The prompt ---

bool QDZDailyGoalsNotificationPrompt::ShouldShow() const {
    return QDZGoalsManager::IsGoalsEnabled() &&
           ShouldShow(QDZGoalsManager::instance->GoalNotificationsEnabled(), KRTDateTime::Now());
}

bool QDZDailyGoalsNotificationPrompt::AttemptToShow(Action argOnClose) {
    if (!ShouldShow()) return false;
    onPromptShown.Trigger();
    Show(std::move(argOnClose));
    return true;
}

void QDZDailyGoalsNotificationPrompt::Show(Action argOnDismissed) {
    if (!QDZGoalsManager::IsGoalsEnabled() || !KRTUIManager::instance) return;
    KRTUIManager::instance->ShowMessageBox(CreateMessageBox(std::move(argOnDismissed)));
    CountShowing(KRTDateTime::Now());
}

KRTMessageBoxConfig QDZDailyGoalsNotificationPrompt::CreateMessageBox(Action argOnDismissed) {
    const Action decline{this, [this] { onPromptDeclined.Trigger(); }};
    const Action accept{this, [this] {
                            QDZGoalsManager::instance->EnableDailyGoalNotifications({this,
                                                                                     [this](bool argIsGranted) {
                                                                                         if (argIsGranted)
                                                                                             onPromptAccepted.Trigger();
                                                                                     }},
                                                                                    true);
                        }};
    return {.headerText = Text(LocKey::QDZ_GOAL_NOTIFICATION_PROMPT_TITLE),
            .bodyText = Text(LocKey::QDZ_GOAL_NOTIFICATION_PROMPT_TEXT),
            .iconResourceName = "img_messagebox_thumbs_up",
            .button1Text = Text(LocKey::QDZ_GOAL_NOTIFICATION_PROMPT_NO),
            .button1Color = message_box::kGrey,
            .button1Action = decline,
            .button2Text = Text(LocKey::QDZ_GOAL_NOTIFICATION_PROMPT_YES),
            .button2Color = message_box::kBlue,
            .button2Action = accept,
            .cancelAction = decline,
            .dismissCompleteAction = std::move(argOnDismissed)};
}

}  // namespace QDZ
