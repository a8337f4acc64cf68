#include "gallery/gallery.h"
#include "platform/scene/camera.h"
#include "platform/scene/stage.h"
#include "screens/loading_screen_controller.h"
#include "services/privacy/consent_handler.h"
#include "services/privacy/user_data_rights_flag_handler.h"

// The consent dialogs before the game is loaded. Their buttons, and the link in the notice for California, lead to the
// other dialogs. Accepting starts again.

namespace {

using namespace QDZ;

void ShowConsent(UserDataRightsDesignation argLaw) {
    KRTUserDataRightsFlagHandler::instance = {.currentUserDataRightsDesignation = argLaw};
    Node& scene = TheStage().Root().AddChild("loading");
    const QDZLoadingScreenController::Parts screen = LoadingScreenParts(scene);
    Build(screen.canvasGroup->GetNode())
        .Add("consent")
        .Attach<QDZUserDataRightsConsentHandler>({.orientationReference = screen.orientation})
        ->Init("Tessaron", [&scene, argLaw] {
            scene.Destroy();
            ShowConsent(argLaw);
        });
}

const gallery::Page kConsent("consent", [](Build) { ShowConsent(UserDataRightsDesignation::GDPR); });
const gallery::Page kConsentCalifornia("consent_california",
                                       [](Build) { ShowConsent(UserDataRightsDesignation::CCPA); });

}  // namespace
