#include "app/app_session_info.h"
#include "app/thread_manager.h"
#include "platform/base/main_thread.h"
#include "screens/sample_support.h"
#include "support/expected_log.h"
#include "support/fixed_time.h"
#include "support/fresh_stage.h"

#include <thread>

namespace QDZ {
namespace {

struct RecordingHandler : KRTICustomerServiceEventHandler {
    void HandleOnCustomerServiceResponseReceived(int argCount) override { heard += std::to_string(argCount) + " "; }
    void HandleOnUnreadMessageCountFetched(int argCount) override { heard += std::to_string(argCount) + " unread "; }
    void HandleCustomerServiceSessionBegan() override { heard += "begins "; }
    std::string heard;
};

class CustomerServiceTest : public FreshStage {
protected:
    CustomerServiceTest() { manager->SetEventHandler(&handler); }

    // Sends an event on another thread, like the real service.
    void SendEvent(const char* argEvent, const char* argData = "{}") {
        std::thread([&] { support.state->Tell(argEvent, argData); }).join();
    }
    void Count(const char* argCount) {
        SendEvent("receivedUnreadMessageCount", argCount);
        threads->DoUpdate({});
    }

    const SampleSupport support{false};
    Ref<KRTThreadManager> threads = &root.Add<KRTThreadManager>();
    Ref<KRTCustomerServiceManager> manager = &root.Add<KRTCustomerServiceManager>();
    RecordingHandler handler;
};

TEST_F(CustomerServiceTest, ReportsEachAnswerOnceOnTheMainThread) {
    SendEvent("receivedUnreadMessageCount", R"({"count": 2})");
    EXPECT_EQ(handler.heard, "");
    threads->DoUpdate({});
    EXPECT_EQ(handler.heard, "2 ");
    for (const char* count : {R"({"count": 2})", R"({"count": "0"})", R"({"count": "2"})", "{}", "[7",
                              R"({"count": 2})", R"({"count": 3})"}) {
        Count(count);
    }
    EXPECT_EQ(handler.heard, "2 2 3 ");
    SendEvent("helpshiftSessionStarted");
    threads->DoUpdate({});
    EXPECT_EQ(handler.heard, "2 2 3 begins ");
}

TEST_F(CustomerServiceTest, HandlesMessagesOfAnEarlierService) {
    for (const auto& [message, text] : {std::pair("didReceiveUnreadMessagesCount", "4"),
                                        {"didReceiveUnreadMessagesCount", "many"},
                                        {"didReceiveInAppNotificationCount", "2"},
                                        {"didReceiveInAppNotificationCount", "many"},
                                        {"helpshiftSessionBegan", ""},
                                        {"HelpshiftSessionEndedCB", ""}}) {
        bridge::SendMessage(message, text);
    }
    manager->AddHelpshiftSessionEndedListener([this] { handler.heard += "ends"; });
    main_thread::RunPosted();
    EXPECT_EQ(handler.heard, "4 unread 0 unread 2 begins ends");
}

TEST_F(CustomerServiceTest, AnswersEachQueryForUnreadMessagesOnce) {
    std::string heard;
    const auto ask = [&] {
        manager->IsCustomerServiceResponseWaiting([&](bool isWaiting) { heard += isWaiting ? "yes " : "no "; });
    };
    ask();
    support.state->hasAnswered = true;
    ask();
    Count(R"({"count": 5})");
    EXPECT_EQ(heard, "no yes ");
}

TEST_F(CustomerServiceTest, OmitsOnlyMetadataThatFails) {
    using Row = KRTDynamicKeyValuePair<std::string, std::string>;
    const auto row = [](const char* argName, const char* argValue) {
        return std::make_shared<Row>(argName, [=] { return std::string(argValue); });
    };
    manager->RegisterMetaData(
        {row("Tier", "1"),
         std::make_shared<Row>("Broken", []() -> std::string { throw std::runtime_error("no such thing"); }),
         row("Points", "7")});
    manager->UpdateMetaData(row("Tier", "2"));
    expected_log::Expect("no such thing");
    const Json rows = manager->GetCurrMetaData();
    EXPECT_EQ(rows["Screen Resolution"], Json("1080 x 1920"));
    EXPECT_EQ(rows["Broken"], Json());
    const auto& [name, value] = rows.Members().back();
    EXPECT_EQ(name + value.AsString(), "Tier2");
}

TEST_F(CustomerServiceTest, TagsPlayersAsNewForAWeek) {
    FixedTime clock(KRTAppSessionInfo::instance.FreshInstallDateTime().ToUniversalTime());
    const DateTime installed = clock.now;
    for (const auto& [days, seconds, tags] :
         {std::tuple(0, 0, "android,new user"), {7, 0, "android,new user"}, {7, 1, "android"}}) {
        clock.now = installed.AddDays(days).AddSeconds(seconds);
        EXPECT_EQ(manager->GetCurrMetaData()["tags"], Json(tags)) << days;
    }
}

}  // namespace
}  // namespace QDZ
