#include "platform/phone/reminders.h"

#include "app/ad_services.h"
#include "app/timer_manager.h"
#include "foundation/date_functions.h"
#include "platform/base/clock.h"
#include "platform/device/profile.h"
#include "platform/files/files.h"
#include "platform/files/settings.h"
#include "platform/phone/phone.h"
#include "services/notifications/come_back_notifications.h"
#include "services/notifications/notification_manager.h"
#include "support/expected_log.h"
#include "support/fixed_time.h"
#include "support/fresh_stage.h"
#include "support/scratch_folder.h"

namespace QDZ {
namespace {

struct Parameters : KRTIAdServices, Tracked {
    Parameters() { instance = this; }
    std::string GetAdParamString(const std::string&, const std::string& argDefault) const override {
        return argDefault;
    }
    int GetAdParamInt(const std::string& argName, int argDefault) const override {
        return argName == "ComeBackNotificationsDay2" ? secondInvitation : argDefault;
    }
    bool GetAdParamBool(const std::string&, bool) const override { return areInvitationsOn; }
    void RegisterOnAdParamsReadyCB(const Action& argCallback) override { onReady = argCallback; }
    bool IsShowingAd() const override { return false; }
    std::string GetBVXID() override { return {}; }

    bool areInvitationsOn = true;
    int secondInvitation = 28;
    Action onReady;
};

class RemindersTest : public FreshStage {
protected:
    RemindersTest() {
        files::SetDataDirectory(folder.Path());
        TheSettings().Set("services", "local");
        Clock() = FrameClock();
        phone::StartServices();
        timers = &root.Add<KRTTimerManager>();
        manager = &root.Add<KRTNotificationManager>();
    }
    ~RemindersTest() override { TheSettings().Set("services", ""); }

    std::vector<std::string> Waiting() const {
        std::vector<std::string> texts;
        for (const Reminder& reminder : reminders::ReadAll(files::DataDirectory())) {
            const DateTime time = KRTUtil::DateFromJavaTimestamp(reminder.time);
            texts.push_back(std::to_string(time.Month()) + "/" + std::to_string(time.Day()) + " " +
                            std::to_string(time.Hour()) + " " + std::to_string(reminder.requestCode) + " " +
                            reminder.data);
        }
        return texts;
    }

    ScratchFolder folder;
    FixedTime time{DateTime(2026, 3, 3, 10, 0, 0, DateTime::Kind::Local).ToUniversalTime()};
    Ref<KRTTimerManager> timers;
    Ref<KRTNotificationManager> manager;
    Parameters parameters;
};

TEST_F(RemindersTest, InvitePlayersBackInTheEvening) {
    QDZAdParamAndroidComeBackNotificationProvider provider("Dominoes");
    EXPECT_EQ(Waiting().size(), 0u) << "the remote parameters have not arrived yet";
    parameters.onReady();
    const std::vector<std::string> all{"3/17 19 7 {\"comeBackNotificationDay\":1}",
                                       "3/31 19 8 {\"comeBackNotificationDay\":2}",
                                       "5/2 19 9 {\"comeBackNotificationDay\":3}"};
    EXPECT_EQ(Waiting(), all);
    provider.RefreshComeBackNotifications();
    EXPECT_EQ(Waiting(), all);
    parameters.secondInvitation = 99999999;
    expected_log::Expect("Cannot schedule an invitation in 99999999 days");
    provider.RefreshComeBackNotifications();
    EXPECT_EQ(Waiting(), (std::vector{all[0], all[2]}));
    parameters.areInvitationsOn = false;
    provider.RefreshComeBackNotifications();
    EXPECT_EQ(Waiting().size(), 0u);
}

TEST_F(RemindersTest, RequestPermissionOnce) {
    std::string heard;
    const auto ask = [&] {
        manager->RegisterForLocalNotifications(
            {&*manager, [&](bool isAllowed) { heard += isAllowed ? "yes " : "no "; }});
    };
    EXPECT_FALSE(manager->LocalNotificationsEnabled());
    ask();
    for (int frame = 0; frame < 4; ++frame) {
        EXPECT_EQ(heard, "");
        Clock().Advance(0.4);
        phone::RunAnswers();
        timers->DoUpdate({0.4f, 0.4f});
        if (!heard.empty()) break;
    }
    EXPECT_EQ(heard, "yes ");
    EXPECT_TRUE(manager->LocalNotificationsEnabled());
    ask();
    EXPECT_EQ(heard, "yes yes ");
}

TEST_F(RemindersTest, AreShownOnceEvenIfTheClockIsChanged) {
    KRTNotification once, weekly;
    once.requestCode = 1;
    once.fireDate = DateTime(2026, 3, 4);
    weekly.requestCode = 2;
    weekly.fireDate = DateTime(2026, 3, 5);
    weekly.interval = KRTNotification::RepeatInterval::Week;
    manager->ScheduleLocalNotification(once);
    manager->ScheduleLocalNotification(weekly);

    const auto take = [&](int argMonth, int argDay) {
        const DateTime now = DateTime(2026, argMonth, argDay, 12, 0, 0, DateTime::Kind::Local).ToUniversalTime();
        return reminders::TakeDue(files::DataDirectory(), DateTimeExtensions::MillisecondsSinceEpoch(now)).size();
    };
    EXPECT_EQ(take(3, 3), 0u);
    EXPECT_EQ(take(4, 30), 2u);
    EXPECT_EQ(take(3, 1), 0u) << "the clock was set back";
    EXPECT_EQ(take(5, 1), 0u);
    EXPECT_EQ(take(5, 7), 1u);
}

}  // namespace
}  // namespace QDZ
