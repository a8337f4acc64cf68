#pragma once

#include "app/app_manager.h"
#include "services/shell/terms_of_service_update_prompt.h"

#include <string>

namespace QDZ {

// The application manager of every game of the house: what is asked at the start, where links and the back key go, and
// what the loading screen waits for.
class QDZStandardAppManager : public KRTAppManager {
public:
    static inline Ref<QDZStandardAppManager> qdzInstance;

    virtual bool IsRightHandedMode() const = 0;

    // On the very first start the loading screen waits for the remote parameters.
    virtual bool ShouldWaitForAdParamsToDismissLoadingScreen() const { return !hasEverWaitedForAdParams; }

    virtual bool ShowStartupPrompts();  // at most one a start; was one shown?

    // Does the device have the memory for costly effects?
    bool DoesDeviceMeetMemoryFeatureThreshold() const;

    // --- Steps of this layer ---
    void InitializeABTestManager();
    void RegisterForAnalytics();
    void RegisterForAdParams();
    void SavePrompts(KRTIStorageWriter& argWriter);
    void LoadPrompts(KRTIStorageReader& argReader);

    void OnDeepLinkActivated(const std::string& argLink) override;

protected:
    void RegisterInstance() override;
    void RegisterFrameRateLimiterBlockers() override;
    void OnFirstUpdateFinished() override;
    void OnAndroidBackButtonPressed() override;
    void LaunchUrl(const std::string& argLaunchUrl) override;
    void AttemptPendingRestore() override;
    void DeleteThirdPartyData() override;

    virtual void HandleAdParamsReady() { termsOfServicePrompt.OnAdParamsReady(); }
    virtual void OnAllAnalyticsInitialized();
    virtual bool AttemptToShowWeeklyEventStartupPrompts();

private:
    QDZTermsOfServiceUpdatePrompt termsOfServicePrompt;
    bool hasEverWaitedForAdParams = false;
    std::string pendingBadgeRestoreCode, pendingBadgeRestoreHash;  // until the first update is over
};

}  // namespace QDZ
