#include "services/shell/app_rater.h"

#include "app/dictionary_storage.h"
#include "platform/device/profile.h"
#include "support/expected_log.h"
#include "support/fixed_time.h"

#include <gtest/gtest.h>

namespace KRT {
namespace {

class Question : public KRTIAppRaterUIProvider {
public:
    explicit Question(Callback<void(bool, bool)>& argAnswer) : answer(argAnswer) {}
    void ShowInGameAppRaterPrompt(Callback<void(bool, bool)> argOnPromptDismissed) override {
        answer = argOnPromptDismissed;
    }

private:
    Callback<void(bool, bool)>& answer;
};

class SlowStore : public StoreReviewService {
public:
    void RequestFlow(Callback<void(const StoreReviewFlow&)> argDone) override {
        ++requests;
        reply = argDone;
    }
    void LaunchFlow(const std::string& argInfo, Callback<void(const std::string&)> argDone) override {
        launched = argInfo;
        argDone(launchError);
    }

    int requests = 0;
    Callback<void(const StoreReviewFlow&)> reply;
    std::string launched, launchError;
};

class AppRaterTest : public testing::Test {
protected:
    AppRaterTest() : rater("", std::make_unique<Question>(answer)) {
        rater.SetupWithListOfPromptDays(3, 365, {3, 7, 14});
        rater.Reset(Day(0));
    }
    ~AppRaterTest() override { StoreReviewService::instance = nullptr; }

    static DateTime Day(int argDay) { return DateTime(2024, 1, 1, 12).AddDays(argDay); }

    Callback<void(bool, bool)> answer;
    KRTAppRater rater;
};

TEST_F(AppRaterTest, AsksOnTheConfiguredDays) {
    struct Case {
        std::vector<std::pair<int, bool>> days;
    };
    for (const Case& row : {
             Case{{{2, false},
                   {3, true},
                   {5, false},
                   {7, true},
                   {8, false},
                   {14, true},
                   {40, false},
                   {378, false},
                   {379, false},
                   {382, true}}},
             Case{{{6, true}, {7, false}, {9, true}, {13, false}, {14, true}}},
             Case{{{400, true}, {401, false}}},
         }) {
        rater.Reset(Day(0));
        for (const auto& [day, asks] : row.days) EXPECT_EQ(rater.Show(Day(day)), asks) << "on day " << day;
    }
}

TEST_F(AppRaterTest, DoesNotAskAgainAfterAFinalAnswer) {
    std::string told;
    rater.onRatedCallback = [&] { told += "rated "; };
    rater.onRemindCallback = [&] { told += "later "; };
    rater.onNoRateCallback = [&] { told += "never "; };
    EXPECT_TRUE(rater.Show(Day(3)));
    answer(false, false);
    EXPECT_TRUE(rater.Show(Day(7)));
    answer(false, true);
    EXPECT_FALSE(rater.Show(Day(14)));
    EXPECT_FALSE(rater.Show(Day(7 + 365))) << "the days are counted from the start of a new year";
    EXPECT_TRUE(rater.Show(Day(7 + 365 + 3)));
    answer(true, false);
    KRTDictionaryStorage saved;
    rater.SaveMyData(saved);
    rater.Reset(Day(0));
    rater.LoadMyData(saved);
    EXPECT_FALSE(rater.Show(Day(7 + 365 + 7)));
    EXPECT_EQ(told, "later never rated ");
}

TEST_F(AppRaterTest, UsesTheDialogOfTheStoreOrElseItsOwn) {
    FixedTime clock(Day(3));
    struct Case {
        StoreReviewFlow flow;
        const char* launchError;
        const char* log;
    };
    for (const Case& row : {
             Case{{.info = "leave"}, "", nullptr},
             Case{{.error = "ErrorRequestingFlow"}, "", "Error requesting Google In-App Rater: ErrorRequestingFlow"},
             Case{{.info = "leave"}, "ErrorLaunchingFlow", "Unable to Launch Google In-App Rater: ErrorLaunchingFlow"},
         }) {
        SlowStore store;
        store.launchError = row.launchError;
        StoreReviewService::instance = &store;
        rater.Reset(Day(0));
        answer = nullptr;
        clock.now = clock.now + TimeSpan::FromMinutes(1);
        if (row.log) expected_log::Expect(row.log);

        rater.PrepareRaterIfNeeded();
        rater.PrepareRaterIfNeeded();
        EXPECT_TRUE(rater.Show());
        EXPECT_TRUE(store.launched.empty()) << "the store has not answered yet";
        store.reply(row.flow);
        EXPECT_EQ(store.requests, 1);
        EXPECT_EQ(store.launched, row.flow.info);
        EXPECT_EQ(static_cast<bool>(answer), row.log != nullptr);
    }

    TheDevice().systemVersion = "20";
    rater.Reset(Day(0));
    answer = nullptr;
    EXPECT_TRUE(rater.Show());
    EXPECT_TRUE(answer) << "old systems have no dialog of the store";
    TheDevice() = DeviceProfile();
}

}  // namespace
}  // namespace KRT
