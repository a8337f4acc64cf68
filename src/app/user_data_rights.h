#pragma once

#include "app/outside_pages.h"
#include "platform/base/tracked.h"

namespace KRT {

// The law that gives players rights over their stored data.
enum class UserDataRightsDesignation { None = 0, GDPR = 1, CCPA = 2 };

// Interface of the manager of the player's data rights for the floors below it: which law applies, whether the player
// has consented, and the dialogs for the player's requests. The manager sets `instance` when it wakes. Without one, no
// law applies.
class KRTIUserDataRights {
public:
    static inline Ref<KRTIUserDataRights> instance;

    virtual ~KRTIUserDataRights() = default;
    virtual UserDataRightsDesignation CurrentDesignation() const = 0;
    virtual bool HasUserConsented() const = 0;  // has given the consent that the current law requires

    // --- Dialogs, which a game may lack ---
    virtual void BeginPortabilityRequestFlow() {}  // for a copy of the data
    virtual void BeginDeleteMyDataFlow() {}
    virtual void BeginRevocationRequestFlow() {}  // of the consent, in Europe
    virtual void ShowCaliforniaRightsPopup() {}

    // These open a page in the browser.
    static void ShowTermsOfService() { outside_pages::Open("termsOfService"); }
    static void ShowPrivacyPolicy() { outside_pages::Open("privacyPolicy"); }

    // --- The same, but also usable without such a manager ---
    static UserDataRightsDesignation Designation() {
        return instance ? instance->CurrentDesignation() : UserDataRightsDesignation::None;
    }
};

}  // namespace KRT
