#include "main/loading_scene.h"

#include "app/ad_services.h"
#include "app/firebase_handler.h"
#include "game/hud/game_ui_manager.h"
#include "game/managers/game_app_manager.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "platform/phone/phone.h"
#include "screens/header_controller.h"
#include "services/analytics/crash_reports.h"
#include "services/privacy/start_up_consent.h"

namespace Tessaron {

namespace {

// Connects the loading screen to the application manager, which is created with the main scene.
class TessaronLoadingServices : public QDZConsentingLoadingServices {
public:
    using QDZConsentingLoadingServices::QDZConsentingLoadingServices;

    void DoEnableServices() override {
        QDZLoadingServices::DoEnableServices();
        if (phone::HasServices()) ConnectCrashReports();
        KRTFirebaseHandler::AddOnFirebaseInitializedListener(&KRTFirebaseCrashlytics::OnFirebaseInitialized);
        KRTFirebaseHandler::Initialize();
    }
    void WhenFirstUpdateFinished(const Action& argAction) override {
        TessaronAppManager::gameInstance->FrameRateLimiter().AddFrameRateLimiterBlocker(frameRateBlocker);
        if (TessaronAppManager::gameInstance->FirstUpdatePerformed()) return argAction();
        TessaronAppManager::gameInstance->onFirstUpdateFinished += argAction;
    }
    bool ShouldWaitForAdParamsToDismissLoadingScreen() const override {
        return KRTIAdServices::instance &&
               TessaronAppManager::gameInstance->ShouldWaitForAdParamsToDismissLoadingScreen();
    }
    void WhenAdParamsReady(const Action& argAction) override { KRTIAdServices::WhenParamsReady(argAction); }
    void AskForTracking() override { TessaronAppManager::gameInstance->AttemptToShowUserTrackingPopup(nullptr, false); }
    void HandleLoadingScreenDismissed() override {
        TessaronAppManager::gameInstance->AuthenticateUserIfScheduled(true, 0.5f);
        TessaronAppManager::gameInstance->FrameRateLimiter().RemoveFrameRateLimiterBlocker(frameRateBlocker);
        TessaronUIManager::gameInstance->Header()->UpdateBannerAdVisibility();
    }

private:
    const KRTFrameRateLimiter::Blocker frameRateBlocker = [] { return true; };
};

class TessaronLoadingScreen : public QDZLoadingScreenController {
public:
    using QDZLoadingScreenController::QDZLoadingScreenController;

protected:
    std::string GetAppName() const override { return LocStringExtentions::GetEnglish(LocKey::TESSARON_APP_NAME); }
};

}  // namespace

void BuildLoadingScene(Node& argRoot) {
    QDZLoadingScreenController::Parts parts = LoadingScreenParts(argRoot);
    parts.services = std::make_shared<TessaronLoadingServices>(parts);
    argRoot.Add<TessaronLoadingScreen>(std::move(parts));
}

}  // namespace Tessaron
