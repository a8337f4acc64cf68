#include "app/firebase_crashlytics.h"

#include "foundation/logger.h"
#include "support/expected_log.h"

#include <gtest/gtest.h>

#include <atomic>
#include <stdexcept>
#include <string>
#include <thread>
#include <vector>

namespace KRT {

namespace {

std::atomic<bool> isReady{false};

struct Service : CrashReportService {
    Service() {
        KRTFirebaseCrashlytics::SetService(this, [] { return isReady.load(); });
    }
    ~Service() override {
        KRTFirebaseCrashlytics::SetService(nullptr, nullptr);
        isReady = false;
    }
    void EnableCollection() override { calls.emplace_back("on"); }
    void Log(const std::string& argText) override { calls.push_back(argText); }
    void LogException(const std::string& argName, const std::string& argReason, const std::string&) override {
        calls.push_back(argName + " " + argReason);
    }
    void SetCustomKey(const std::string& argKey, const std::string& argValue) override {
        calls.push_back(argKey + "=" + argValue);
    }
    std::vector<std::string> calls;
};

TEST(FirebaseCrashlytics, BuffersLogLinesUntilTheServiceIsReady) {
    Service service;
    KRTFirebaseCrashlytics::Initialize();
    KRTFirebaseCrashlytics::Initialize();
    expected_log::Expect("lost");
    KRTLogger::LogError("lost");
    KRTLogger::LogWarning("odd");
    KRTFirebaseCrashlytics::SetCustomKey("k", "v");
    for (int i = 0; i < 60; ++i) KRTFirebaseCrashlytics::Log(std::to_string(i));
    EXPECT_TRUE(service.calls.empty());

    isReady = true;
    KRTFirebaseCrashlytics::OnFirebaseInitialized();
    ASSERT_EQ(service.calls.size(), 51u);
    EXPECT_EQ(std::vector(service.calls.begin(), service.calls.begin() + 5),
              (std::vector<std::string>{"on", "[BVError] lost", "odd", "k=v", "0"}));
    expected_log::Expect("no disk");
    KRTLogger::LogException(std::runtime_error("no disk"));
    EXPECT_EQ(service.calls.back(), "std::runtime_error no disk");
}

TEST(FirebaseCrashlytics, LosesNothingWhileTheServiceBecomesReady) {
    for (int round = 0; round < 50; ++round) {
        Service service;
        std::thread logging([] {
            for (int i = 0; i < 20; ++i) KRTFirebaseCrashlytics::Log("line");
        });
        isReady = true;
        KRTFirebaseCrashlytics::OnFirebaseInitialized();
        logging.join();
        ASSERT_EQ(service.calls.size(), 21u);
    }
}

}  // namespace

}  // namespace KRT
