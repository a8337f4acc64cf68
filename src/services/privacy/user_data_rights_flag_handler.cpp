#include "services/privacy/user_data_rights_flag_handler.h"

#include "app/app_manager.h"
#include "app/device.h"
#include "foundation/logger.h"
#include "platform/files/preferences.h"

#include <stdexcept>

namespace KRT {

namespace {

constexpr const char* kMigrated = "UserDataRightsConsentGDPRMigration";
constexpr const char* kEverAccepted = "UserDataRightsConsentEverAccepted";  // used by old versions, like the next one
constexpr const char* kRevoked = "UserDataRightsConsentRevoked";
constexpr const char* kOptOut = "CCPA_UserDataRightsOptOut";
constexpr const char* kDeletionPending = "UserDataRightsDeletionOwed";
constexpr const char* kPrivacyString = "IABUSPrivacy_String";

// The keys of the consent under one law.
struct Consent {
    const char* accepted;
    const char* acknowledged;
};
constexpr Consent kGdpr{"UserDataRightsConsentAccepted", "UserDataRightsConsentAcknowledged"};
constexpr Consent kCcpa{"CCPA_UserDataRightsConsentAccepted", "CCPA_UserDataRightsConsentAcknowledged"};

bool IsSet(const char* argKey, bool argDefault = false) {
    return ThePreferences().GetInt(argKey, argDefault) == 1;
}

void Set(const char* argKey, bool argIsSet) {
    ThePreferences().SetInt(argKey, argIsSet);
}

bool Save() {
    const FileResult result = ThePreferences().Flush();
    if (!result) KRTLogger::LogException(std::runtime_error(result.message));
    return static_cast<bool>(result);
}

// Deletes all decisions, so that the player is asked again.
void ClearDecisions(Preferences& argPreferences) {
    for (const char* key : {kMigrated, kEverAccepted, kRevoked, kGdpr.accepted, kGdpr.acknowledged, kCcpa.accepted,
                            kCcpa.acknowledged, kOptOut}) {
        argPreferences.Delete(key);
    }
}
const DamageRule kClearDecisionsIfDamaged(ClearDecisions);

void SetConsent(const Consent& argConsent, bool argIsAccepted) {
    Set(argConsent.accepted, argIsAccepted);
    Set(argConsent.acknowledged, false);
}

void Acknowledge(const Consent& argConsent) {
    Set(argConsent.acknowledged, true);
    Save();
}

bool Revoke(const Consent& argConsent, const Callback<FileResult()>& argDeleteMore) {
    // Saved before anything is deleted, so that the next start can complete the deletion if the program ends now.
    SetConsent(argConsent, false);
    Set(kDeletionPending, true);
    Save();
    KRTAppManager* app = KRTAppManager::instance.Get();
    const FileResult deletion = FileResult::FirstFailure(
        {argDeleteMore(), app ? app->DeleteLocalData(false) : KRTAppManager::DeleteFilesOfPlayer()});
    if (!deletion) KRTLogger::LogException(std::runtime_error(deletion.message));
    Set(kMigrated, true);  // otherwise the migration at the next start would revoke a new consent
    SetConsent(argConsent, false);
    if (deletion && Save()) return true;
    Set(kDeletionPending, true);
    Save();
    return false;
}

}  // namespace

KRTUserDataRightsFlagHandler KRTUserDataRightsFlagHandler::instance;

// --- The consent ---

bool KRTUserDataRightsFlagHandler::HasUserConsented() const {
    return IsGdpr() ? GDPR_HasUserConsented() : CCPA_HasUserConsented();
}
bool KRTUserDataRightsFlagHandler::GDPR_HasUserConsented() const {
    return IsSet(kGdpr.accepted);
}
bool KRTUserDataRightsFlagHandler::CCPA_HasUserConsented() const {
    return IsSet(kCcpa.accepted);
}

bool KRTUserDataRightsFlagHandler::HasUserConsentBeenAcknowledged() const {
    return IsGdpr() ? GDPR_HasUserConsentBeenAcknowledged() : CCPA_HasUserConsentBeenAcknowledged();
}
bool KRTUserDataRightsFlagHandler::GDPR_HasUserConsentBeenAcknowledged() const {
    return IsSet(kGdpr.acknowledged);
}
bool KRTUserDataRightsFlagHandler::CCPA_HasUserConsentBeenAcknowledged() const {
    return IsSet(kCcpa.acknowledged);
}

void KRTUserDataRightsFlagHandler::UserConsentApproved() {
    IsGdpr() ? GDPR_UserConsentApproved() : CCPA_UserConsentApproved();
}
void KRTUserDataRightsFlagHandler::GDPR_UserConsentApproved() {
    SetConsent(kGdpr, true);
    SetIABUSPrivacyString();
    CancelPendingDeletion();
}
void KRTUserDataRightsFlagHandler::CCPA_UserConsentApproved() {
    SetConsent(kCcpa, true);
    CancelPendingDeletion();
}

void KRTUserDataRightsFlagHandler::UserConsentAcknowledged() {
    IsGdpr() ? GDPR_UserConsentAcknowledged() : CCPA_UserConsentAcknowledged();
}
void KRTUserDataRightsFlagHandler::GDPR_UserConsentAcknowledged() {
    Acknowledge(kGdpr);
}
void KRTUserDataRightsFlagHandler::CCPA_UserConsentAcknowledged() {
    Acknowledge(kCcpa);
}

bool KRTUserDataRightsFlagHandler::UserConsentRevoked(const Callback<FileResult()>& argDeleteMore) {
    return IsGdpr() ? GDPR_UserConsentRevoked(argDeleteMore) : CCPA_UserConsentRevoked(argDeleteMore);
}
bool KRTUserDataRightsFlagHandler::GDPR_UserConsentRevoked(const Callback<FileResult()>& argDeleteMore) {
    return Revoke(kGdpr, argDeleteMore);
}
bool KRTUserDataRightsFlagHandler::CCPA_UserConsentRevoked(const Callback<FileResult()>& argDeleteMore) {
    return Revoke(kCcpa, argDeleteMore);
}

bool KRTUserDataRightsFlagHandler::IsDeletionPending() const {
    return IsSet(kDeletionPending);
}

void KRTUserDataRightsFlagHandler::CancelPendingDeletion() {
    ThePreferences().Delete(kDeletionPending);
    Save();
}

// --- The sale of personal data ---

bool KRTUserDataRightsFlagHandler::CCPA_HasUserOptedOut() const {
    return currentUserDataRightsDesignation == UserDataRightsDesignation::CCPA && IsSet(kOptOut, true);
}

void KRTUserDataRightsFlagHandler::CCPA_UserOptOut() {
    SetOptOut(true);
}
void KRTUserDataRightsFlagHandler::CCPA_UserOptIn() {
    SetOptOut(false);
}

void KRTUserDataRightsFlagHandler::SetOptOut(bool argIsOptedOut) {
    Set(kOptOut, argIsOptedOut);
    SetIABUSPrivacyString();
    Save();
}

void KRTUserDataRightsFlagHandler::CCPA_ResetServerConsentAcknowledgement() {
    Set(kCcpa.acknowledged, false);
    Save();
}

// --- At the start ---

// The characters mean: version 1, notice given, opted out, covered by the Limited Service Provider Agreement.
void KRTUserDataRightsFlagHandler::SetIABUSPrivacyString() const {
    const bool isCalifornian = currentUserDataRightsDesignation == UserDataRightsDesignation::CCPA;
    KRTUtil::SetAndroidDefaultSharedPreferencesString(kPrivacyString, !isCalifornian           ? "1---"
                                                                      : CCPA_HasUserOptedOut() ? "1YYN"
                                                                                               : "1YNN");
}

void KRTUserDataRightsFlagHandler::PerformGDPRConsentLogicMigration() {
    if (ThePreferences().GetInt(kMigrated) != 0) return;
    Set(kGdpr.accepted, !IsSet(kRevoked, true) && IsSet(kEverAccepted));
    Set(kMigrated, true);
    Save();
}

}  // namespace KRT
