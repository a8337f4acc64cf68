#include "services/support/survey_prompter.h"

#include "foundation/logger.h"
#include "platform/program/program.h"

#include <algorithm>
#include <stdexcept>

namespace KRT {

namespace {

constexpr const char* LAST_SURVEY_URL_KEY = "LastSurveyUrl";
constexpr const char* LAST_SURVEY_VERSION_KEY = "LastSurveyVersion";
constexpr const char* LAST_SURVEY_PROMPT_TIME = "LastSurveyPromptTime";
constexpr const char* CURR_SURVEY_TIMES_PROMPTED = "CurrSurveyTimesPrompted";
constexpr const char* CURR_SURVEY_TAKEN = "CurrSurveyTaken";

// True if the list contains argItem, is empty, or cannot be read.
template <typename List, typename Item>
bool Allows(List argList, const Item& argItem) {
    try {
        const auto list = argList();
        return list.empty() || std::ranges::find(list, argItem) != list.end();
    } catch (const std::exception& error) {
        KRTLogger::LogException(error);
        return true;
    }
}

}  // namespace

KRTSurveyPrompter::KRTSurveyPrompter(std::unique_ptr<KRTISurveyDataProvider> argDataProvider,
                                     std::unique_ptr<KRTISurveyPromptUIProvider> argUIProvider)
    : dataProvider(std::move(argDataProvider)), uiProvider(std::move(argUIProvider)) {
    const auto demand = [](bool argIsThere, const char* argWhat) {
        if (!argIsThere) {
            throw std::invalid_argument(std::string("Attempted to create an KRTSurveyPrompter with an invalid ") +
                                        argWhat + " provider.");
        }
    };
    demand(dataProvider != nullptr, "data");
    demand(uiProvider != nullptr, "UI");
}

bool KRTSurveyPrompter::AttemptToShowSurveyPrompt(const Action& argOnDismissed) {
    const std::string url = dataProvider->GetSurveyUrl();
    if (url.empty() || !CanShowSurvey(url)) return false;
    uiProvider->ShowSurveyPrompt(url, {this, [=, this](bool isTaken) {
                                           OnInAppPromptDismissed(url, isTaken);
                                           argOnDismissed();
                                       }});
    ++currSurveyTimesPrompted;
    lastSurveyPromptTime = dataProvider->GetCurrentTime();
    onShowingCallback();
    return true;
}

bool KRTSurveyPrompter::CanShowSurvey(const std::string& argSurveyUrl) {
    if (!dataProvider->IsInternetAccessible()) return false;
    const int version = dataProvider->GetSurveyVersion();
    if (argSurveyUrl != lastSurveyUrl || version != lastSurveyVersion) ResetForSurvey(argSurveyUrl, version);
    return !currSurveyTaken && dataProvider->GetCurrentLanguage().starts_with("en") && IsPromptDue() &&
           IsPlayerEligible();
}

void KRTSurveyPrompter::ResetForSurvey(const std::string& argUrl, int argVersion) {
    lastSurveyUrl = argUrl;
    lastSurveyVersion = argVersion;
    currSurveyTimesPrompted = 0;
    currSurveyTaken = false;
}

bool KRTSurveyPrompter::IsPromptDue() const {
    if (currSurveyTimesPrompted >= dataProvider->GetMaxSurveyPrompts()) return false;
    const DateTime since = std::max(dataProvider->GetCurrentVersionInstallTime(), lastSurveyPromptTime);
    return (dataProvider->GetCurrentTime() - since).TotalDays() >= dataProvider->GetMinDaysBetweenPrompts();
}

bool KRTSurveyPrompter::IsPlayerEligible() const {
    const KRTISurveyDataProvider& data = *dataProvider;
    if (!Allows([&] { return data.GetValidAppVersions(); }, data.GetCurrentAppVersion())) return false;
    if (data.IsSurveyForExistingUsersOnly() && !data.IsExistingUser()) return false;
    if (const std::string name = data.GetRequiredABTestName(); !name.empty()) {
        const auto tests = data.GetActiveABTests();
        const auto test = std::ranges::find(tests, name, &KRTABTest::TestName);
        if (test == tests.end() || !(*test)->IsUserInTest()) return false;
        const int wanted = data.GetRequiredABTestBucketId();
        const KRTABTest::Bucket* bucket = (*test)->GetActiveBucket();
        if (wanted != KRTISurveyDataProvider::kAnyBucket && !(bucket && bucket->id == wanted)) return false;
    }
    return Allows([&] { return data.GetValidPlatforms(); }, data.GetCurrentPlatform());
}

void KRTSurveyPrompter::OnInAppPromptDismissed(const std::string& argSurveyUrl, bool argTaken) {
    if (argTaken) {
        currSurveyTaken = true;
        TheProgram().OpenAddress(argSurveyUrl);
        onSurveyTakenCallback();
    } else {
        onSurveyNotTakenCallback();
    }
    onDismissedCallback();
}

void KRTSurveyPrompter::DebugForceShowSurveyPrompt() {
    const std::string url = dataProvider->GetSurveyUrl();
    uiProvider->ShowSurveyPrompt(url, {this, [=, this](bool isTaken) { OnInAppPromptDismissed(url, isTaken); }});
}

void KRTSurveyPrompter::SaveMyData(KRTIStorageWriter& argWriter) {
    argWriter.SetString(LAST_SURVEY_URL_KEY, lastSurveyUrl);
    argWriter.SetInt(LAST_SURVEY_VERSION_KEY, lastSurveyVersion);
    argWriter.SetDateTime(LAST_SURVEY_PROMPT_TIME, lastSurveyPromptTime);
    argWriter.SetInt(CURR_SURVEY_TIMES_PROMPTED, currSurveyTimesPrompted);
    argWriter.SetBool(CURR_SURVEY_TAKEN, currSurveyTaken);
}

void KRTSurveyPrompter::LoadMyData(KRTIStorageReader& argReader) {
    lastSurveyUrl = argReader.GetString(LAST_SURVEY_URL_KEY, "");
    lastSurveyVersion = argReader.GetInt(LAST_SURVEY_VERSION_KEY, 0);
    lastSurveyPromptTime = argReader.GetDateTime(LAST_SURVEY_PROMPT_TIME, DateTime());
    currSurveyTimesPrompted = argReader.GetInt(CURR_SURVEY_TIMES_PROMPTED, 0);
    currSurveyTaken = argReader.GetBool(CURR_SURVEY_TAKEN, false);
}

}  // namespace KRT
