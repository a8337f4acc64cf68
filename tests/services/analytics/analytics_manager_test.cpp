#include "app/app_session_info.h"
#include "app/dictionary_storage.h"
#include "platform/device/bridge.h"
#include "services/analytics/conversion_values.h"
#include "services/analytics/providers.h"
#include "support/expected_log.h"
#include "support/fixed_time.h"
#include "support/fresh_stage.h"

#include <stdexcept>

namespace QDZ {
namespace {

struct Told : KRTFlurryEventBase {
    using KRTFlurryEventBase::KRTFlurryEventBase;
};

class Notebook : public KRTIAnalyticsProvider {
public:
    void LogEventIfSupported(const Event& argEvent) override {
        const std::string& name = dynamic_cast<const KRTIFlurryEvent&>(*argEvent).FlurryEventName();
        if (name == failsAt) throw std::runtime_error("no paper");
        names.push_back(name);
    }
    std::vector<std::string> names;
    std::string failsAt;
};

class SmallAnalytics : public KRTAnalyticsManager {
public:
    SmallAnalytics() { activeProviders = {&first, &second}; }
    void InitializeProviders(Action argOnInitialized) override { onInitialized = argOnInitialized; }
    std::string TreasureDataUuid() const override { return {}; }
    void GetTreasureDataUdidAsync(Callback<void(const std::string&)>) override {}
    void OnAppPause() override {}
    void OnAppResume() override {}

    Notebook first, second;
    Action onInitialized;
};

class AnalyticsTest : public FreshStage {
protected:
    AnalyticsTest() { analytics->DoFirstUpdate(); }
    Ref<SmallAnalytics> analytics{&root.Add<SmallAnalytics>()};
};

TEST_F(AnalyticsTest, KeepTheNewestEventsUntilAllAreReady) {
    std::string heard;
    for (const char* name : {"a", "b"}) {
        analytics->RegisterCallbackOnInitialization({&*analytics, [&heard, name] { heard += name; }});
    }
    for (int i = 0; i < 150; ++i) KRTIEventLog::Log<Told>(std::to_string(i));
    EXPECT_TRUE(analytics->first.names.empty());
    analytics->onInitialized();
    ASSERT_EQ(analytics->first.names.size(), 99u);
    EXPECT_EQ(analytics->first.names.front(), "51");
    EXPECT_EQ(analytics->first.names.back(), "149");
    EXPECT_EQ(heard, "ab");
}

TEST_F(AnalyticsTest, GoOnAfterAServiceThatFails) {
    analytics->onInitialized();
    analytics->first.failsAt = "broken";
    expected_log::Expect("KRTAnalytics.LogEvent() - Unable to log Analytic");
    expected_log::Expect("no paper");
    KRTIEventLog::Log<Told>("broken");
    KRTIEventLog::Log<Told>("next");
    EXPECT_EQ(analytics->first.names, (std::vector<std::string>{"next"}));
    EXPECT_EQ(analytics->second.names, (std::vector<std::string>{"next"}));
}

TEST(Flurry, IsGivenUpWithOneLineWhenItFails) {
    bridge::RegisterClass("Flurry").On("new", [](const BridgeArguments&) {
        return BridgeValue(std::make_shared<BridgeObject>("Flurry"));  // which can do nothing
    });
    KRTFlurryAnalyticsProvider flurry("a key");
    expected_log::Expect("Flurry is given up");
    for (int frame = 0; frame < 3; ++frame) flurry.DoUpdate({});
}

struct Milestones : KRTIEventLog, Tracked {
    Milestones() { instance = this; }
    void LogEvent(std::unique_ptr<KRTIAnalyticsEvent> argEvent) override {
        names += dynamic_cast<const KRTIAppsFlyerEvent&>(*argEvent).AppsFlyerEventName() + " ";
    }
    void PopulateAllTreasureDataParameters(Json&) const override {}
    std::string names;
};

TEST(ConversionValues, AreToldOnceInTheFirstTwoWeeks) {
    FixedTime time(DateTime(2026, 5, 1, 12, 0, 0, DateTime::Kind::Utc));
    KRTDictionaryStorage empty;
    KRTAppSessionInfo::instance.LoadMyData(empty, nullptr, nullptr);
    Milestones log;
    QDZConversionValueAnalytics values;
    for (const int games : {1, 1, 11, 12}) values.LogEvent(QDZConversionEventType::GamesDealt, games);
    values.LogEvent(QDZConversionEventType::PaidInterstitialAndRVImpression, 5);
    EXPECT_EQ(log.names, "games_dealt_1 games_dealt_12 paid_imp_5 ");

    KRTDictionaryStorage save;
    values.SaveMyData(save);
    EXPECT_EQ(save.GetString("CVA_gamesDealt_LoggedValues", ""), "1 12 ");
    QDZConversionValueAnalytics next;
    next.LoadMyData(save);
    next.LogEvent(QDZConversionEventType::GamesDealt, 12);
    time.now = time.now.AddDays(14.1);
    next.LogEvent(QDZConversionEventType::GamesDealt, 14);
    EXPECT_EQ(log.names, "games_dealt_1 games_dealt_12 paid_imp_5 ");
}

}  // namespace
}  // namespace QDZ
