#include "platform/phone/phone.h"

#include "platform/base/clock.h"
#include "platform/device/bridge.h"
#include "platform/files/files.h"
#include "platform/files/settings.h"
#include "platform/phone/event_files.h"
#include "support/expected_log.h"
#include "support/scratch_folder.h"

#include <gtest/gtest.h>

#include <thread>
#include <vector>

namespace engine {
namespace {

TEST(Phone, AnswersOnAnotherThreadAtTheTimesSetByActs) {
    struct Case {
        const char* act;
        std::vector<int> seconds;  // at which an answer arrives
    };
    for (const Case& row : {Case{"", {2}}, Case{"late", {22}}, Case{"never", {}}, Case{"twice", {2, 3}}}) {
        Clock() = FrameClock();
        phone::StartServices();
        TheSettings().Set("acts.post", row.act);
        std::vector<int> seconds;
        phone::AnswerAfter("post", 2.0, [&, caller = std::this_thread::get_id()] {
            EXPECT_NE(std::this_thread::get_id(), caller);
            seconds.push_back(static_cast<int>(Clock().RealTime()));
        });
        for (int i = 0; i < 30; ++i) {
            Clock().Advance(1.0);
            phone::RunAnswers();
        }
        EXPECT_EQ(seconds, row.seconds) << row.act;
    }
    TheSettings().Set("acts.post", "");
}

TEST(Phone, AnswersInTheOrderOfTheirTimes) {
    phone::StartServices();
    std::string heard;
    phone::AnswerAfter("post", 2.0, [&] { heard += "c"; });
    phone::AnswerAfter("post", 1.0, [&] { heard += "a"; });
    phone::AnswerAfter("post", 1.0, [&] { heard += "b"; });
    Clock().Advance(5.0);
    phone::RunAnswers();
    EXPECT_EQ(heard, "abc");
}

TEST(Phone, ReportsAWrongSettingOnce) {
    TheSettings().Set("services", "locl");
    expected_log::Expect("Setting services is neither none nor local: locl");
    phone::StartServices();
    EXPECT_FALSE(phone::HasServices());
    TheSettings().Set("services", "");
}

TEST(Phone, WritesNothingAboutThePlayerAfterDeletePlayerData) {
    const ScratchFolder folder;
    files::SetDataDirectory(folder.Path());
    TheSettings().Set("services", "local");
    phone::StartServices();
    for (int i = 0; i < 5000; ++i) bridge::CallStatic("FirebaseCrashlytics", "log", {"is losing"});
    for (const char* name : {"service_ids.txt.unreadable", "reminders.txt.unreadable2", "makers_records.json"}) {
        files::Replace(folder / name, "something about the player");
    }
    const auto listener = std::make_shared<BridgeObject>("InstanceIdListener");
    listener->On("onAppInstanceId", [](const BridgeArguments&) { return BridgeValue(); });
    bridge::CallStatic("FirebaseAnalytics", "getAppInstanceId", {listener});
    phone::DeletePlayerData();
    Clock().Advance(1.0);
    phone::RunAnswers();
    phone::FlushEventFiles();
    EXPECT_EQ(files::List(folder.Path()), std::vector<std::string>());
    TheSettings().Set("services", "");
}

}  // namespace
}  // namespace engine
