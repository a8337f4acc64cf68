#pragma once

#include "app/user_data_rights.h"
#include "platform/base/callback.h"
#include "platform/files/files.h"

namespace KRT {

// Stores which law applies and what the player has decided. Each law has its own decisions: a player who has consented
// under one law is asked again under the other. The law is determined at every start; the decisions are saved.
class KRTUserDataRightsFlagHandler {
public:
    static KRTUserDataRightsFlagHandler instance;

    UserDataRightsDesignation currentUserDataRightsDesignation = UserDataRightsDesignation::None;
    bool didDenyConsentOnInitialPopup = false;  // in this run

    // --- The consent under the current law ---
    bool HasUserConsented() const;
    bool HasUserConsentBeenAcknowledged() const;  // by the publisher's servers
    void UserConsentApproved();                   // also cancels a pending deletion
    void UserConsentAcknowledged();
    // Deletes the player's data and returns true if nothing is left. Otherwise the deletion is pending, and the next
    // start tries again. While the game is running, this also disables saving, so that the data is not written again at
    // the end. Before the game is loaded, the player can still consent and start anew, and argDeleteMore must delete
    // the data of the managers.
    bool UserConsentRevoked(const Callback<FileResult()>& argDeleteMore = nullptr);
    // True if an earlier deletion was interrupted or has failed.
    bool IsDeletionPending() const;
    // Cancels a pending deletion, because the player continues to play with the remaining data.
    void CancelPendingDeletion();

    // --- The same for a given law ---
    bool GDPR_HasUserConsented() const;
    bool CCPA_HasUserConsented() const;
    bool GDPR_HasUserConsentBeenAcknowledged() const;
    bool CCPA_HasUserConsentBeenAcknowledged() const;
    void GDPR_UserConsentApproved();
    void CCPA_UserConsentApproved();
    void GDPR_UserConsentAcknowledged();
    void CCPA_UserConsentAcknowledged();
    bool GDPR_UserConsentRevoked(const Callback<FileResult()>& argDeleteMore = nullptr);
    bool CCPA_UserConsentRevoked(const Callback<FileResult()>& argDeleteMore = nullptr);

    // --- The sale of personal data ---
    // True if the player has opted out of the sale of personal data. This is the default under the law of California.
    // Under other laws it is always false.
    bool CCPA_HasUserOptedOut() const;
    void CCPA_UserOptOut();
    void CCPA_UserOptIn();
    void CCPA_ResetServerConsentAcknowledgement();  // so that the consent is sent again

    // Writes the privacy string that advertising libraries read.
    void SetIABUSPrivacyString() const;
    // Converts decisions that were saved by old versions. Only the first call has an effect.
    void PerformGDPRConsentLogicMigration();

private:
    bool IsGdpr() const { return currentUserDataRightsDesignation == UserDataRightsDesignation::GDPR; }
    void SetOptOut(bool argIsOptedOut);
};

}  // namespace KRT
