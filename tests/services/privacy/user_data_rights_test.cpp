#include "services/privacy/user_data_rights_manager.h"

#include "app/device.h"
#include "app/dictionary_storage.h"
#include "platform/device/profile.h"
#include "platform/files/preferences.h"
#include "platform/files/settings.h"
#include "platform/net/http.h"
#include "platform/net/http_server.h"
#include "platform/phone/reminders.h"
#include "services/net/networking_manager.h"
#include "support/expected_log.h"
#include "support/fixed_time.h"
#include "support/fresh_stage.h"
#include "support/scratch_folder.h"
#include "support/wait_until.h"

#include <functional>
#include <mutex>
#include <stdexcept>

namespace KRT {
namespace {

using enum UserDataRightsDesignation;
using Flags = KRTUserDataRightsFlagHandler;
using Statuses = KRTPortabilityRequestStatuses;

class UserDataRightsTest : public FreshStage {
protected:
    UserDataRightsTest() {
        files::SetDataDirectory(folder.Path());
        ResetPreferences();
        phone::StartReminders();
        Flags::instance = {};
        TheSettings().Set("servers.address", server.Address());
        root.Add<KRTNetworkingManager>();
        rights = &root.Add<KRTUserDataRightsManager>();
    }
    ~UserDataRightsTest() override { http::Stop(); }

    HttpServerResponse Answer(const HttpServerRequest& argRequest) {
        if (argRequest.path == "/identity/token")
            return {.body = R"({"token":"t","expiresAt":"2099-01-01T00:00:00Z"})"};
        const std::lock_guard guard(lock);
        std::string query;
        for (const auto& [name, value] : argRequest.query) query += (query.empty() ? "?" : "&") + name + "=" + value;
        asked.push_back(argRequest.method + " " + argRequest.path + query + " " + argRequest.body);
        return reply;
    }
    void Reply(int argCode, const std::string& argBody) {
        const std::lock_guard guard(lock);
        reply = {.code = argCode, .body = argBody};
    }
    std::string TakeAsked() {
        const std::lock_guard guard(lock);
        std::string all;
        for (const std::string& request : std::exchange(asked, {})) all += request;
        return all;
    }

    // Sends a request and returns its result: "done" or "failed", followed by the number of the status if there is one.
    template <typename... Told>
    std::string Ask(void (KRTUserDataRightsManager::*argRequest)(const Callback<void(bool, Told...)>&)) {
        std::string answer;
        (rights->*argRequest)([&](bool argHasSucceeded, Told... argStatus) {
            answer = argHasSucceeded ? "done" : "failed";
            ((answer += " " + std::to_string(static_cast<int>(argStatus))), ...);
        });
        EXPECT_TRUE(WaitUntil([&] { return !answer.empty(); }));
        return answer;
    }

    static std::string PrivacyString() {
        return KRTUtil::GetAndroidSharedPreferencesStringSanitized("default", "IABUSPrivacy_String", "none").value();
    }

