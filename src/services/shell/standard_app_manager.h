#pragma once

#include "app/app_manager.h"
#include "services/shell/terms_of_service_update_prompt.h"
#include "services/shell/user_tracking_popup.h"

#include <string>

namespace QDZ {

// The application manager of every game of the house: what is asked at the start, where links and the back key go, and
// what the loading screen waits for.
class QDZStandardAppManager : public KRTAppManager {
public:
    static inline Ref<QDZStandardAppManager> qdzInstance;

    virtual bool IsRightHandedMode() const = 0;

    // On the very first start the loading screen waits for the remote parameters.
    virtual bool ShouldWaitForAdParamsToDismissLoadingScreen() const { return !hasEverPerformedATTPromptStartupDelay; }

    virtual bool ShowStartupPrompts();   // at most one a start; was one shown?
    void AttemptToShowStartupPrompts();  // now, or in the next frame while the first update is still to come

    // What players are asked about tracking, and who wants to hear of it. Was it shown?
    QDZUserTrackingPopup& UserTrackingPopup() { return userTrackingPopup; }
    bool AttemptToShowUserTrackingPopup(const Action& argOnPopupDismissed, bool argShouldShowPrePopup) {
        return userTrackingPopup.AttemptToShow(argOnPopupDismissed, argShouldShowPrePopup);
    }

    // Signing in to the social service waits until the game is on the screen.
    void ScheduleUserAuthentication() { userAuthenticationScheduled = true; }
    void AuthenticateUserIfScheduled(bool argAuthenticateFromLaunch, float argDelay);  // seconds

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
    FileResult DeleteThirdPartyData() override;
    void OnSavingFails() override;
    void OnSaveTakenBack() override;
    void HandleSaveLoadFailure(const std::string& argFailType, const std::string& argFailDesc) override;

    virtual void HandleAdParamsReady() { termsOfServicePrompt.OnAdParamsReady(); }
    virtual void OnAllAnalyticsInitialized();
    virtual bool AttemptToShowWeeklyEventStartupPrompts();

private:
    void TellOfSaves();  // as soon as nothing else is in front
    void TellOfSavesNow();

    bool isSavingFailureUntold = false;
    bool isWritingRefused = false;  // which is why it fails, and not for want of room
    bool isWaitingToTellOfSaves = false;
    QDZUserTrackingPopup userTrackingPopup;
    QDZTermsOfServiceUpdatePrompt termsOfServicePrompt;
    bool hasEverPerformedATTPromptStartupDelay = false;  // a loading screen has waited for parameters
    bool userAuthenticationScheduled = false;
    // Until the first update is over.
    std::string pendingWeeklyEventsBadgeCollectionRestoreCode;
    std::string pendingWeeklyEventsBadgeCollectionRestoreHash;
};

}  // namespace QDZ
