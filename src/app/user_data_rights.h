#pragma once

#include "app/outside_pages.h"
#include "platform/base/tracked.h"

namespace KRT {

// Which law gives the player rights over what is kept.
enum class UserDataRightsDesignation { None = 0, GDPR = 1, CCPA = 2 };

// What every part of the program may ask of the manager of the player's rights, who lives floors above: which law
// counts, what the player has agreed to, and the talks that carry out what players want done. The manager hands itself
// over when it wakes. Without one, no law counts.
class KRTIUserDataRights {
public:
    static inline Ref<KRTIUserDataRights> instance;

    virtual ~KRTIUserDataRights() = default;
    virtual UserDataRightsDesignation CurrentDesignation() const = 0;
    virtual bool HasUserConsented() const = 0;  // to what the designation asks about

    // --- Talks; a game may lack them ---
    virtual void BeginPortabilityRequestFlow() {}  // a copy of the data
    virtual void BeginDeleteMyDataFlow() {}
    virtual void BeginRevocationRequestFlow() {}  // of the consent, in Europe
    virtual void ShowCaliforniaRightsPopup() {}

    // In the browser.
    static void ShowTermsOfService() { outside_pages::Open("termsOfService"); }
    static void ShowPrivacyPolicy() { outside_pages::Open("privacyPolicy"); }

    // --- The same, with or without such a manager ---
    static UserDataRightsDesignation Designation() {
        return instance ? instance->CurrentDesignation() : UserDataRightsDesignation::None;
    }
};

}  // namespace KRT
