#include "app/player_prefs.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "main/game_fixture.h"
#include "platform/files/preferences.h"
#include "platform/net/http.h"
#include "platform/phone/event_files.h"
#include "platform/phone/letters.h"
#include "services/ads/ad_manager.h"
#include "services/analytics/standard_analytics_manager.h"
#include "services/crosspromo/cross_promo_manager.h"
#include "services/net/networking_manager.h"
#include "services/privacy/data_rights_screens.h"
#include "services/privacy/feature_user_data_rights_manager.h"
#include "services/support/customer_service_manager.h"
#include "support/expected_log.h"
#include "support/fixed_time.h"
#include "support/scratch_folder.h"
#include "tools/servers/servers.h"

#include <algorithm>
#include <filesystem>
#include <mutex>

namespace Tessaron {
namespace {

using Confirmation = QDZUserDataRightsConfirmationController;
using Status = QDZUserDataRightsRequestStatusController;
using Revoked = QDZUserDataRightsRevokedController;
using OptOut = QDZUserDataRightsOptOutController;
using Rights = QDZUserDataRightsManager;

// The screens behind "My data" in the settings, with local servers.
class DataRightsTest : public GameTest {
protected:
    DataRightsTest() {
        Set("services", "local");
        Set("servers.address", servers->Address());
        Set("remote.CpxEndpointUrl", "");
    }
    ~DataRightsTest() override { http::Stop(); }

    void StartIn(const std::string& argCountry) {
        Set("device.country", argCountry);
        Start();
        const bool isEuropean = argCountry == "DE";
        ASSERT_EQ(Rights::QdzInstance()->CurrentDesignation(),
                  isEuropean ? UserDataRightsDesignation::GDPR : UserDataRightsDesignation::CCPA);
        ASSERT_TRUE(StepUntil([this] { return HasDone("noted the consent"); })) << "the servers must know the player";
        ClearServerLog();
    }
    template <typename Screen>
    typename std::remove_pointer_t<decltype(std::declval<Screen>().CurrentlyDisplayedElement())>* Wait() {
        StepUntil([] { return UI().GetShowingUI<Screen>() != nullptr; });
        run->StepSeconds(0.5);
        Screen* screen = UI().GetShowingUI<Screen>();
        return screen ? screen->CurrentlyDisplayedElement() : nullptr;
    }
    // Goes through the warning, types argWord and presses the last button.
    void Confirm(void (Rights::*argFlow)(), const char* argWord) {
        (Rights::QdzInstance()->*argFlow)();
        ASSERT_TRUE(Wait<QDZMessageBoxController>());
        Press(Message()->parts.button2);
        const auto* confirmation = Wait<Confirmation>();
        ASSERT_TRUE(confirmation);
        confirmation->parts.confirmationInputField->SetText(argWord);
        Press(confirmation->parts.confirmDeleteButton);
    }

    // Returns the names of all files in the data folder, sorted.
    static std::vector<std::string> ListKeptFiles() {
        phone::FlushEventFiles();
        std::vector<std::string> names;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(files::DataDirectory())) {
            if (entry.is_regular_file()) names.push_back(entry.path().filename());
        }
        std::ranges::sort(names);
        return names;
    }

    void Note(const std::string& argLine) {
        const std::lock_guard guard(lock);
        const bool isPromotion = argLine.starts_with("GET /promotions") || argLine.starts_with("GET /trackers");
        if (argLine.starts_with("  ") || isPromotion) done.push_back(argLine);
    }
    // True if the servers have reported an action whose description contains argWhat.
    bool HasDone(const std::string& argWhat) {
        const std::lock_guard guard(lock);
        return std::ranges::any_of(
            done, [&](const std::string& argLine) { return argLine.find(argWhat) != std::string::npos; });
    }
    std::size_t ClearServerLog() {
        const std::lock_guard guard(lock);
        return std::exchange(done, {}).size();
    }

