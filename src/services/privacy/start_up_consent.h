#pragma once

#include "screens/loading_screen_controller.h"

namespace QDZ {

// Determines which law applies, and asks for consent before the main scene is loaded. Without outside services no
// consent is needed, so no law applies.
class QDZConsentingLoadingServices : public QDZLoadingServices {
public:
    explicit QDZConsentingLoadingServices(const QDZLoadingScreenController::Parts& argScreen)
        : canvas(&argScreen.canvasGroup->GetNode()), orientation(argScreen.orientation) {}

    void PrepareConsent() override;
    bool ShouldShowUserDataRightsConsent() const override;
    void ShowConsent(const std::string& argAppName, const Action& argOnConfirmed) override;
    void SetIABUSPrivacyString() override;

private:
    Ref<Node> canvas;
    Ref<KRTOrientationChangeEvent> orientation;
};

}  // namespace QDZ
