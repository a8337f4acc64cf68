#include "app/conversion_events.h"
#include "services/ads/ads_test.h"
#include "support/expected_log.h"

namespace KRT {
namespace {

class AdManagerTest : public AdsTest {
protected:
    bool Show() { return ads->DisplayAd(Note("s"), Note("f"), Note("n")); }
    Node& Loading() { return *KRTUIManager::instance->GetUiRoot().Find("adLoading"); }
};

TEST_F(AdManagerTest, CallsBackOnceForEveryRequest) {
    EXPECT_FALSE(Show());
    EXPECT_EQ(TakeJournal(), "n") << "the library has not been started";
    StartLibrary();
    EXPECT_FALSE(Show());
    EXPECT_EQ(TakeJournal(), "n") << "the library has no ad";
    EXPECT_FALSE(Loading().IsActive());
    EXPECT_EQ(ads->Counts().adsShownLifetime, 0);

    library.Answer("displayAd", true);
    library.Answer("isAdDisplaying", true);
    ads->SetDontShowNextInterstitial();
    EXPECT_FALSE(Show());
    EXPECT_EQ(TakeJournal(), "f") << "one ad is skipped";
    EXPECT_TRUE(Show());
    EXPECT_EQ(TakeJournal(), "s");
    EXPECT_TRUE(Loading().IsActive());
    run.StepSeconds(6.5);
    EXPECT_FALSE(Show());
    EXPECT_EQ(TakeJournal(), "n") << "an ad is already visible";

    library.Tell("adDismissed");
    library.Tell("adDismissed");
    EXPECT_EQ(TakeJournal(), "") << "callbacks are called in the next frame, not by the library";
    run.Step();
    EXPECT_EQ(TakeJournal(), "f");
    EXPECT_FALSE(Loading().IsActive());
    EXPECT_FALSE(ads->IsShowingAd());
}

TEST_F(AdManagerTest, ContinuesIfTheLibraryNeverReportsTheEndOfAnAd) {
    StartLibrary();
    library.Answer("displayAd", true);
    library.Answer("isAdDisplaying", true);
    Show();
    run.StepSeconds(12.0);
    EXPECT_EQ(TakeJournal(), "s") << "the ad may take longer";
    EXPECT_FALSE(Loading().IsActive());
    library.Answer("isAdDisplaying", false);
    run.StepSeconds(1.1);
    EXPECT_EQ(TakeJournal(), "f");

    library.Answer("isAdDisplaying", true);
    Show();
    run.StepSeconds(66.0);
    EXPECT_EQ(TakeJournal(), "s");
    run.StepSeconds(3.0);
    EXPECT_EQ(TakeJournal(), "f") << "no ad takes this long";
}

TEST_F(AdManagerTest, TreatsAnAdAsEndedWhenATouchReachesTheGame) {
    StartLibrary();
    library.Answer("displayAd", true);
    library.Answer("isAdDisplaying", true);
    Show();
    for (const char* heard : {"s", "f"}) {
        run.StepSeconds(3.6);
        ads->CheckCancelAdShowing();
        EXPECT_EQ(TakeJournal(), heard);
    }
}

TEST_F(AdManagerTest, IgnoresTheLateEndOfAnEarlierAd) {
    StartLibrary();
    library.Answer("displayAd", true);
    Show();
    run.StepSeconds(7.1);
    EXPECT_EQ(TakeJournal(), "sf");
    library.Answer("isAdDisplaying", true);
    Show();
    library.Tell("adDismissed");
    run.Step();
    EXPECT_EQ(TakeJournal(), "s");
    library.Tell("adDismissed");
    run.Step();
    EXPECT_EQ(TakeJournal(), "f");
}

TEST_F(AdManagerTest, ReadsItsTimeoutFromRemoteParameters) {
    StartLibrary();
    library.Answer("displayAd", true);
    library.Answer("getAdparamInt", 3);
    library.Tell("adParamsReady");
    run.Step(2);
    Show();
    run.StepSeconds(3.1);
    EXPECT_EQ(TakeJournal(), "sf");
}

struct Conversions : Tracked, QDZIConversionEventLog {
    Conversions() { instance = this; }
    void LogEvent(QDZConversionEventType argType, int argValue) override {
        EXPECT_EQ(argType, QDZConversionEventType::PaidInterstitialAndRVImpression);
        values.push_back(argValue);
    }