    ScratchFolder folder;
    std::mutex lock;
    std::vector<std::string> asked;
    HttpServerResponse reply{.body = "{}"};
    HttpServer server{[this](const HttpServerRequest& argRequest) { return Answer(argRequest); }};
    KRTUserDataRightsManager* rights = nullptr;
};

TEST_F(UserDataRightsTest, StoreAnswersSeparatelyForEachLaw) {
    Flags& flags = Flags::instance;
    struct Case {
        UserDataRightsDesignation law;
        std::function<void(Flags&)> decision;
        bool hasConsented, hasOptedOut;
        const char* privacyString;
    };
    for (const Case& row : {
             Case{CCPA, &Flags::UserConsentApproved, true, true, "none"},
             Case{CCPA, &Flags::CCPA_UserOptIn, true, false, "1YNN"},
             Case{GDPR, &Flags::UserConsentAcknowledged, false, false, "1YNN"},
             Case{GDPR, &Flags::UserConsentApproved, true, false, "1---"},
             Case{CCPA, &Flags::CCPA_UserOptOut, true, true, "1YYN"},
             Case{CCPA, [](Flags& argFlags) { argFlags.UserConsentRevoked(); }, false, true, "none"},
             Case{GDPR, &Flags::UserConsentAcknowledged, false, false, "none"},
             Case{GDPR, &Flags::CCPA_UserConsentApproved, false, false, "none"},
         }) {
        flags.currentUserDataRightsDesignation = row.law;
        row.decision(flags);
        ResetPreferences();  // as after a restart
        EXPECT_EQ(flags.HasUserConsented(), row.hasConsented);
        EXPECT_EQ(flags.CCPA_HasUserOptedOut(), row.hasOptedOut);
        EXPECT_EQ(PrivacyString(), row.privacyString);
    }
}

TEST_F(UserDataRightsTest, RememberADeletionUntilItIsComplete) {
    Flags& flags = Flags::instance;
    flags.currentUserDataRightsDesignation = GDPR;
    flags.UserConsentApproved();
    bool wasPending = false, hadConsented = true;
    flags.UserConsentRevoked([&] {
        ResetPreferences();  // as after a restart
        wasPending = flags.IsDeletionPending();
        hadConsented = flags.HasUserConsented();
        return FileResult();
    });
    EXPECT_TRUE(wasPending);
    EXPECT_FALSE(hadConsented);
    ResetPreferences();
    EXPECT_FALSE(flags.IsDeletionPending());
}

TEST_F(UserDataRightsTest, ReportAFailureIfThePreferencesCannotBeWritten) {
    Flags::instance.currentUserDataRightsDesignation = GDPR;
    Flags::instance.UserConsentApproved();
    rights->RegisterUserDataIdentifierProvider([](AnalyticsParameters& argNames) { argNames["GID"] = "a1"; });
    ASSERT_TRUE(files::MakeDirectory(files::Join(files::DataDirectory(), "preferences.txt.new/in the way")));
    expected_log::IgnoreAll();
    EXPECT_EQ(Ask(&KRTUserDataRightsManager::DoDeleteMyData), "failed");
}

TEST_F(UserDataRightsTest, KeepAFailedDeletionPendingUntilThePlayerConsentsAgain) {
    Flags& flags = Flags::instance;
    flags.currentUserDataRightsDesignation = GDPR;
    rights->RegisterUserDataIdentifierProvider([](AnalyticsParameters& argNames) { argNames["GID"] = "a1"; });
    expected_log::IgnoreAll();
    for (const char* kept : {"KRTPlayerPrefsB.txt", "KRTPlayerPrefsA.txt.unreadable", "KRTPlayerPrefsA.txt.new",
                             "preferences.txt.unreadable", "letters.txt", "events_flurry.jsonl", "reminders.txt",
                             "shared_default.txt.new"}) {
        SCOPED_TRACE(kept);
        const ScratchFolder disk;
        files::SetDataDirectory(disk.Path());
        ResetPreferences();
        ASSERT_TRUE(files::MakeDirectory(disk / kept + "/in the way"));
        flags.UserConsentApproved();
        EXPECT_EQ(Ask(&KRTUserDataRightsManager::DoDeleteMyData), "failed");
        ResetPreferences();  // as after a restart
        EXPECT_TRUE(flags.IsDeletionPending());
        EXPECT_FALSE(flags.HasUserConsented());
        flags.UserConsentApproved();
        ResetPreferences();
        EXPECT_FALSE(flags.IsDeletionPending());
    }
    files::SetDataDirectory(folder.Path());
}

TEST_F(UserDataRightsTest, MigrateAnOldAnswerOnce) {
    struct Case {
        int everAccepted, revoked;
        bool hasConsented;
    };
    Flags& flags = Flags::instance;
    flags.currentUserDataRightsDesignation = GDPR;
    for (const Case& row : {Case{1, 0, true}, Case{1, 1, false}, Case{0, 0, false}, Case{1, -1, false}}) {
        ThePreferences().DeleteAll();
        ThePreferences().SetInt("UserDataRightsConsentEverAccepted", row.everAccepted);
        if (row.revoked >= 0) ThePreferences().SetInt("UserDataRightsConsentRevoked", row.revoked);
        flags.PerformGDPRConsentLogicMigration();
        EXPECT_EQ(flags.HasUserConsented(), row.hasConsented) << row.everAccepted << row.revoked;
        ThePreferences().SetInt("UserDataRightsConsentAccepted", !row.hasConsented);
        flags.PerformGDPRConsentLogicMigration();
        EXPECT_NE(flags.HasUserConsented(), row.hasConsented) << "the migration runs only once";
    }
}

TEST_F(UserDataRightsTest, SendIdentifiersAndLawToTheServers) {
    expected_log::Expect("deliberate");
    TheDevice().country = "US";
    Flags::instance.currentUserDataRightsDesignation = CCPA;
    EXPECT_EQ(Ask(&KRTUserDataRightsManager::DoGrantConsent), "failed") << "there are no identifiers yet";
    EXPECT_EQ(TakeAsked(), "");

    rights->RegisterUserDataIdentifierProvider([](AnalyticsParameters& argNames) { argNames["GAID"] = "g\"1\\"; });
    rights->RegisterUserDataIdentifierProvider([](AnalyticsParameters&) { throw std::runtime_error("deliberate"); });
    const KRTUserDataRightsManager::IdentifierProvider last(
        [](AnalyticsParameters& argNames) { argNames["GID"] = "a1"; });
    rights->RegisterUserDataIdentifierProvider(last);
    rights->RegisterUserDataIdentifierProvider(last);
    const std::string names = R"({"identifiers":[{"value":"g\"1\\","type":"GAID"},{"value":"a1","type":"GID"}]})";
    EXPECT_EQ(Ask(&KRTUserDataRightsManager::DoGrantConsent), "done");
    EXPECT_EQ(TakeAsked(), "POST /privacy/consent?c=US&r=CCPA&optOut=true " + names);

    expected_log::IgnoreAll();
    EXPECT_EQ(Ask(&KRTUserDataRightsManager::DoRevokeUserConsent), "done");
    EXPECT_EQ(TakeAsked(), "POST /privacy/revoke?c=US&r=CCPA " + names);
    TheDevice().country = "FR";
    Flags::instance.currentUserDataRightsDesignation = GDPR;
    Reply(200, R"({"claimCode":"a/../b?"})");
    EXPECT_EQ(Ask(&KRTUserDataRightsManager::DoMakePortabilityRequest), "done 0");
    EXPECT_EQ(TakeAsked(), "POST /privacy/portability?c=FR&r=GDPR " + names);
    EXPECT_EQ(Ask(&KRTUserDataRightsManager::DoFetchUsersPortabilityStatus), "done 1");
    EXPECT_EQ(TakeAsked(), "GET /privacy/portability/a/../b??c=FR&r=GDPR ") << "the local server has decoded the path";
}

