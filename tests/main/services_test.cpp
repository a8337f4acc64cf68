#include "app/social_manager.h"
#include "game/managers/game_leagues_manager.h"
#include "game/managers/game_statistics.h"
#include "main/game_fixture.h"
#include "meta/progression/progression_manager.h"
#include "platform/phone/event_files.h"
#include "platform/phone/reminders.h"
#include "services/abtests/ab_test_manager.h"
#include "services/ads/ad_manager.h"
#include "services/analytics/analytics_manager.h"
#include "services/crosspromo/cross_promo_manager.h"
#include "services/notifications/notification_manager.h"
#include "services/privacy/user_data_rights_manager.h"
#include "support/expected_log.h"
#include "support/fixed_time.h"

namespace Tessaron {
namespace {

using Journal = std::vector<std::string>;
Journal journal;

void Note(const std::string& argWhat) {
    journal.push_back(argWhat);
}

// A manager that records in the journal when it starts, loads and saves.
template <typename Manager>
class Recorded : public Manager {
public:
    explicit Recorded(std::string argName) : name(std::move(argName)) {}
    void DoFirstUpdate() override { Note(name + " starts"); }
    void LoadMyData(KRTIStorageReader&) override { Note(name + " loads"); }
    void SaveMyData(KRTIStorageWriter&) override { Note(name + " saves"); }

protected:
    std::string name;
};

struct Trials : Recorded<KRTABTestManager> {
    Trials() : Recorded("trials") {}
    void InitializeTests(bool argIsNewUser) override { Note(argIsNewUser ? "trials of a new player" : "trials"); }
    void HandleLaunchUrl(const std::string& argTest, const std::string& argBucket) override {
        if (!argTest.empty()) Note("trial " + argTest + ": " + argBucket);
    }
};

struct Analytics : Recorded<KRTAnalyticsManager> {
    Analytics() : Recorded("analytics") {}
    void DoUpdate(KRTTimeVals) override { Note("analytics runs"); }
    void LogEvent(std::unique_ptr<KRTIAnalyticsEvent> argEvent) override {
        const auto& event = dynamic_cast<const KRTITreasureDataEvent&>(*argEvent);
        Json parameters = Json::MakeObject();
        event.FillTreasureDataParams(parameters);
        Note(event.TdEventName() + (parameters.Size() > 0 ? " " + parameters.Write() : ""));
    }
    void PopulateAllTreasureDataParameters(Json&) const override {}
    void InitializeProviders(Action) override {}
    void RegisterCallbackOnInitialization(const Action& argAction) override { onReady.Add(argAction); }
    void RegisterUserIdentifiers(AnalyticsParameters& argIdentifiers) const override { argIdentifiers["flurry"] = "f"; }
    std::string TreasureDataUuid() const override { return "td"; }
    void GetTreasureDataUdidAsync(Callback<void(const std::string&)> argCallback) override { argCallback("td"); }
    void OnAppPause() override { Note("analytics pause"); }
    void OnAppResume() override { Note("analytics resume"); }
    Listeners<> onReady;
};

struct Ads : Recorded<KRTAdManager> {
    Ads() : Recorded("ads") {}
    void InitializeAds(bool, std::unique_ptr<KRTIAdManagerAppDelegate>) override { Note("ads load"); }
    void SetAdAudioEnabled(bool argIsEnabled) override { Note(argIsEnabled ? "ads aloud" : "ads in silence"); }
    void ShowTrackingPopup() override { std::exchange(onTrackingPopupComplete, nullptr)(); }
    void RegisterOnTrackingPopupCompleteCB(const Action& argCallback) override {
        onTrackingPopupComplete = argCallback;
    }
    Action onTrackingPopupComplete;
    void RegisterOnAdParamsReadyCB(const Action& argCallback) override { argCallback(); }
    std::string GetBVXID() override { return "bvx"; }
};

struct Rights : Recorded<KRTUserDataRightsManager> {
    Rights() : Recorded("rights") {}
    void RegisterUserDataIdentifierProvider(const IdentifierProvider& argProvider) override {
        argProvider(identifiers);
    }
    void Initialize(Callback<void(bool)>) override { Note("rights know " + std::to_string(identifiers.size())); }
    UserDataRightsDesignation CurrentDesignation() const override { return designation; }
    bool HasUserOptedOut() const override { return true; }
    AnalyticsParameters identifiers;
    UserDataRightsDesignation designation = UserDataRightsDesignation::GDPR;
};

struct Notifications : KRTNotificationManager {
    Notifications() { phone::StartReminders(); }
    void DoFirstUpdate() override { Note("notifications starts"); }
    void ClearAllLocalNotifications() override { Note("notifications cleared"); }
};

struct Promotions : Recorded<QDZCrossPromoManager> {
    Promotions() : Recorded("promotions") {}
    void Initialize(const std::string& argDeviceId) override { Note("promotions for " + argDeviceId); }
    bool IsCpxBurstConfigured() const override { return true; }
    bool DisplayBurstPromotionForDate(DateTime) override {
        Note("promotion");
        return true;
    }
};

struct Social : KRTSocialManager {
    bool SocialEnabled() const override { return true; }
    void AuthenticateUser(const Callback<void(bool)>&, bool argSilent) override {
        Note(argSilent ? "signs in silently" : "signs in");
    }
};

template <typename Manager>
struct Restoring : Recorded<Manager> {
    using Recorded<Manager>::Recorded;
    void AttemptRestoreFromUrl(const std::string& argLaunchUrl) override {
        if (!argLaunchUrl.empty()) Note(this->name + " " + argLaunchUrl);
    }
};

struct Leagues : TessaronLeaguesManager {
    void DoFirstUpdate() override { Note("leagues starts"); }
    void DoUpdate(KRTTimeVals) override { Note("leagues runs"); }
    void LoadMyData(KRTIStorageReader& argReader) override {
        Note("leagues loads");
        TessaronLeaguesManager::LoadMyData(argReader);
    }
    void SaveMyData(KRTIStorageWriter&) override { Note("leagues saves"); }
    void AttemptRestoreFromUrl(const std::string& argLaunchUrl) override {
        if (!argLaunchUrl.empty()) Note("leagues " + argLaunchUrl);
    }
};

class ServicesTest : public GameTest {
protected:
    void Prepare() override {
        Node& managers = TheStage().Root().AddChild("services");
        managers.Add<Trials>();
        analytics = &managers.Add<Analytics>();
        managers.Add<Ads>();
        rights = &managers.Add<Rights>();
        managers.Add<Notifications>();
        managers.Add<Promotions>();
        managers.Add<Restoring<QDZProgressionManager>>("progression");
        managers.Add<Leagues>();
        journal.clear();
    }
    static Journal TakeJournal() { return std::exchange(journal, {}); }

