#pragma once

#include "app/analytics_event.h"
#include "app/singleton.h"
#include "foundation/event.h"

namespace KRT {

// Which law gives the player rights over what is kept.
enum class UserDataRightsDesignation { None = 0, GDPR = 1, CCPA = 2 };

// Asks for consent and carries out what players want done with their data, as far as the application manager knows it.
class KRTUserDataRightsManager : public KRTSingletonManagerBehaviour<KRTUserDataRightsManager> {
public:
    using IdentifierProvider = Callback<void(AnalyticsTexts&)>;

    // In the browser.
    static void ShowTermsOfService();
    static void ShowPrivacyPolicy();

    virtual void RegisterUserDataIdentifierProvider(const IdentifierProvider& argProvider) = 0;  // each once
    virtual void Initialize(Callback<void(bool)> argOnServerResponse) = 0;

    virtual UserDataRightsDesignation CurrentDesignation() const = 0;
    virtual bool HasUserConsented() const { return false; }  // to what the designation asks about
    virtual bool HasUserOptedOut() const = 0;                // as Californians may

    KRTEvent<bool> onConsentAcknowledged;  // told whether the player had said no at first
    KRTEvent<> onPortabilityRequestSubmitted;
    KRTEvent<> onCaliforniaRightsSettingChanged;
};

}  // namespace KRT
