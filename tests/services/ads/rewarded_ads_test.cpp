#include "platform/device/profile.h"
#include "services/ads/ad_analytic_events.h"
#include "services/ads/ads_test.h"
#include "support/expected_log.h"

namespace KRT {
namespace {

struct EventLog : Component, KRTIEventLog {
    void LogEvent(std::unique_ptr<KRTIAnalyticsEvent> argEvent) override {
        const auto& event = dynamic_cast<const KRTFlurryTdEventBase&>(*argEvent);
        *journal += event.TdEventName() + " ";
        parameters = Json::MakeObject();
        event.FillTreasureDataParams(parameters);
    }
    void PopulateAllTreasureDataParameters(Json&) const override {}

    std::string* journal = nullptr;
    Json parameters;
};

class RewardedAdsTest : public AdsTest {
protected:
    RewardedAdsTest() {
        log = &TheStage().Root().Add<EventLog>();
        log->journal = &journal;
        KRTIEventLog::instance = log;
        StartLibrary();
        library.Answer("isAdDisplaying", true);
        library.Answer("getRewardedTierNames", R"({"arraydata": ["gold", "silver"]})");
        ads->ActivateRewardedAds();
        run.StepSeconds(2.0);
    }
    bool Show() {
        return ads->DisplayRewardedVideo(nullptr, Note("reward "), Note("skipped "), Note("none "),
                                         {"level_start", "deals", 3});
    }
    void End(int argResult) {
        library.Tell("adDismissed");
        run.Step();
        library.Tell("adRewarded", {argResult});
        run.Step();
    }

    EventLog* log = nullptr;
};

TEST_F(RewardedAdsTest, RewardPlayersWhoWatchThemToTheEnd) {
    library.answersTo["displayRewardedAdWithTierName silver"] = true;
    EXPECT_TRUE(Show());
    EXPECT_EQ(TakeJournal(), "RVRequested RVStarted ");
    EXPECT_EQ(log->parameters["parameter_rv_event_tier"].AsString(), "silver") << "the gold tier had no ad";
    EXPECT_EQ(log->parameters["parameter_Gained_Reward"].AsInt(), 3);
    End(0);
    EXPECT_EQ(TakeJournal(), "reward RVRewarded RVCompleted ");
    EXPECT_EQ(log->parameters["parameter_rv_watched_current_session"].AsString(), "1");
    EXPECT_FALSE(ads->IsShowingAd());
    EXPECT_EQ(ads->Counts().paidInterstitialAndRVAdsShownLifetime, 1);

    run.StepSeconds(1.1);
    Show();
    End(1);
    End(0);
    EXPECT_EQ(TakeJournal(), "RVRequested RVStarted skipped RVSkipped RVCompleted ") << "each ad has one result";
}

TEST_F(RewardedAdsTest, RewardPlayersEvenIfTheLibraryReportsLate) {
    library.answersTo["displayRewardedAdWithTierName gold"] = true;
    Show();
    library.Answer("isAdDisplaying", false);
    run.StepSeconds(9.0);
    library.Answer("displayAd", true);
    EXPECT_TRUE(ads->DisplayAd(nullptr, Note("round "), nullptr)) << "the next round does not wait for the reward";
    TakeJournal();
    library.Tell("adRewarded", {0});
    run.Step();
    EXPECT_EQ(TakeJournal(), "reward RVRewarded ");
    EXPECT_TRUE(ads->IsShowingAd());
}

TEST_F(RewardedAdsTest, AreNotInterruptedByFurtherRequests) {
    library.answersTo["displayRewardedAdWithTierName gold"] = true;
    Show();
    struct Case {
        float seconds;
        bool isVisible;
    };
    for (const Case& row : {Case{1.1f, true}, Case{8.0f, true}, Case{1.1f, false}}) {
        library.Answer("isAdDisplaying", row.isVisible);
        run.StepSeconds(row.seconds);
        TakeJournal();
        EXPECT_FALSE(Show());
        EXPECT_EQ(TakeJournal(), "RVRequested none RVFailed ");
        if (row.isVisible) ads->DisplayAd(nullptr, nullptr, nullptr);
    }
    End(0);
    EXPECT_EQ(TakeJournal(), "reward RVRewarded RVCompleted ") << "the video does not end before its result";
}

TEST_F(RewardedAdsTest, ReportThatNoneIsAvailable) {
    EXPECT_FALSE(Show());
    EXPECT_EQ(TakeJournal(), "RVRequested none RVFailed ");
    EXPECT_EQ(log->parameters["parameter_Failed_Reason"].AsString(), "Tiers: gold, silver failed.");
    EXPECT_FALSE(Show());
    EXPECT_EQ(TakeJournal(), "") << "a second tap within a second is ignored";
    run.StepSeconds(1.1);
    EXPECT_FALSE(ads->DisplayRewardedVideo(nullptr, nullptr, nullptr, nullptr));
    run.Step();
    EXPECT_TRUE(KRTUIManager::instance->IsViewDisplayed()) << "the player sees a message";
}

TEST_F(RewardedAdsTest, AreReplacedByInternalAdsIfNoneIsAvailable) {
    library.Answer("displayInternalRewardedAd", true);
    EXPECT_TRUE(Show());
    using Events = KRTAdAnalyticEvents;
    EXPECT_EQ(Events::GetAdMetaData(KRTAdManager::AdType::Rewarded),
              (AnalyticsParameters{{"AdNet", "InternalVideo"},
                                   {"AdSource", "InternalVideo"},
                                   {"display_type", "Rewarded"},
                                   {"connectionType", "wireless"}}));
    EXPECT_EQ(ads->Counts().paidInterstitialAndRVAdsShownLifetime, 0);
    EXPECT_EQ(ads->Counts().adsShownLifetime, 1);
}

TEST(AdAnalyticEvents, ContainTheTypeOfTheConnection) {
    const DeviceProfile before = TheDevice();
    struct Case {
        bool hasNetwork, usesMobileData;
        const char* told;
    };
    for (const Case& row : {Case{true, false, "wireless"}, {true, true, "mobile"}, {false, true, "notreachable"}}) {
        TheDevice().hasNetwork = row.hasNetwork;
        TheDevice().usesMobileData = row.usesMobileData;
        EXPECT_EQ(KRTAdAnalyticEvents::GetConnectionType(), row.told);
    }
    TheDevice() = before;
}

TEST_F(RewardedAdsTest, CanBeShownWithoutAReward) {
    library.Answer("displayRewardedAd", true);
    EXPECT_TRUE(ads->DisplayedIncentivizedAd(nullptr, Note("over "), Note("none ")));
    library.Tell("adDismissed");
    run.Step();
    EXPECT_EQ(TakeJournal(), "over ");
}

TEST_F(RewardedAdsTest, KeepTheLastValidTiers) {
    for (const char* damaged : {"[", "{}", R"({"arraydata": [7]})"}) {
        library.Answer("getRewardedTierNames", damaged);
        expected_log::Expect("Failed to activate rewarded video tiers");
        ads->ActivateRewardedAds();
    }
    library.calls.clear();
    Show();
    EXPECT_EQ(std::ranges::count(library.calls, "displayRewardedAdWithTierName gold"), 1);
}

}  // namespace
}  // namespace KRT
