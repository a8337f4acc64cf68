#pragma once

#include "app/app_manager.h"
#include "services/shell/terms_of_service_update_prompt.h"
#include "services/shell/user_tracking_popup.h"

#include <string>

namespace QDZ {

// Base class of the application managers of all games of the house. It handles the dialogs at the start, links and the
// back key, and determines what the loading screen waits for.
class QDZStandardAppManager : public KRTAppManager {
public:
    static inline Ref<QDZStandardAppManager> qdzInstance;

    virtual bool IsRightHandedMode() const = 0;

    // True at the first start, when the loading screen waits for the remote parameters.
    virtual bool ShouldWaitForAdParamsToDismissLoadingScreen() const { return !hasEverPerformedATTPromptStartupDelay; }

    virtual bool ShowStartupPrompts();   // at most one per start; true if one was shown or a link was handled
    void AttemptToShowStartupPrompts();  // now, or in the next frame if the first update has not run yet

    // The dialog about tracking. AttemptToShowUserTrackingPopup returns true if it was shown.
    QDZUserTrackingPopup& UserTrackingPopup() { return userTrackingPopup; }
    bool AttemptToShowUserTrackingPopup(const Action& argOnPopupDismissed, bool argShouldShowPrePopup) {
        return userTrackingPopup.AttemptToShow(argOnPopupDismissed, argShouldShowPrePopup);
    }

    // Signing in to the social service is delayed until the game is visible.
    void ScheduleUserAuthentication() { userAuthenticationScheduled = true; }
    void AuthenticateUserIfScheduled(bool argAuthenticateFromLaunch, float argDelay);  // argDelay in seconds

    // True if the device has enough memory for expensive effects.
    bool DoesDeviceMeetMemoryFeatureThreshold() const;

    // --- Steps of the first update, saving and loading ---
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
    void OnSaveRestored() override;
    void HandleSaveLoadFailure(const std::string& argFailType, const std::string& argFailDesc) override;

    virtual void HandleAdParamsReady() { termsOfServicePrompt.OnAdParamsReady(); }
    virtual void OnAllAnalyticsInitialized();
    virtual bool AttemptToShowWeeklyEventStartupPrompts();

private:
    void ScheduleSaveWarning();  // informs the player of problems with saves, once no view is open
    void ShowSaveWarning();

    bool isSavingFailureUnreported = false;
    bool isWritingRefused = false;  // true if saving fails because of missing permissions, not of missing space
    bool isSaveWarningScheduled = false;
    QDZUserTrackingPopup userTrackingPopup;
    QDZTermsOfServiceUpdatePrompt termsOfServicePrompt;
    bool hasEverPerformedATTPromptStartupDelay = false;  // true after the first start
    bool userAuthenticationScheduled = false;
    // Kept until the first update has ended.
    std::string pendingWeeklyEventsBadgeCollectionRestoreCode;
    std::string pendingWeeklyEventsBadgeCollectionRestoreHash;
};

}  // namespace QDZ
