#include "foundation/logger.h"

#include "platform/base/log_sink.h"
#include "support/expected_log.h"

#include <gtest/gtest.h>

#include <stdexcept>
#include <string>
#include <thread>
#include <vector>

namespace KRT {

// Outside the unnamed namespace, so that a stack trace can name it.
[[gnu::noinline]] void RefuseForTheTest() {
    throw std::out_of_range("too far");
}

namespace {

std::vector<std::string> heard;
void HearError(const std::string& argLine) {
    heard.push_back(argLine);
}
void HearException(const std::exception& argException) {
    heard.emplace_back(argException.what());
}

struct LoggerTest : testing::Test {
    LoggerTest() {
        heard.clear();
        KRTLogger::onErrorLogged += HearError;
        KRTLogger::onExceptionLogged += HearException;
    }
    ~LoggerTest() override {
        KRTLogger::onErrorLogged -= HearError;
        KRTLogger::onExceptionLogged -= HearException;
    }
};

TEST_F(LoggerTest, PrintsBracesOfAPlainErrorAsTheyAre) {
    expected_log::Expect("a {0} and {{b}");
    KRTLogger::LogError("a {0} and {{b}");
    EXPECT_EQ(heard, std::vector<std::string>{"[BVError] a {0} and {{b}"});
}

TEST_F(LoggerTest, LogsTypeMessageAndOriginOfAnException) {
    const std::string first =
        "[BVException] Saving : no disk:\nstd::out_of_range : too far\nat KRT::RefuseForTheTest()";
    expected_log::Expect(first);
    try {
        RefuseForTheTest();
    } catch (const std::exception& failure) {
        KRTLogger::LogExceptionWithDetails("Saving", "no disk", failure);
    }
    ASSERT_EQ(heard.size(), 2u);
    EXPECT_TRUE(heard[0].starts_with("[BVError] " + first)) << heard[0];
    EXPECT_EQ(heard[1], "std::out_of_range : too far : Saving : no disk");
}

TEST_F(LoggerTest, ListenersMayChangeWhileOtherThreadsLog) {
    constexpr int kLines = 2000;
    for (int i = 0; i < kLines; ++i) expected_log::Expect("busy");
    KRTLogger::onErrorLogged -= HearError;
    std::thread other([] {
        for (int i = 0; i < kLines; ++i) KRTLogger::LogError("busy");
    });
    constexpr auto kIgnore = +[](const std::string&) {};
    for (int i = 0; i < kLines; ++i) {
        KRTLogger::onErrorLogged += kIgnore;
        KRTLogger::onErrorLogged -= kIgnore;
    }
    other.join();
    EXPECT_TRUE(KRTLogger::onErrorLogged.IsEmpty());
}

}  // namespace

}  // namespace KRT
