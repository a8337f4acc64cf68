#include "services/net/server_time_manager.h"

#include "platform/base/clock.h"
#include "platform/files/settings.h"
#include "platform/net/http.h"
#include "platform/net/http_server.h"
#include "support/fixed_time.h"
#include "support/fresh_stage.h"
#include "support/wait_until.h"
#include "tools/servers/servers.h"

#include <mutex>

namespace KRT {
namespace {

class ServerTimeTest : public FreshStage {
protected:
    ServerTimeTest() : server([this](const HttpServerRequest&) { return Answer(); }) {
        Clock() = FrameClock();
        TheSettings().Set("servers.address", server.Address());
    }
    ~ServerTimeTest() override { http::Stop(); }

    HttpServerResponse Answer() {
        const std::lock_guard guard(lock);
        return answer;
    }
    // Requests the time, and returns what the callback receives.
    std::pair<DateTime, bool> Fetch(const std::string& argBody, int argCode = 200) {
        {
            const std::lock_guard guard(lock);
            answer = {.code = argCode, .body = argBody};
        }
        std::optional<std::pair<DateTime, bool>> told;
        time.FetchLatestTime([&](DateTime argTime, bool argHasSucceeded) { told = {argTime, argHasSucceeded}; });
        EXPECT_TRUE(WaitUntil([&] { return told.has_value(); }));
        return *told;
    }

    FixedTime device{DateTime(2030, 1, 1, 0, 0, 0, DateTime::Kind::Utc)};
    std::mutex lock;
    HttpServerResponse answer;
    HttpServer server;
    KRTServerTimeManager& time = root.Add<KRTServerTimeManager>();
};

TEST_F(ServerTimeTest, ContinuesIndependentlyOfTheDeviceClock) {
    EXPECT_EQ(time.CurrentTime(), KRTDateTime::Now());
    const DateTime received = DateTime(2024, 3, 7, 12, 0, 0, DateTime::Kind::Utc).ToLocalTime();
    EXPECT_EQ(Fetch("<?xml?><string> 1709812800 </string>"), std::pair(received, true));
    Clock().Advance(90.5);
    device.now = device.now.AddYears(1);
    EXPECT_EQ(time.CurrentTime(), received.AddSeconds(90.5));

    for (const char* body : {"", "<string>1709812800", "</string><string>1", "<string>noon</string>",
                             "<string>999999999999999</string>"}) {
        EXPECT_FALSE(Fetch(body).second) << body;
        EXPECT_EQ(time.CurrentTime(), received.AddSeconds(90.5)) << body;
    }
    EXPECT_FALSE(Fetch("<string>1</string>", 500).second);
}

TEST_F(ServerTimeTest, IsRequestedAgainOnlyAfterAFailure) {
    Fetch("gone", 404);
    std::vector<std::pair<DateTime, bool>> told;
    const auto tell = [&](DateTime argTime, bool argHasSucceeded) { told.emplace_back(argTime, argHasSucceeded); };
    time.PerformTimeDependentAction(tell);
    EXPECT_TRUE(told.empty());
    EXPECT_TRUE(WaitUntil([&] { return !told.empty(); }));
    EXPECT_EQ(told.back(), std::pair(DateTime::kMinValue, false));
    const auto received = Fetch("<string>1709812800</string>");
    time.PerformTimeDependentAction(tell);
    EXPECT_EQ(told.back(), received);
}

// The local servers are used with the whole game, so their replies must be valid.
TEST_F(ServerTimeTest, CanBeReadFromTheLocalServers) {
    const Servers servers;
    TheSettings().Set("servers.address", servers.Address());
    time.FetchLatestTime();
    EXPECT_TRUE(WaitUntil([&] { return time.LastRequestSucceeded(); }));
}

}  // namespace
}  // namespace KRT
