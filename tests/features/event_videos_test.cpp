#include "features/saga/map_template.h"
#include "features/sample_events.h"
#include "services/ads/ad_analytic_events.h"
#include "services/ads/ads_test.h"
#include "support/fixed_time.h"

namespace QDZ {
namespace {

struct LastEvent : Component, KRTIEventLog {
    void LogEvent(std::unique_ptr<KRTIAnalyticsEvent> argEvent) override {
        parameters = Json::MakeObject();
        dynamic_cast<const KRTFlurryTdEventBase&>(*argEvent).FillTreasureDataParams(parameters);
    }
    void PopulateAllTreasureDataParameters(Json&) const override {}

    Json parameters;
};

// An event with a blocked second level, and an ad library with videos.
class EventVideosTest : public AdsTest {
protected:
    EventVideosTest() {
        log = &TheStage().Root().Add<LastEvent>();
        KRTIEventLog::instance = log;
        StartLibrary();
        library.Answer("getAdparamString", "");
        library.Answer("getAdparamInt", -1);
        library.Answer("isAdDisplaying", true);
        library.Answer("displayRewardedAdWithTierName", true);
        library.Answer("getRewardedTierNames", R"({"arraydata": ["gold"]})");
        ads->ActivateRewardedAds();
        run.StepSeconds(2.0);
        const auto definitions = SagaMapDefinitions();
        definitions->blockerLevelsDistance = 1;
        const auto map = AddSagaMap(TheStage().Root(), definitions, {});
        events = &TheStage().Root().AddChild("events").Add<SampleEventsManager>(
            [&](SampleEventsManager& argEvents) { argEvents.sagaMap = map; });
        events->Begin();
        events->Play(true);
    }
    ~EventVideosTest() override { KRTAppSessionInfo::instance = {}; }
    void EndVideo(int argResult) {
        library.Tell("adDismissed");
        run.Step();
        library.Tell("adRewarded", {argResult});
        run.StepSeconds(2.0);
    }

    FixedTime time{DateTime(2026, 3, 4, 10, 0, 0, DateTime::Kind::Local).ToUniversalTime()};
    LastEvent* log = nullptr;
    Ref<SampleEventsManager> events;
};

TEST_F(EventVideosTest, UnblockALevelOnlyIfWatchedToTheEnd) {
    events->UI().ShowWeeklyEventsPopup();
    run.StepSeconds(1.0);
    for (const int result : {1, 0}) {
        EXPECT_TRUE(events->IsCurrentLevelBlocked());
        events->PlayNextLevelOnSagaMap(false);
        EndVideo(result);
        EXPECT_EQ(events->isDealInProgress, result == 0);
        KRTUIManager::instance->DismissAllViewsImmediately();
        if (result != 0) events->UI().ShowWeeklyEventsPopup();
        run.StepSeconds(1.0);
    }
    EXPECT_FALSE(events->IsCurrentLevelBlocked());
}

TEST_F(EventVideosTest, ReportTheInterruptedDealToAnalytics) {
    const auto deal = [&] {
        ads->DisplayRewardedVideo(nullptr, nullptr, [] {}, nullptr, {"somewhere", "something", 1});
        EndVideo(1);
        return log->parameters["parameter_parameter_objective_event_deal_number"].AsString();
    };
    EXPECT_EQ(deal(), "");
    events->DealNextWeeklyEventsGame();
    EXPECT_EQ(deal(), "2");
}

}  // namespace
}  // namespace QDZ
