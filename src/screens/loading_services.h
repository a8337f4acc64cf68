#pragma once

#include "app/firebase_crashlytics.h"
#include "platform/base/callback.h"

#include <string>

namespace QDZ {

// What the loading screen asks of the program that comes up behind it. As it stands here nobody is asked for anything
// and nothing is waited for.
class QDZLoadingServices {
public:
    virtual ~QDZLoadingServices() = default;

    // --- The player's consent ---
    virtual void PrepareConsent() {}  // takes over older answers, and finds out which law counts
    virtual bool ShouldShowUserDataRightsConsent() const { return false; }
    virtual void ShowConsent(const std::string& /*argAppName*/, const Action& argOnConfirmed) { argOnConfirmed(); }
    virtual void SetIABUSPrivacyString() {}

    // --- What has to be there before the table ---
    virtual void DoEnableServices() { KRTFirebaseCrashlytics::Initialize(); }
    virtual void WhenFirstUpdateFinished(const Action& argAction) { argAction(); }  // at once if it has
    virtual bool ShouldWaitForAdParamsToDismissLoadingScreen() const { return false; }
    virtual void WhenAdParamsReady(const Action& argAction) { argAction(); }
    virtual void AskForTracking() {}

    virtual void HandleLoadingScreenDismissed() {}
};

}  // namespace QDZ