    std::vector<int> values;
};

TEST_F(AdManagerTest, CountsPaidAdsByTheirNetwork) {
    const Conversions conversions;
    StartLibrary();
    library.Answer("displayAd", true);
    struct Case {
        const char* network;
        int paid;
    };
    for (const Case& row : {Case{"Internal Demo", 0}, Case{"InternalVideo", 0}, Case{"", 1}, Case{"Lantern", 2}}) {
        library.Answer("getLastDisplayAdNetworkName", row.network);
        Show();
        library.Tell("adDismissed");
        run.Step();
        EXPECT_EQ(ads->Counts().paidInterstitialAndRVAdsShownLifetime, row.paid) << row.network;
    }
    EXPECT_EQ(ads->Counts().interstitialAdsShownLifetime, 4);
    EXPECT_EQ(conversions.values, (std::vector{1, 2}));
}

TEST_F(AdManagerTest, ForwardsTheEventsOfTheLibrary) {
    StartLibrary();
    ads->onLogAdData += [this](const KRTAdManager::AdData& argData) {
        for (const auto& [name, value] : argData) journal += name + "=" + value + " ";
    };
    ads->onLogEventData += [this](const EventEventArgs& argEvent) { journal += argEvent.eventName + " "; };
    ads->onLogAdClick += [this](const AdClickEventArgs& argClick) { journal += argClick.adNet + " "; };
    ads->onLogCrashData += [this](const AdCrashDataEventArgs& argData) { journal += argData.key + " "; };
    ads->onBannerAdReady += Note("banner");
    library.Tell("logAdData", {R"({"eventdata": [{"key": "a", "value": "1"}, {"key": "b", "value": 2.5},
                                                 {"key": "c"}, {"key": "d", "value": null}]})"});
    library.Tell("logEvent", {"Other", "{}"});
    library.Tell("logEvent", {"AdImp", "{}"});
    library.Tell("adClick", {"source", "net", "place"});
    library.Tell("adCrashData", {"value", ""});
    library.Tell("adCrashData", {"value", "key"});
    library.Tell("adBannerReady");
    run.Step();
    EXPECT_EQ(TakeJournal(), "a=1 b=2.5 AdImp net key banner");

    for (const char* damaged : {"", "[]", "{}", "{\"eventdata\": 1}"}) {
        expected_log::Expect("Failed to log Ad Data!");
        library.Tell("logAdData", {damaged});
    }
    run.Step();
}

TEST_F(AdManagerTest, QueriesThePlayersIdUntilItIsKnown) {
    StartLibrary();
    ads->onBVXIDCached = [this](const std::string& argId) { journal += "[" + argId + "]"; };
    EXPECT_EQ(ads->GetBVXID(), "");
    run.StepSeconds(9.0);
    EXPECT_EQ(TakeJournal(), "");
    run.StepSeconds(2.0);
    EXPECT_EQ(TakeJournal(), "[]") << "listeners must not wait for ever";
    library.globalId = "player";
    EXPECT_EQ(ads->GetBVXID(), "player");
    ads->GetBVXID();
    EXPECT_EQ(TakeJournal(), "[player]");
}

// Every analytics event contains the version.
TEST_F(AdManagerTest, QueriesTheVersionOfTheLibraryOnce) {
    EXPECT_EQ(ads->GetRevlaneVersion(), "");
    StartLibrary();
    library.Answer("getVersion", "3.1");
    for (int events = 0; events < 3; ++events) EXPECT_EQ(ads->GetRevlaneVersion(), "3.1-Engine2.7.9.848");
    EXPECT_EQ(std::ranges::count(library.calls, "getVersion"), 1);
}

}  // namespace
}  // namespace KRT
