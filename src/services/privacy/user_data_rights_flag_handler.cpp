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
constexpr const char* kGdprAccepted = "UserDataRightsConsentAccepted";
constexpr const char* kGdprAcknowledged = "UserDataRightsConsentAcknowledged";
constexpr const char* kCcpaAccepted = "CCPA_UserDataRightsConsentAccepted";
constexpr const char* kCcpaAcknowledged = "CCPA_UserDataRightsConsentAcknowledged";
constexpr const char* kOptOut = "CCPA_UserDataRightsOptOut";
constexpr const char* kDeletionPending = "UserDataRightsDeletionOwed";
constexpr const char* kPrivacyString = "IABUSPrivacy_String";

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
    for (const char* key : {kMigrated, kEverAccepted, kRevoked, kGdprAccepted, kGdprAcknowledged, kCcpaAccepted,
                            kCcpaAcknowledged, kOptOut}) {
        argPreferences.Delete(key);
    }
}
const DamageRule kClearDecisionsIfDamaged(ClearDecisions);

}  // namespace

KRTUserDataRightsFlagHandler KRTUserDataRightsFlagHandler::instance;

const KRTUserDataRightsFlagHandler::Keys& KRTUserDataRightsFlagHandler::KeysForCurrentLaw() const {
    static constexpr Keys kGdpr{kGdprAccepted, kGdprAcknowledged};
    static constexpr Keys kCcpa{kCcpaAccepted, kCcpaAcknowledged};
    return currentUserDataRightsDesignation == UserDataRightsDesignation::GDPR ? kGdpr : kCcpa;
}

// --- Questions ---

bool KRTUserDataRightsFlagHandler::HasUserConsented() const {
    return IsSet(KeysForCurrentLaw().accepted);
}

bool KRTUserDataRightsFlagHandler::HasUserConsentBeenAcknowledged() const {
    return IsSet(KeysForCurrentLaw().acknowledged);
}

bool KRTUserDataRightsFlagHandler::CCPA_HasUserOptedOut() const {
    return currentUserDataRightsDesignation == UserDataRightsDesignation::CCPA && IsSet(kOptOut, true);
}

// --- Decisions ---

void KRTUserDataRightsFlagHandler::UserConsentApproved() {
    Set(KeysForCurrentLaw().accepted, true);
    Set(KeysForCurrentLaw().acknowledged, false);
    if (currentUserDataRightsDesignation == UserDataRightsDesignation::GDPR) SetIABUSPrivacyString();
    CancelPendingDeletion();
}

bool KRTUserDataRightsFlagHandler::UserConsentRevoked(const Callback<FileResult()>& argDeleteMore) {
    // Saved before anything is deleted, so that the next start can complete the deletion if the program ends now.
    ClearConsent();
    Set(kDeletionPending, true);
    Save();
    KRTAppManager* app = KRTAppManager::instance.Get();
    const FileResult deletion = FileResult::FirstFailure(
        {argDeleteMore(), app ? app->DeleteLocalData(false) : KRTAppManager::DeleteFilesOfPlayer()});
    if (!deletion) KRTLogger::LogException(std::runtime_error(deletion.message));
    Set(kMigrated, true);  // otherwise the migration at the next start would revoke a new consent
    ClearConsent();
    if (deletion && Save()) return true;
    Set(kDeletionPending, true);
    Save();
    return false;
}

void KRTUserDataRightsFlagHandler::ClearConsent() const {
    Set(KeysForCurrentLaw().accepted, false);
    Set(KeysForCurrentLaw().acknowledged, false);
}

bool KRTUserDataRightsFlagHandler::IsDeletionPending() const {
    return IsSet(kDeletionPending);
}

void KRTUserDataRightsFlagHandler::CancelPendingDeletion() {
    ThePreferences().Delete(kDeletionPending);
    Save();
}

void KRTUserDataRightsFlagHandler::UserConsentAcknowledged() {
    Set(KeysForCurrentLaw().acknowledged, true);
    Save();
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
    Set(kCcpaAcknowledged, false);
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
    Set(kGdprAccepted, !IsSet(kRevoked, true) && IsSet(kEverAccepted));
    Set(kMigrated, true);
    Save();
}

}  // namespace KRT
