#include "services/support/survey_prompter.h"

#include "app/dictionary_storage.h"
#include "platform/files/settings.h"

#include <gtest/gtest.h>

#include <stdexcept>

namespace KRT {
namespace {

// The configuration of the survey, and the state of the player.
struct Facts {
    std::string url = "https://example.com/survey";
    int version = 1, minDays = 3, maxPrompts = 2, bucket = KRTISurveyDataProvider::kAnyBucket;
    std::string appVersion = "1.2", language = "en", test = "";
    std::vector<std::string> versions = {};
    bool isExisting = false, isForExisting = false, hasNetwork = true;
    std::vector<KRTPlatform> platforms = {};
    DateTime now = DateTime(2024, 5, 10), installed = DateTime(2024, 5, 1);
};

class Data : public KRTISurveyDataProvider {
public:
    explicit Data(const Facts& argFacts) : facts(argFacts) {
        KRTABTestScriptableObject definition;
        definition.testName = "Look";
        definition.buckets = {{.id = 4, .weight = 1.0f, .name = "felt"}, {.id = 6, .weight = 0.0f, .name = "velvet"}};
        trial = std::make_unique<KRTABTest>(definition);
        KRTDictionaryStorage nothing;
        trial->LoadMyData(nothing);
        trial->Init(true);
    }
    std::string GetSurveyUrl() const override { return facts.url; }
    int GetSurveyVersion() const override { return facts.version; }
    int GetMinDaysBetweenPrompts() const override { return facts.minDays; }
    int GetMaxSurveyPrompts() const override { return facts.maxPrompts; }
    std::string GetCurrentAppVersion() const override { return facts.appVersion; }
    std::vector<std::string> GetValidAppVersions() const override { return facts.versions; }
    bool IsExistingUser() const override { return facts.isExisting; }
    bool IsSurveyForExistingUsersOnly() const override { return facts.isForExisting; }
    std::vector<const KRTABTest*> GetActiveABTests() const override { return {trial.get()}; }
    std::string GetRequiredABTestName() const override { return facts.test; }
    int GetRequiredABTestBucketId() const override { return facts.bucket; }
    KRTPlatform GetCurrentPlatform() const override { return KRTPlatform::Android; }
    std::vector<KRTPlatform> GetValidPlatforms() const override { return facts.platforms; }
    DateTime GetCurrentTime() const override { return facts.now; }
    DateTime GetCurrentVersionInstallTime() const override { return facts.installed; }
    std::string GetCurrentLanguage() const override { return facts.language; }
    bool IsInternetAccessible() const override { return facts.hasNetwork; }

private:
    const Facts& facts;
    std::unique_ptr<KRTABTest> trial;
};

class Invitation : public KRTISurveyPromptUIProvider {
public:
    explicit Invitation(Callback<void(bool)>& argAnswer) : answer(argAnswer) {}
    void ShowSurveyPrompt(const std::string&, Callback<void(bool)> argOnDismissed) override { answer = argOnDismissed; }

private:
    Callback<void(bool)>& answer;
};

struct SurveyPrompter : testing::Test {
    std::unique_ptr<KRTSurveyPrompter> Make() {
        return std::make_unique<KRTSurveyPrompter>(std::make_unique<Data>(facts), std::make_unique<Invitation>(answer));
    }
    Facts facts;
    Callback<void(bool)> answer;
};

TEST_F(SurveyPrompter, InvitesOnlyTargetedPlayers) {
    struct Case {
        const char* what;
        void (*change)(Facts&);
        bool invites = false;
    };
    for (const Case& row : {
             Case{"everybody", [](Facts&) {}, true},
             Case{"no survey", [](Facts& is) { is.url = ""; }},
             Case{"no network", [](Facts& is) { is.hasNetwork = false; }},
             Case{"another language", [](Facts& is) { is.language = "de"; }},
             Case{"English of Britain", [](Facts& is) { is.language = "en-GB"; }, true},
             Case{"too soon after the installation", [](Facts& is) { is.installed = DateTime(2024, 5, 7, 1); }},
             Case{"another version",
                  [](Facts& is) {
                      is.versions = {"1.1", "1.20"};
                  }},
             Case{"this version",
                  [](Facts& is) {
                      is.versions = {"1.1", "1.2"};
                  },
                  true},
             Case{"only old players", [](Facts& is) { is.isForExisting = true; }},
             Case{"an old player", [](Facts& is) { is.isForExisting = is.isExisting = true; }, true},
             Case{"another trial", [](Facts& is) { is.test = "Sound"; }},
             Case{"this trial", [](Facts& is) { is.test = "Look"; }, true},
             Case{"another group", [](Facts& is) { is.test = "Look", is.bucket = 5; }},
             Case{"this group", [](Facts& is) { is.test = "Look", is.bucket = 4; }, true},
             Case{"another phone", [](Facts& is) { is.platforms = {KRTPlatform::iOS}; }},
         }) {
        facts = Facts();
        row.change(facts);
        EXPECT_EQ(Make()->AttemptToShowSurveyPrompt(), row.invites) << row.what;
    }
}

TEST_F(SurveyPrompter, StopsAfterTwoInvitationsUntilThereIsANewSurvey) {
    TheSettings().Set("program.opensAddressesWith", "");
    std::unique_ptr<KRTSurveyPrompter> prompter = Make();
    const auto invites = [&](int argDay) {
        KRTDictionaryStorage kept;
        prompter->SaveMyData(kept);
        prompter = Make();
        prompter->LoadMyData(kept);
        facts.now = DateTime(2024, 5, argDay);
        return prompter->AttemptToShowSurveyPrompt();
    };
    EXPECT_TRUE(invites(10));
    answer(false);
    EXPECT_FALSE(invites(12));
    EXPECT_TRUE(invites(13));
    answer(false);
    EXPECT_FALSE(invites(20)) << "the limit is two invitations";
    facts.version = 2;
    EXPECT_TRUE(invites(21));
    answer(false);
    facts.version = 3;
    EXPECT_FALSE(invites(22)) << "a new survey has to wait, too";
    EXPECT_TRUE(invites(24));
    answer(true);
    EXPECT_FALSE(invites(30)) << "the player has taken the survey";
}

TEST_F(SurveyPrompter, RequiresBothProviders) {
    EXPECT_THROW(KRTSurveyPrompter(nullptr, std::make_unique<Invitation>(answer)), std::invalid_argument);
    EXPECT_THROW(KRTSurveyPrompter(std::make_unique<Data>(facts), nullptr), std::invalid_argument);
}

}  // namespace
}  // namespace KRT
