#pragma once

#include "services/notifications/come_back_notifications.h"
#include "services/shell/app_rater.h"
#include "services/shell/performance_monitor.h"
#include "services/shell/standard_app_manager.h"
#include "services/shell/update_app_prompt.h"

#include <optional>

namespace Tessaron {

// The application manager of this game. The order in which everything starts, runs and is saved is in `steps`.
class TessaronAppManager : public QDZStandardAppManager {
public:
    static inline Ref<TessaronAppManager> gameInstance;

    // Locks the screen to portrait on phones, and to the player's setting on tablets. Must be called after anything
    // that may have rotated the screen, such as an ad.
    void LockOrientationAsNeeded();

    bool ShowBurstPromotion();  // advertises another game; false if there is none or the player is too new

    void RefreshComeBackNotifications();  // called once notifications are allowed

    // --- Asking for a rating in the store ---
    void PrepareAppRater();        // called when a game is complete
    bool AttemptToShowAppRater();  // called a moment later; false if no prompt is due

    std::string GetAppTitle() const override;
    std::string GetAppStoreID() const override;
    bool IsRightHandedMode() const override { return true; }

    void LaunchSource(const std::string& argLaunchSource) override;

    QDZUpdateAppPrompt& UpdateAppPrompt() { return updateAppPrompt; }

    Callback<bool()> isGameInProgress;  // set by the game's controller

    // --- Steps of this layer ---
    void InitializeUserDataRightsManager();
    void InitializeAds();
    void CreateComeBackNotifications();
    void InitializeCrossPromotion();
    void SendStartAnalyticsEvent();
    void StartPerformanceMonitor();
    bool ShowStartupPrompts() override;
    void SaveRater(KRTIStorageWriter& argWriter);
    void LoadRater(KRTIStorageReader& argReader);
    void SaveUpdatePrompt(KRTIStorageWriter& argWriter) { updateAppPrompt.SaveMyData(argWriter); }
    void LoadUpdatePrompt(KRTIStorageReader& argReader) { updateAppPrompt.LoadMyData(argReader); }

    void StartApplication() override;
    void OnEngineSplashScreenDismissed() override { LockOrientationAsNeeded(); }

protected:
    void RegisterInstance() override;
    void OnResume() override;
    void OnPause() override;
    void LaunchUrl(const std::string& argLaunchUrl) override;
    void HandleLaunchFromNotification() override;
    void HandleSaveLoadFailure(const std::string& argFailType, const std::string& argFailDesc) override;
    void OnFreshInstall() override;
    bool HasFinishedGame(KRTIStorageReader& argReader) const override;
    void HandleAdParamsReady() override;
    FileResult DeleteThirdPartyData() override;

private:
    void HandleAnalyticsInitialized();
    void HandleAdvertisingId(const std::string& argId);
    void HandleConsentAcknowledged(bool argHasDeniedFirst);
    void HandlePortabilityRequestSubmitted();
    void HandleCaliforniaRightsSettingChanged();
    void HandleDevicePerformanceLow();

    std::optional<QDZAdParamAndroidComeBackNotificationProvider> comeBackNotifications;
    std::optional<KRTAppRater> appRater;  // set by StartApplication
    QDZUpdateAppPrompt updateAppPrompt;
    std::optional<KRTPerformanceMonitor> performanceMonitor;
};

}  // namespace Tessaron
