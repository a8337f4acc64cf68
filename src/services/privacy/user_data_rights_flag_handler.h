#pragma once

#include "app/user_data_rights.h"
#include "platform/base/callback.h"
#include "platform/files/files.h"

namespace KRT {

// Knows which law counts and what the player has decided under it. Each law has its own answers: who agreed under one
// is asked again under the other. The law is found out anew at every start; the answers are kept.
class KRTUserDataRightsFlagHandler {
public:
    static KRTUserDataRightsFlagHandler instance;

    UserDataRightsDesignation currentUserDataRightsDesignation = UserDataRightsDesignation::None;
    bool didDenyConsentOnInitialPopup = false;  // in this run

    bool HasUserConsented() const;
    bool HasUserConsentBeenAcknowledged() const;  // by the makers' servers
    // Of the sale of personal data. Californians have until they say otherwise; others are never asked.
    bool CCPA_HasUserOptedOut() const;

    void UserConsentApproved();  // which also ends a deletion that is owed
    // Deletes what is kept about the player. In a game that runs nothing is saved from then on, so that its end doesn't
    // bring the data back; before one runs the player may still agree and begin afresh, and what its managers would
    // delete is up to the caller. False where the disk keeps any of it: the rest has gone, and the deletion is owed.
    bool UserConsentRevoked(const Callback<FileResult()>& argDeleteMore = nullptr);
    // The program has ended in the middle of one, or the disk has refused.
    bool IsDeletionOwed() const;
    // What is still there belongs to whoever plays next, and so does what is added to it.
    void ForgiveDeletion();
    void UserConsentAcknowledged();
    void CCPA_UserOptOut();
    void CCPA_UserOptIn();
    void CCPA_ResetServerConsentAcknowledgement();  // so that the servers hear of it once more

    // Where advertising libraries look for it.
    void SetIABUSPrivacyString() const;
    // Takes over once what players of old versions have answered.
    void PerformGDPRConsentLogicMigration();

private:
    struct Keys {
        const char* accepted;
        const char* acknowledged;
    };
    const Keys& KeysOfLaw() const;
    void ForgetConsent() const;
    void SetOptOut(bool argIsOptedOut);
};

}  // namespace KRT
