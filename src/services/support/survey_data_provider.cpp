#include "services/support/survey_data_provider.h"

#include "app/app_session_info.h"
#include "app/device.h"
#include "platform/base/plain_text.h"
#include "platform/device/profile.h"
#include "services/abtests/ab_test_manager.h"

namespace KRT {

std::vector<KRTPlatform> KRTAdParamsSurveyDataProvider::GetValidPlatforms() const {
    const std::vector<std::string> names = adManager.GetAdParamArray("surveyPlatforms");
    if (names.empty()) return {KRTPlatform::Android, KRTPlatform::iOS};
    std::vector<KRTPlatform> platforms;
    for (const std::string& name : names) {
        if (plain_text::EqualsIgnoreCase(name, "android")) platforms.push_back(KRTPlatform::Android);
        if (plain_text::EqualsIgnoreCase(name, "ios")) platforms.push_back(KRTPlatform::iOS);
    }
    return platforms;
}

std::string KRTAdParamsSurveyDataProvider::GetCurrentAppVersion() const {
    return TheDevice().appVersion;
}
bool KRTAdParamsSurveyDataProvider::IsExistingUser() const {
    return KRTAppSessionInfo::instance.IsExistingUser();
}
DateTime KRTAdParamsSurveyDataProvider::GetCurrentVersionInstallTime() const {
    return KRTAppSessionInfo::instance.CurrVersionInstallDateTime();
}
std::string KRTAdParamsSurveyDataProvider::GetCurrentLanguage() const {
    return TheDevice().language;
}
bool KRTAdParamsSurveyDataProvider::IsInternetAccessible() const {
    return KRTUtil::IsInternetAvailable();
}

std::vector<const KRTABTest*> KRTAdParamsSurveyDataProvider::GetActiveABTests() const {
    std::vector<const KRTABTest*> tests;
    if (!KRTABTestManager::instance) return tests;
    for (const auto& test : KRTABTestManager::instance->GetActiveABTests()) tests.push_back(test.get());
    return tests;
}

}  // namespace KRT
