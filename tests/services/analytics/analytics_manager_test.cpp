#include "app/app_session_info.h"
#include "app/dictionary_storage.h"
#include "platform/base/clock.h"
#include "platform/device/bridge.h"
#include "platform/device/profile.h"
#include "platform/files/settings.h"
#include "services/ads/settings_ad_services.h"
#include "services/analytics/conversion_values.h"
#include "services/analytics/flurry_manager.h"
#include "services/analytics/providers.h"
#include "services/analytics/standard_analytics_manager.h"
#include "services/analytics/treasure_data_manager.h"
#include "support/expected_log.h"
#include "support/fixed_time.h"
#include "support/fresh_stage.h"

#include <stdexcept>

namespace QDZ {
namespace {

struct TestEvent : KRTFlurryEventBase {
    using KRTFlurryEventBase::KRTFlurryEventBase;
};

class RecordingProvider : public KRTIAnalyticsProvider {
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

    RecordingProvider first, second;
    Action onInitialized;
};

class AnalyticsTest : public FreshStage {
protected:
    AnalyticsTest() { analytics->DoFirstUpdate(); }
    Ref<SmallAnalytics> analytics{&root.Add<SmallAnalytics>()};
};

TEST_F(AnalyticsTest, BuffersTheNewestEventsUntilAllServicesAreReady) {
    std::string heard;
    for (const char* name : {"a", "b"}) {
        analytics->RegisterCallbackOnInitialization({&*analytics, [&heard, name] { heard += name; }});
    }
    for (int i = 0; i < 150; ++i) KRTIEventLog::Log<TestEvent>(std::to_string(i));
    EXPECT_TRUE(analytics->first.names.empty());
    analytics->onInitialized();
    ASSERT_EQ(analytics->first.names.size(), 99u);
    EXPECT_EQ(analytics->first.names.front(), "51");
    EXPECT_EQ(analytics->first.names.back(), "149");
    EXPECT_EQ(heard, "ab");
}

TEST_F(AnalyticsTest, SendsEventsToOtherServicesIfOneFails) {
    analytics->onInitialized();
    analytics->first.failsAt = "broken";
    expected_log::Expect("KRTAnalytics.LogEvent() - Unable to log Analytic");
    expected_log::Expect("no paper");
    KRTIEventLog::Log<TestEvent>("broken");
    KRTIEventLog::Log<TestEvent>("next");
    EXPECT_EQ(analytics->first.names, (std::vector<std::string>{"next"}));
    EXPECT_EQ(analytics->second.names, (std::vector<std::string>{"next"}));
}

TEST(Flurry, IsDisabledWithOneLogLineIfItFails) {
    bridge::RegisterClass("Flurry").On("new", [](const BridgeArguments&) {
        return BridgeValue(std::make_shared<BridgeObject>("Flurry"));  // without any methods
    });
    KRTFlurryAnalyticsProvider flurry("a key");
    expected_log::Expect("Flurry has failed and is no longer used");
    for (int i = 0; i < 3; ++i) {
        flurry.LogEventIfSupported(std::make_shared<TestEvent>("start"));
        flurry.DoUpdate({1.0f, 1.0f});
    }
}

// A library that accepts only a given number of events.
struct LimitedFlurry {
    LimitedFlurry() {
        const auto library = std::make_shared<BridgeObject>("Flurry");
        library->On("isSessionActive", [this](const BridgeArguments&) { return BridgeValue(isActive); });
        library->On("logEvent", [this](const BridgeArguments& argArguments) {
            ++tries;
            if (takes-- <= 0) return BridgeValue("failed");
            taken += argArguments.at(0).AsText() + " ";
            return BridgeValue("recorded");
        });
        bridge::RegisterClass("Flurry").On("new", [=](const BridgeArguments&) { return BridgeValue(library); });
    }
    bool isActive = false;
    int takes = 0, tries = 0;
    std::string taken;
};

TEST(Flurry, ReceivesAllEventsInOrderDespiteFailures) {
    LimitedFlurry library;
    KRTFlurryAnalyticsProvider flurry("a key");
    const auto log = [&](const char* argName) { flurry.LogEventIfSupported(std::make_shared<TestEvent>(argName)); };
    log("a");
    library.isActive = true;
    library.takes = 1;
    log("b");
    flurry.DoUpdate({1.0f, 1.0f});
    EXPECT_EQ(library.taken, "a ");
    log("c");
    library.takes = 9;
    flurry.DoUpdate({0.1f, 0.1f});
    EXPECT_EQ(library.tries, 2) << "the next attempt follows after a second";
    flurry.DoUpdate({1.0f, 1.0f});
    log("d");
    EXPECT_EQ(library.taken, "a b c d ");
}

TEST_F(AnalyticsTest, FlurryManagerQueuesEventsUntilTheyAreAccepted) {
    LimitedFlurry library;
    FlurryManager& flurry = root.AddChild("flurry").Add<FlurryManager>("a key");
    EXPECT_EQ(flurry.LogEvent("a", "key", "value"), FlurryManager::Status::Failed);
    library.isActive = true;
    TheStage().StartAndUpdate();
    EXPECT_EQ(flurry.LogEvent("b"), FlurryManager::Status::Failed);
    library.takes = 1;
    flurry.SendQueuedEvents();
    library.takes = 9;
    flurry.SendQueuedEvents();
    EXPECT_EQ(library.taken, "a b ");
}

TEST_F(AnalyticsTest, SendsEarlyEventsToTheWarehouseAndUploadsRegularly) {
    std::string told;
    const auto library = std::make_shared<BridgeObject>("TreasureData");
    for (const char* method : {"getUUID", "getSessionId", "appendColumns", "appendUploadTime", "retryUploads",
                               "startSession", "trackLifecycle"}) {
        library->On(method, [](const BridgeArguments&) { return BridgeValue(); });
    }
    library->On("addEvent", [&](const BridgeArguments& argArguments) {
        told += argArguments.at(2).AsText();
        return BridgeValue();
    });
    library->On("uploadEvents", [&](const BridgeArguments&) {
        told += " up ";
        return BridgeValue();
    });
    bridge::RegisterClass("TreasureData").On("new", [=](const BridgeArguments&) { return BridgeValue(library); });

    TreasureDataManager& warehouse = root.AddChild("warehouse").Add<TreasureDataManager>("a key");
    warehouse.LogEvent("games", "events", Json::Object{{"a", 1}, {"b", nullptr}});
    warehouse.LogEvent("games", "events", Json::Object{{"a", 2}});
    warehouse.Initialize(
        "games", "events", [](Json& argEvent) { argEvent.Set("who", "me"); }, true, true);
    EXPECT_EQ(told, R"({"a":1,"who":"me"}{"a":2,"who":"me"} up )");
    warehouse.ResetFlushTimeTo(1.0f);
    const auto uploadsWithin = [&](int argSeconds) {
        told.clear();
        for (int i = 0; i < argSeconds; ++i) {
            Clock().Advance(1.0);
            TheStage().StartAndUpdate();
        }
        return told;
    };
    EXPECT_EQ(uploadsWithin(2), "");
    EXPECT_EQ(uploadsWithin(1), " up ");
    EXPECT_EQ(uploadsWithin(14), "");
    EXPECT_EQ(uploadsWithin(1), " up ");
}

struct StandardAnalytics : QDZStandardAnalyticsManager {
    void RegisterGameSystemAnalytics() override {}
};

using StandardAnalyticsTest = FreshStage;

TEST_F(StandardAnalyticsTest, AddsTheLanguageWithoutItsCountryToEvents) {
    const auto& analytics = root.Add<StandardAnalytics>();
    for (const auto& [language, told] : {std::pair("de_DE", "de"), {"de-AT", "de"}, {"zh-Hant", "zh"}, {"de", "de"}}) {
        TheDevice().language = language;
        Json columns;
        analytics.PopulateAllTreasureDataParameters(columns);
        EXPECT_EQ(columns["td_locale_lang"].AsString(), told);
    }
    TheDevice() = DeviceProfile();
}

// The service remembers from earlier runs that it may collect data.
TEST_F(StandardAnalyticsTest, StopsFirebaseInEachRunInWhichItIsDisabled) {
    root.AddChild("parameters").Add<KRTSettingsAdServices>();
    TheSettings().Set("remote.firebaseAnalytics", "false");
    bool isCollecting = true;
    bridge::RegisterClass("FirebaseAnalytics")
        .On("setUserProperty", [](const BridgeArguments&) { return BridgeValue(); })
        .On("setAnalyticsCollectionEnabled", [&](const BridgeArguments& argArguments) {
            isCollecting = argArguments.at(0).AsBool();
            return BridgeValue();
        });
    KRTDictionaryStorage saved;
    for (const char* key : {"TreasureDataEnabled", "FlurryDataEnabled", "FirebaseAnalyticsEnabled", "AppsFlyerEnabled"})
        saved.SetBool(key, false);
    auto& analytics = root.Add<StandardAnalytics>();
    analytics.LoadMyData(saved);
    analytics.DoFirstUpdate();
    EXPECT_FALSE(isCollecting);
    TheSettings().Set("remote.firebaseAnalytics", "");
}

struct Milestones : KRTIEventLog, Tracked {
    Milestones() { instance = this; }
    void LogEvent(std::unique_ptr<KRTIAnalyticsEvent> argEvent) override {
        names += dynamic_cast<const KRTIAppsFlyerEvent&>(*argEvent).AppsFlyerEventName() + " ";
    }
    void PopulateAllTreasureDataParameters(Json&) const override {}
    std::string names;
};

TEST(ConversionValues, AreReportedOnceInTheFirstTwoWeeks) {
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
