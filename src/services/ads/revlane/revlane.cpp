#include "services/ads/revlane/revlane.h"

#include "services/ads/revlane/android_client.h"

namespace Brisvane::Engine::Revlane2 {

std::unique_ptr<IRevlane2Client> Revlane::adc;
LibraryEvent<> Revlane::trackingPopupComplete;

std::unique_ptr<IRevlane2Client> Revlane2ClientFactory::getRevlane2Client(IRevlane2Listener& argListener,
                                                                          const std::string& argParamsName,
                                                                          RevlanePlatforms argPlatform, bool argTest,
                                                                          bool argConsent, bool argGdpr) {
    if (argPlatform != RevlanePlatforms::Android) return std::make_unique<InactiveClient>();
    return std::make_unique<AndroidRevlane2Client>(argListener, argParamsName, argTest, argConsent, argGdpr);
}

Revlane::Revlane(const std::string& argParamsName, RevlanePlatforms argPlatform, bool argTest, bool argConsent,
                 bool argGdpr) {
    adc = Revlane2ClientFactory::getRevlane2Client(*this, argParamsName, argPlatform, argTest, argConsent, argGdpr);
}

void Revlane::FireAdParamsReady() {
    areAdParamsReady = true;
    adParamsReady.Raise();
}

std::string Revlane::getBVXGlobalID() {
    return dynamic_cast<AndroidRevlane2Client*>(adc.get()) ? AndroidRevlane2Client::getBVXGlobalID() : "";
}

}  // namespace Brisvane::Engine::Revlane2
