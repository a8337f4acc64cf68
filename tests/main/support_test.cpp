#include "foundation/json.h"
#include "main/game_fixture.h"
#include "platform/files/files.h"
#include "platform/input/input.h"
#include "platform/phone/letters.h"
#include "platform/phone/reminders.h"
#include "platform/scene/camera.h"
#include "platform/text/label.h"
#include "screens/header_controller.h"
#include "screens/menus/list_view_controller.h"
#include "services/notifications/notification_manager.h"
#include "services/support/customer_service_manager.h"
#include "tools/servers/desk.h"
#include "ui/badge.h"

namespace Tessaron {
namespace {

// The whole game, with a simulated support desk.
class SupportTest : public GameTest {
protected:
    SupportTest() { Set("services", "local"); }

    static bool HasBadge() {
        return !UI().Header()->GetButton(QDZHeaderElements::Left)->GetNode().GetAllInChildren<KRTBadge>(true).empty();
    }
    static Node* Screen() { return TheStage().Root().Find("support"); }
    bool DoSettingsOpenAtTheTop() {
        UI().ShowSettingsMenu();
        run->StepSeconds(1.0);
        const float scrolled = UI().SettingsMenu()->CurrentlyDisplayedElement()->parts.scrollRect->VerticalPosition();
        UI().DismissAllViewsImmediately();
        return scrolled > 0.5f;
    }
    void PressOnScreen(const char* argPath) {
        const RectNode& button = *Screen()->Find(std::string("canvas/ground/room/") + argPath)->AsRect();
        const Camera& camera = *Screen()->GetInChildren<Camera>();
        run->Tap(camera.WorldToScreen(button.WorldPoint({0.5f, 0.5f})).XY());
        run->StepSeconds(1.0);
    }
};

TEST_F(SupportTest, ShowsABadgeUntilAnAnswerIsRead) {
    Start();
    EXPECT_FALSE(HasBadge());
    EXPECT_TRUE(DoSettingsOpenAtTheTop());
    std::string said, opened;
    Desk desk(files::DataDirectory(), {.say = [&](const std::string& argLine) { said += argLine + "\n"; },
                                       .openGame = [&](const std::string& argNote) { opened += argNote; }});

    KRTCustomerServiceManager::instance->ShowFaqs();
    run->Step();
    PressOnScreen("tabs/letters");
    PressOnScreen("desk/field");
    TheInput().AddText("My boat is gone");
    run->Step(2);
    EXPECT_EQ(Screen()->Find("canvas/ground/room/desk/count")->GetInChildren<Label>()->Text(), "15 / 500");
    PressOnScreen("desk/send");
    desk.PrintNews(0);
    EXPECT_EQ(said, "The player writes: My boat is gone\n");
    std::string notes;
    ASSERT_TRUE(files::Read(files::Join(files::DataDirectory(), "support_notes.json"), notes));
    const Json rows = (*Json::Parse(notes))["customMetadata"];
    for (const auto& [name, value] : {std::pair<const char*, Json>{"Current Game Type", "AllFives"},
                                      {"Left Handed", "No"},
                                      {"Environment", "Prod"},
                                      {"TD", "True"},
                                      {"tags", "android,new user"}}) {
        EXPECT_EQ(rows[name], value) << name;
    }
    run->PressBack();
    EXPECT_FALSE(Screen());
    EXPECT_EQ(UI().GetShowingUI<QDZMessageBoxController>(), nullptr) << "the support screen has handled the key";

    desk.HandleLine("It is back\n2026-01-01 00:00 seen");
    run->StepSeconds(3.0);
    EXPECT_TRUE(HasBadge());
    Restart();
    EXPECT_TRUE(HasBadge());
    EXPECT_FALSE(DoSettingsOpenAtTheTop());
    KRTCustomerServiceManager::instance->ContactUs();
    run->StepSeconds(1.0);
    EXPECT_FALSE(HasBadge());
    EXPECT_EQ(letters::ReadAll(files::DataDirectory()).size(), 2u);

    letters::DeleteAll(files::DataDirectory());
    desk.PrintNews(0);
    letters::Write(files::DataDirectory(), Letter::From::Player, "I have a new boat");
    desk.PrintNews(0);
    EXPECT_TRUE(said.ends_with("The player writes: I have a new boat\n")) << said;
}

TEST_F(SupportTest, ShowsAllowedRemindersThatOpenTheGame) {
    Start();
    std::string said, opened;
    Desk desk(files::DataDirectory(), {.say = [&](const std::string& argLine) { said += argLine + "\n"; },
                                       .openGame = [&](const std::string& argNote) { opened += argNote; }});
    const std::vector<Reminder> all = reminders::ReadAll(files::DataDirectory());
    ASSERT_EQ(all.size(), 3u);
    desk.PrintNews(all[0].time - 1);
    EXPECT_EQ(said, "");
    desk.PrintNews(all[0].time);
    EXPECT_NE(said.find("keeps silent"), std::string::npos);
    KRTNotificationManager::instance->RegisterForLocalNotifications(nullptr);
    run->StepSeconds(2.0);
    desk.PrintNews(all[1].time);
    EXPECT_NE(said.find("shows a reminder: Tessaron: " + all[1].body), std::string::npos);
    desk.HandleLine("open");
    EXPECT_EQ(opened, "{\"comeBackNotificationDay\":2}");
}

}  // namespace
}  // namespace Tessaron