TEST_F(UserDataRightsTest, SucceedOnlyIfTheServersConfirm) {
    Flags::instance.currentUserDataRightsDesignation = GDPR;
    rights->RegisterUserDataIdentifierProvider([](AnalyticsParameters& argNames) { argNames["GID"] = "a1"; });
    struct Case {
        int code;
        const char* body;
        const char *copy, *status, *consent, *revocation;
    };
    for (const Case& row : {
             Case{500, "{}", "failed 0", "failed 0", "failed", "failed"},
             Case{200, "<html>Sign in to the hotel's network", "failed 0", "failed 0", "failed", "failed"},
             Case{200, "", "failed 0", "failed 0", "failed", "failed"},
             Case{200, "{}", "failed 0", "done 1", "done", "done"},
             Case{200, R"({"requestStatus":"Completed","claimCode":"c"})", "done 0", "done 4", "done", "done"},
             Case{200, R"({"requestStatus":"In Progress","claimCode":"c"})", "done 0", "done 3", "done", "done"},
             Case{200, R"({"requestStatus":"in progress","claimCode":"c"})", "done 0", "done 1", "done", "done"},
         }) {
        Flags::instance.UserConsentApproved();
        Reply(row.code, row.body);
        EXPECT_EQ(Ask(&KRTUserDataRightsManager::DoMakePortabilityRequest), row.copy) << row.body;
        EXPECT_EQ(rights->GetPortabilityRequestCode(), row.copy == std::string("done 0") ? "c" : "") << row.body;
        EXPECT_EQ(Ask(&KRTUserDataRightsManager::DoFetchUsersPortabilityStatus), row.status) << row.body;
        EXPECT_EQ(Ask(&KRTUserDataRightsManager::DoGrantConsent), row.consent) << row.body;
        EXPECT_EQ(Flags::instance.HasUserConsentBeenAcknowledged(), row.consent == std::string("done")) << row.body;
        EXPECT_EQ(Ask(&KRTUserDataRightsManager::DoDeleteMyData), row.revocation) << row.body;
        EXPECT_EQ(Flags::instance.HasUserConsented(), row.revocation != std::string("done")) << row.body;
    }
}

TEST_F(UserDataRightsTest, RememberARequestedCopyForAYear) {
    FixedTime clock(DateTime(2024, 3, 7, 12));
    rights->RegisterUserDataIdentifierProvider([](AnalyticsParameters& argNames) { argNames["GID"] = "a1"; });
    EXPECT_FALSE(rights->HasValidPortabilityRequest());
    Reply(200, R"({"claimCode":"c"})");
    Ask(&KRTUserDataRightsManager::DoMakePortabilityRequest);
    KRTDictionaryStorage storage;
    rights->SaveMyData(storage);
    clock.now = clock.now.AddDays(365);
    rights->LoadMyData(storage);
    EXPECT_TRUE(rights->HasValidPortabilityRequest());
    clock.now = clock.now.AddSeconds(1);
    EXPECT_FALSE(rights->HasValidPortabilityRequest());
}

}  // namespace
}  // namespace KRT