    std::mutex lock;
    std::vector<std::string> done;
    std::optional<Servers> servers{std::in_place, 0, [this](const std::string& argLine) { Note(argLine); }};
};

TEST_F(DataRightsTest, DeleteAllDataOfThePlayerForGood) {
    struct Case {
        void (Rights::*flow)();
        const char* country;
        const char* word;
    };
    Set("remote.CpxEndpointUrl", servers->Address() + "/promotions?device=[deviceId]");
    Set("remote.CpxTrayResults", "true");
    for (const Case& row :
         {Case{&Rights::BeginRevocationRequestFlow, "DE", "Revoke"},
          Case{&Rights::BeginDeleteMyDataFlow, "DE", "delete"}, Case{&Rights::BeginDeleteMyDataFlow, "US", "DELETE"}}) {
        SCOPED_TRACE(row.word);
        FixedTime clock(KRTDateTime::UtcNow());
        StartIn(row.country);
        TessaronUserSettings::instance.scoreToWinDraw = 125;
        App().SaveApplicationState(true, false, true);
        ASSERT_TRUE(StepUntil([] { return QDZCrossPromoManager::instance->IsCrossPromoAdReady("games-1"); }));
        KRTCustomerServiceManager::instance->ShowFaqs();
        run->PressBack();
        letters::Write(files::DataDirectory(), Letter::From::Player, "My boat is gone");
        ASSERT_TRUE(files::Replace(files::Join(files::DataDirectory(), "remote.txt"), "roundsPerAd = 0\n"));
        ClearServerLog();
        Confirm(row.flow, row.word);
        ASSERT_TRUE(Wait<Revoked>());
        EXPECT_TRUE(HasDone("deleted all"));
        run->PressBack();
        EXPECT_TRUE(UI().GetShowingUI<Revoked>()) << "there is no way back into the game";

        App().LaunchSource("somewhere");
        QDZCrossPromoManager::instance->TrayOpenImpression();
        QDZCrossPromoManager::instance->CrossPromoSpotImpression("games-1");
        clock.now = clock.now.AddDays(1);
        for (const bool isAway : {true, false}) {
            run->Surface().minimized = isAway;
            run->Step(2);
        }
        EXPECT_EQ(QDZStandardAnalyticsManager::QdzInstance()->TreasureDataSessionId(), "");
        bool isAnswered = false;  // then all earlier requests have been answered as well
        KRTNetworkingManager::ExecuteAsyncBrisvaneRESTRequest(KRTRESTMethod::GET, servers->Address(), "time",
                                                              [&](const KRTRESTResponse&) { isAnswered = true; });
        ASSERT_TRUE(StepUntil([&] { return isAnswered; }));
        EXPECT_FALSE(HasDone("GET ")) << "no other games are requested for a deleted player";
        EXPECT_EQ(ListKeptFiles(), (std::vector<std::string>{"preferences.txt", "remote.txt", "shared_default.txt",
                                                             "tileset_atlas_1.dat", "tileset_atlas_1.png"}))
            << "none of these contains data about the player";

        run->Restart();  // closing the game must not save the data again
        OpenGame();
        run->StepSeconds(0.5);
        EXPECT_TRUE(Consent());
        EXPECT_FALSE(ThePreferences().Has("treasureDataPreviousSessionID"));
        EXPECT_FALSE(KRTPlayerPrefs::DoesPlayerPrefsDataExist(files::DataDirectory()));
        RestartUntilLoaded();
        EXPECT_NE(TessaronUserSettings::instance.scoreToWinDraw, 125);
    }
}

TEST_F(DataRightsTest, SurviveARestartOfTheServers) {
    const ScratchFolder folder;
    const std::string records = folder / "records.json";
    const HttpServerRequest::Pairs law{{"r", "GDPR"}, {"c", "DE"}};
    const std::string player = R"({"identifiers":[{"type":"GAID","value":"1234"}]})";
    const auto ask = [&](const std::string& argMethod, const std::string& argPath) {
        return PrivacyDesk(nullptr, records).Serve({argMethod, "/privacy/" + argPath, law, {}, player});
    };
    EXPECT_EQ(ask("POST", "consent").code, 200);
    const std::string code = (*Json::Parse(ask("POST", "portability").body))["claimCode"].AsString();
    EXPECT_EQ(ask("GET", "portability/" + code).code, 200);
    EXPECT_EQ(ask("POST", "revoke").code, 200);
    EXPECT_EQ(ask("GET", "portability/" + code).code, 404) << "the copy of a deleted player is deleted, too";

    PrivacyDesk desk(nullptr, records);
    EXPECT_EQ(desk.Serve({"POST", "/privacy/consent", law, {}, player}).code, 200);
    files::Delete(records);  // as the game does if the player declines consent at the start
    EXPECT_EQ(desk.Serve({"POST", "/privacy/portability", law, {}, player}).code, 404);
}

TEST_F(DataRightsTest, DeleteNothingIfTheServersFail) {
    StartIn("DE");
    for (const char* request : {"version", "consent", "revoke"}) {
        SCOPED_TRACE(request);
        Set(std::string("fail.Servers.") + request, "deliberate");
        if (request == std::string("version")) {
            Rights::QdzInstance()->BeginDeleteMyDataFlow();
        } else {
            Confirm(&Rights::BeginDeleteMyDataFlow, "delete");
        }
        ASSERT_TRUE(Wait<QDZMessageBoxController>());
        EXPECT_EQ(Message()->parts.titleText->Text(), "That did not work");
        EXPECT_FALSE(UI().IsShowingUI<Revoked>());
        EXPECT_FALSE(HasDone("deleted all"));
        EXPECT_TRUE(Rights::QdzInstance()->HasUserConsented());
        Press(Message()->parts.button1);
        Set(std::string("fail.Servers.") + request, "");
    }
}

TEST_F(DataRightsTest, ReportTheCauseOfAFailureAndEndPersonalAds) {
    StartIn("DE");
    expected_log::IgnoreAll();
    ASSERT_TRUE(files::MakeDirectory(files::Join(files::DataDirectory(), "letters.txt/in the way")));
    for (const auto& [failure, text] :
         {std::pair{"", LocKey::QDZ_GDPR_ERROR_OWED_BODY}, std::pair{"deliberate", LocKey::QDZ_GDPR_ERROR_BODY},
          std::pair{"", LocKey::QDZ_GDPR_ERROR_OWED_BODY}}) {
        Set("fail.Servers.revoke", failure);
        Confirm(&Rights::BeginDeleteMyDataFlow, "delete");
        ASSERT_TRUE(Wait<QDZMessageBoxController>());
        EXPECT_EQ(Message()->parts.mainText->Text(), LocStringExtentions::Get(text));
        Press(Message()->parts.button1);
    }
    ASSERT_TRUE(KRTAdManager::instance->DisplayAd(nullptr, nullptr, nullptr));
    const Node* about = TheStage().Root().Find("advertisement")->Find("canvas/ground/bar/about");
    EXPECT_EQ(about->GetInChildren<Label>()->Text(), "Advertisement");
}

TEST_F(DataRightsTest, ProvideACopyAndShowItsStatus) {
    StartIn("DE");
    Rights* rights = Rights::QdzInstance();
    rights->BeginPortabilityRequestFlow();
    const auto* confirmation = Wait<Confirmation>();
    ASSERT_TRUE(confirmation);
    const auto& parts = confirmation->parts;
    for (const char* typed : {"", "cop", "copied", "Copy"}) {
        parts.confirmationInputField->SetText(typed);
        EXPECT_EQ(parts.confirmCopyButton->IsInteractable(), typed == std::string("Copy")) << typed;
    }
    Press(parts.confirmCopyButton);
    const auto* status = Wait<Status>();
    ASSERT_TRUE(status);
    EXPECT_EQ(status->parts.claimCodeText->Text(), rights->GetPortabilityRequestCode());
    EXPECT_EQ(status->parts.claimCodeText->Text().size(), 9u);
    Press(status->parts.doneButton);
    EXPECT_TRUE(HasDone("began a copy"));
    ClearServerLog();

    Restart();
    Rights::QdzInstance()->BeginPortabilityRequestFlow();
    ASSERT_TRUE(Wait<Status>()) << "without asking again";
    EXPECT_FALSE(HasDone("began a copy"));
}

TEST_F(DataRightsTest, OfferANewCopyWhenTheServersHaveLostTheLast) {
    StartIn("DE");
    Rights::QdzInstance()->DoMakePortabilityRequest([](bool, KRTPortabilityRequestStatuses) {});
    ASSERT_TRUE(StepUntil([] { return Rights::QdzInstance()->HasValidPortabilityRequest(); }));
    const std::string lost = Rights::QdzInstance()->GetPortabilityRequestCode();
    servers.emplace(0, [this](const std::string& argLine) { Note(argLine); });
    Set("servers.address", servers->Address());
    Restart();

    for (const bool isWanted : {false, true}) {
        Rights::QdzInstance()->BeginPortabilityRequestFlow();
        const auto* confirmation = Wait<Confirmation>();
        ASSERT_TRUE(confirmation);
        const auto& parts = confirmation->parts;
        EXPECT_TRUE(parts.mainText->Text().starts_with("We no longer have the copy")) << parts.mainText->Text();
        parts.confirmationInputField->SetText("copy");
        Press(isWanted ? parts.confirmCopyButton : parts.cancelButton);
        ASSERT_TRUE(!isWanted || Wait<Status>());
        EXPECT_EQ(Rights::QdzInstance()->GetPortabilityRequestCode() != lost, isWanted);
    }
}

TEST_F(DataRightsTest, LetCaliforniansOptOut) {
    StartIn("US");
    Rights* rights = Rights::QdzInstance();
    EXPECT_FALSE(rights->HasUserOptedOut());
    rights->ShowCaliforniaRightsPopup();
    const auto* choice = Wait<OptOut>();
    ASSERT_TRUE(choice);
    Press(choice->parts.optOutButton);
    Press(choice->parts.optOutButton);
    Press(choice->parts.doneButton);
    run->StepSeconds(1.0);
    EXPECT_FALSE(Message()) << "nothing has changed";
    EXPECT_EQ(ClearServerLog(), 0u);

    rights->ShowCaliforniaRightsPopup();
    choice = Wait<OptOut>();
    ASSERT_TRUE(choice);
    Press(choice->parts.optOutButton);
    Press(choice->parts.doneButton);
    EXPECT_TRUE(StepUntil([this] { return HasDone("must not be sold"); }));
    EXPECT_TRUE(Message());
    EXPECT_TRUE(rights->HasUserOptedOut());
}

}  // namespace
}  // namespace Tessaron
