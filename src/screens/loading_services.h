#pragma once

#include "app/firebase_crashlytics.h"
#include "platform/base/callback.h"

#include <string>

namespace QDZ {

// Functions of the program that the loading screen calls. By default there is no consent dialog, and the screen waits
// for nothing.
class QDZLoadingServices {
public:
    virtual ~QDZLoadingServices() = default;

    // --- The player's consent ---
    virtual void PrepareConsent() {}  // converts older answers and determines which law applies
    virtual bool ShouldShowUserDataRightsConsent() const { return false; }
    virtual void ShowConsent(const std::string& /*argAppName*/, const Action& argOnConfirmed) { argOnConfirmed(); }
    virtual void SetIABUSPrivacyString() {}

    // --- Conditions for closing the loading screen ---
    virtual void DoEnableServices() { KRTFirebaseCrashlytics::Initialize(); }
    virtual void WhenFirstUpdateFinished(const Action& argAction) { argAction(); }  // called at once if it has finished
    virtual bool ShouldWaitForAdParamsToDismissLoadingScreen() const { return false; }
    virtual void WhenAdParamsReady(const Action& argAction) { argAction(); }
    virtual void AskForTracking() {}

    virtual void HandleLoadingScreenDismissed() {}
};

}  // namespace QDZ