    Analytics* analytics = nullptr;
    Rights* rights = nullptr;
};

TEST_F(ServicesTest, StartUpdateAndSaveInOrder) {
    Start();
    const Journal start(journal.begin(), std::find(journal.begin(), journal.end(), "analytics runs"));
    EXPECT_EQ(start, (Journal{
                         "newUserInstall",     "trials loads",
                         "analytics loads",    "rights loads",
                         "ads loads",          "progression loads",
                         "leagues loads",      "promotions loads",
                         "trials starts",      "trials of a new player",
                         "rights starts",      "analytics starts",
                         "ads starts",         "ads load",
                         "ads aloud",          "notifications starts",
                         "progression starts", "promotions starts",
                         "promotions for td",  "Start {\"parameter_games\":\"0\",\"parameter_nogames\":\"True\"}",
                         "leagues starts",     "HowtoPlayShown_FTUE",
                     }));
    TakeJournal();
    run->Step();
    EXPECT_EQ(TakeJournal(), (Journal{"analytics runs", "leagues runs"}));

    run->Surface().minimized = true;
    run->Step();
    EXPECT_EQ(TakeJournal(), (Journal{"trials saves", "analytics saves", "rights saves", "ads saves",
                                      "progression saves", "leagues saves", "promotions saves", "analytics pause"}))
        << "it saves when it loses the focus, before it is paused";
}

TEST_F(ServicesTest, ReceiveEachLinkAndNotificationOnce) {
    Set("launch.address", "app://launch?abtest=T&abbucket=B&lrst=3");
    Set("launch.data", "{\"comeBackNotificationDay\":2}");
    Start();
    journal.erase(std::find(journal.begin(), journal.end(), "newUserInstall"), journal.end());
    const std::string link = "app://launch?abtest=T&abbucket=B&lrst=3";
    EXPECT_EQ(TakeJournal(), (Journal{"trial T: B", "leagues " + link, "progression " + link,
                                      "Comeback_Notification {\"parameter_CBNotification\":2}"}));
    run->Surface().focused = false;
    run->Step();
    TakeJournal();
    Set("launch.data", "{\"comeBackNotificationDay\":3}");
    run->Surface().focused = true;
    run->Step();
    EXPECT_EQ(TakeJournal().front(), "Comeback_Notification {\"parameter_CBNotification\":3}");

    run->Surface().minimized = true;
    run->Step();
    TakeJournal();
    Set("launch.data", "[1]");
    expected_log::Expect("The data of the notification that started the game is not valid");
    run->Surface().minimized = false;
    run->Step();
    EXPECT_EQ(TakeJournal(), (Journal{"analytics resume", "analytics runs", "leagues runs"}));
}

TEST_F(ServicesTest, ReceiveThePlayersIdentifiersAndReportConsent) {
    Start();
    TakeJournal();
    analytics->onReady.Trigger();
    run->Step(2);
    EXPECT_EQ(std::count(journal.begin(), journal.end(), "rights know 4"), 1);
    TakeJournal();

    rights->onConsentAcknowledged.Trigger(true);
    rights->designation = UserDataRightsDesignation::CCPA;
    rights->onConsentAcknowledged.Trigger(true);
    rights->onPortabilityRequestSubmitted.Trigger();
    rights->onCaliforniaRightsSettingChanged.Trigger();
    EXPECT_EQ(TakeJournal(), (Journal{"gdpr_confirm {\"parameter_gdpr_declinefirst\":\"yes\"}", "CCPAConfirm",
                                      "CCPADataRequest", "CCPAStatusChange {\"data_rights\":\"CCPANoData\"}"}));
    App().DeleteLocalData(false);
    EXPECT_EQ(TakeJournal(), (Journal{"notifications cleared"}));
}

TEST_F(ServicesTest, SignInOnceIfScheduled) {
    Start();
    TheStage().Root().Add<Social>();
    TakeJournal();
    App().AuthenticateUserIfScheduled(true, 0.5f);
    App().ScheduleUserAuthentication();
    App().AuthenticateUserIfScheduled(true, 0.5f);
    App().AuthenticateUserIfScheduled(true, 0.5f);
    run->StepSeconds(0.4);
    EXPECT_EQ(std::count(journal.begin(), journal.end(), "signs in silently"), 0);
    run->StepSeconds(0.6);
    EXPECT_EQ(std::count(journal.begin(), journal.end(), "signs in silently"), 1);
}

TEST_F(ServicesTest, ExplainTrackingBeforeThePhoneAsks) {
    Start();
    QDZUserTrackingPopup& popup = App().UserTrackingPopup();
    popup.onPrePopupShown += [] { Note("shown"); };
    popup.onPrePopupClicked += [] { Note("clicked"); };
    popup.onPopupComplete += [] { Note("complete"); };
    EXPECT_FALSE(App().AttemptToShowUserTrackingPopup([] { Note("goes on"); }, false));
    EXPECT_FALSE(Message());
    TakeJournal();
    popup.ShowPrePopup();
    run->StepSeconds(0.6);
    Press(Message()->parts.button1);
    std::erase_if(journal, [](const std::string& argLine) { return argLine.ends_with(" runs"); });
    EXPECT_EQ(TakeJournal(), (Journal{"shown", "clicked", "goes on", "complete"}));
}

TEST_F(ServicesTest, PromoteOtherGamesFromTheSecondDayOn) {
    FixedTime clock(DateTime(2024, 3, 7, 12));
    Start();
    for (const auto& [hours, promotes] : {std::pair(23, false), std::pair(25, true)}) {
        clock.now = DateTime(2024, 3, 7, 12).AddHours(hours);
        Restart();
        EXPECT_EQ(std::count(journal.begin(), journal.end(), "promotion") == 1, promotes) << hours;
    }
}

// The same game with its own managers, and local stand-ins for the services.
class LocalServicesTest : public GameTest {
protected:
    LocalServicesTest() { Set("services", "local"); }
};

TEST_F(LocalServicesTest, AddTheCurrentGameAndOrientationToEvents) {
    Start("tablet", true);
    TessaronUserSettings::instance.gameType = GameType::Draw;  // for the next game
    TessaronStatistics::instance.UpdateMinMaxRecord(7, std::array<std::string, 1>{"Draw_longestWinStreak"});
    Json columns = Json::MakeObject();
    columns.Set("setting_endscoredraw", "an event's own");
    KRTAnalyticsManager::instance->PopulateAllTreasureDataParameters(columns);
    const std::pair<const char*, Json> expected[] = {
        {"device_orientation", "landscape"},    {"parameter_round", 1},
        {"parameter_gamemode", "All Fives"},    {"stat_highestwinstreak_draw", 7},
        {"stat_highestwinstreak_all_fives", 0}, {"setting_endscoredraw", "an event's own"},
        {"parameter_data_rights", "CCPAOptIn"}};
    for (const auto& [column, value] : expected) EXPECT_EQ(columns[column], value) << column;
}

TEST_F(LocalServicesTest, RecordNothingAfterThePlayersDataIsDeleted) {
    Set("acts.ads", "late");
    Start();
    App().DeleteLocalData(false);
    run->StepSeconds(25.0);  // until the ad library has delivered its parameters
    App().LaunchSource("somewhere");
    phone::FlushEventFiles();
    EXPECT_FALSE(files::Exists(files::Join(files::DataDirectory(), "events_treasuredata.jsonl")));
    EXPECT_TRUE(reminders::ReadAll(files::DataDirectory()).empty()) << "there are no reminders either";
}

TEST_F(LocalServicesTest, AskForARatingInTheStoreOrElseInTheGame) {
    struct Case {
        const char* act;
        bool doesStoreAsk, doesGameAsk;
    };
    for (const Case& row : {Case{"", true, false}, {"twice", true, false}, {"rubbish", false, true}}) {
        SCOPED_TRACE(row.act);
        Set("acts.store", row.act);
        FixedTime clock(KRTDateTime::UtcNow());
        Start();
        clock.now = clock.now.AddDays(3);
        if (row.doesGameAsk) expected_log::Expect("Error requesting Google In-App Rater: nobody is signed in");
        App().PrepareAppRater();
        EXPECT_TRUE(App().AttemptToShowAppRater());
        run->StepSeconds(3.0);
        EXPECT_EQ(TheStage().Root().Find("stars") != nullptr, row.doesStoreAsk);
        EXPECT_EQ(Message() != nullptr, row.doesGameAsk);
        run->PressBack();
        run->StepSeconds(3.0);
        EXPECT_FALSE(TheStage().Root().Find("stars"));
        EXPECT_FALSE(Message());
    }
}

}  // namespace
}  // namespace Tessaron
