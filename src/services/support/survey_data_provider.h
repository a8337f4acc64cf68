#pragma once

#include "services/ads/ad_manager.h"
#include "services/support/survey_prompter.h"

namespace KRT {

// A survey that the publisher configures by remote parameters.
class KRTAdParamsSurveyDataProvider : public KRTISurveyDataProvider {
public:
    explicit KRTAdParamsSurveyDataProvider(const KRTAdManager& argAdManager) : adManager(argAdManager) {}

    std::string GetSurveyUrl() const override { return adManager.GetAdParamString("surveyUrl", ""); }
    int GetSurveyVersion() const override { return adManager.GetAdParamInt("surveyVersion", SURVEY_VERSION_DEFAULT); }
    int GetMinDaysBetweenPrompts() const override {
        return adManager.GetAdParamInt("surveyMinDays", SURVEY_MIN_DAYS_DEFAULT);
    }
    int GetMaxSurveyPrompts() const override {
        return adManager.GetAdParamInt("surveyMaxPrompts", SURVEY_MAX_PROMPTS_DEFAULT);
    }
    std::vector<std::string> GetValidAppVersions() const override {
        return adManager.GetAdParamArray("surveyAppVersions");
    }
    bool IsSurveyForExistingUsersOnly() const override {
        return adManager.GetAdParamBool("surveyExistingUsersOnly", false);
    }
    std::string GetRequiredABTestName() const override { return adManager.GetAdParamString("surveyABTestName", ""); }
    int GetRequiredABTestBucketId() const override {
        return adManager.GetAdParamInt("surveyABTestBucketId", kAnyBucket);
    }
    std::vector<KRTPlatform> GetValidPlatforms() const override;  // all if no name is known

    std::string GetCurrentAppVersion() const override;
    bool IsExistingUser() const override;
    std::vector<const KRTABTest*> GetActiveABTests() const override;
    KRTPlatform GetCurrentPlatform() const override { return KRTUtil::GetCompiledPlatform(); }
    DateTime GetCurrentTime() const override { return KRTDateTime::Now(); }
    DateTime GetCurrentVersionInstallTime() const override;
    std::string GetCurrentLanguage() const override;
    bool IsInternetAccessible() const override;

private:
    static constexpr int SURVEY_VERSION_DEFAULT = 1, SURVEY_MIN_DAYS_DEFAULT = 3, SURVEY_MAX_PROMPTS_DEFAULT = 2;

    const KRTAdManager& adManager;
};

}  // namespace KRT
