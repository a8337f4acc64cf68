#include "gallery/gallery.h"
#include "platform/scene/camera.h"
#include "platform/scene/stage.h"
#include "screens/loading_screen_controller.h"
#include "services/privacy/consent_handler.h"
#include "services/privacy/user_data_rights_flag_handler.h"

// What players are asked before the game is there. The buttons and the link in California's notice lead to the rest;
// accepting begins anew.

namespace {

using namespace QDZ;

void Ask(UserDataRightsDesignation argLaw) {
    KRTUserDataRightsFlagHandler::instance = {.currentUserDataRightsDesignation = argLaw};
    Node& scene = TheStage().Root().AddChild("loading");
    const QDZLoadingScreenController::Parts screen = LoadingScreenParts(scene);
    Build(screen.canvasGroup->GetNode())
        .Add("consent")
        .Attach<QDZUserDataRightsConsentHandler>({.orientationReference = screen.orientation})
        ->Init("Tessaron", [&scene, argLaw] {
            scene.Destroy();
            Ask(argLaw);
        });
}

const gallery::Page kConsent("consent", [](Build) { Ask(UserDataRightsDesignation::GDPR); });
const gallery::Page kConsentCalifornia("consent_california", [](Build) { Ask(UserDataRightsDesignation::CCPA); });

}  // namespace
