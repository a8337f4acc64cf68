#pragma once

#include "screens/loading_screen_controller.h"

namespace QDZ {

// Finds out which law counts, and asks for consent before the main scene is loaded. Where no outside service is used,
// there is nothing to consent to, so no law counts and nobody is asked.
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
