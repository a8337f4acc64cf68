#pragma once

#include "app/platform_scheme_strings.h"
#include "app/storage.h"
#include "platform/base/callback.h"
#include "services/abtests/ab_test.h"

#include <limits>
#include <memory>
#include <string>
#include <vector>

namespace KRT {

// The address of a survey, and the conditions under which players are invited.
class KRTISurveyDataProvider {
public:
    static constexpr int kAnyBucket = std::numeric_limits<int>::min();

    virtual ~KRTISurveyDataProvider() = default;
    virtual std::string GetSurveyUrl() const = 0;  // empty for none
    virtual int GetSurveyVersion() const = 0;      // all players are invited again if it changes
    virtual int GetMinDaysBetweenPrompts() const = 0;
    virtual int GetMaxSurveyPrompts() const = 0;
    virtual std::string GetCurrentAppVersion() const = 0;
    virtual std::vector<std::string> GetValidAppVersions() const = 0;  // empty for all
    virtual bool IsExistingUser() const = 0;
    virtual bool IsSurveyForExistingUsersOnly() const = 0;
    virtual std::vector<const KRTABTest*> GetActiveABTests() const = 0;
    virtual std::string GetRequiredABTestName() const = 0;  // empty if none is required
    virtual int GetRequiredABTestBucketId() const = 0;
    virtual KRTPlatform GetCurrentPlatform() const = 0;
    virtual std::vector<KRTPlatform> GetValidPlatforms() const = 0;  // empty for all
    virtual DateTime GetCurrentTime() const = 0;
    virtual DateTime GetCurrentVersionInstallTime() const = 0;
    virtual std::string GetCurrentLanguage() const = 0;  // "en" or "en-GB"
    virtual bool IsInternetAccessible() const = 0;
};

class KRTISurveyPromptUIProvider {
public:
    virtual ~KRTISurveyPromptUIProvider() = default;
    // Calls argOnDismissed once, with true if the player takes the survey.
    virtual void ShowSurveyPrompt(const std::string& argSurveyUrl, Callback<void(bool)> argOnDismissed) = 0;
};

// Invites players whose language is English to a survey in the browser: a limited number of times, some days apart, and
// never again once they have taken it. The game determines the moment, and saves the state.
class KRTSurveyPrompter : public KRTISaveable, public Tracked {
public:
    // Throws std::invalid_argument if either is null.
    KRTSurveyPrompter(std::unique_ptr<KRTISurveyDataProvider> argDataProvider,
                      std::unique_ptr<KRTISurveyPromptUIProvider> argUIProvider);

    bool AttemptToShowSurveyPrompt(const Action& argOnDismissed = nullptr);  // false if no survey is due
    bool CanShowSurvey(const std::string& argSurveyUrl);

    Action onShowingCallback, onDismissedCallback, onSurveyTakenCallback, onSurveyNotTakenCallback;

    void DebugForceShowSurveyPrompt();
    void DebugMarkSurveyAsTaken() { currSurveyTaken = true; }

    void SaveMyData(KRTIStorageWriter& argWriter) override;
    void LoadMyData(KRTIStorageReader& argReader) override;

private:
    void ResetForSurvey(const std::string& argUrl, int argVersion);
    bool IsPromptDue() const;
    bool IsPlayerEligible() const;
    void OnInAppPromptDismissed(const std::string& argSurveyUrl, bool argTaken);

    std::unique_ptr<KRTISurveyDataProvider> dataProvider;
    std::unique_ptr<KRTISurveyPromptUIProvider> uiProvider;

    std::string lastSurveyUrl;
    int lastSurveyVersion = 0;
    DateTime lastSurveyPromptTime;  // kept when a new survey begins
    int currSurveyTimesPrompted = 0;
    bool currSurveyTaken = false;
};

}  // namespace KRT
