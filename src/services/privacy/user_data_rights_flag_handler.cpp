#include "services/privacy/user_data_rights_flag_handler.h"

#include "app/app_manager.h"
#include "app/device.h"
#include "foundation/logger.h"
#include "platform/files/preferences.h"

#include <stdexcept>

namespace KRT {

namespace {

constexpr const char* kMigrated = "UserDataRightsConsentGDPRMigration";
constexpr const char* kEverAccepted = "UserDataRightsConsentEverAccepted";  // of old versions, as is the next
constexpr const char* kRevoked = "UserDataRightsConsentRevoked";
constexpr const char* kGdprAccepted = "UserDataRightsConsentAccepted";
constexpr const char* kGdprAcknowledged = "UserDataRightsConsentAcknowledged";
constexpr const char* kCcpaAccepted = "CCPA_UserDataRightsConsentAccepted";
constexpr const char* kCcpaAcknowledged = "CCPA_UserDataRightsConsentAcknowledged";
constexpr const char* kOptOut = "CCPA_UserDataRightsOptOut";
constexpr const char* kDeletionOwed = "UserDataRightsDeletionOwed";
constexpr const char* kPrivacyString = "IABUSPrivacy_String";

bool IsSet(const char* argKey, bool argUsually = false) {
    return ThePreferences().GetInt(argKey, argUsually) == 1;
}

void Set(const char* argKey, bool argIsSet) {
    ThePreferences().SetInt(argKey, argIsSet);
}

bool Save() {
    const FileResult result = ThePreferences().Flush();
    if (!result) KRTLogger::LogException(std::runtime_error(result.message));
    return static_cast<bool>(result);
}

// The player is asked again.
void ForgetAnswers(Preferences& argPreferences) {
    for (const char* key : {kMigrated, kEverAccepted, kRevoked, kGdprAccepted, kGdprAcknowledged, kCcpaAccepted,
                            kCcpaAcknowledged, kOptOut}) {
        argPreferences.Delete(key);
    }
}
const DamageRule kAnswersAreNeverGuessed(ForgetAnswers);

}  // namespace

KRTUserDataRightsFlagHandler KRTUserDataRightsFlagHandler::instance;

const KRTUserDataRightsFlagHandler::Keys& KRTUserDataRightsFlagHandler::KeysOfLaw() const {
    static constexpr Keys kGdpr{kGdprAccepted, kGdprAcknowledged};
    static constexpr Keys kCcpa{kCcpaAccepted, kCcpaAcknowledged};
    return currentUserDataRightsDesignation == UserDataRightsDesignation::GDPR ? kGdpr : kCcpa;
}

// --- Questions ---

bool KRTUserDataRightsFlagHandler::HasUserConsented() const {
    return IsSet(KeysOfLaw().accepted);
}

bool KRTUserDataRightsFlagHandler::HasUserConsentBeenAcknowledged() const {
    return IsSet(KeysOfLaw().acknowledged);
}

bool KRTUserDataRightsFlagHandler::CCPA_HasUserOptedOut() const {
    return currentUserDataRightsDesignation == UserDataRightsDesignation::CCPA && IsSet(kOptOut, true);
}

// --- Decisions ---

void KRTUserDataRightsFlagHandler::UserConsentApproved() {
    Set(KeysOfLaw().accepted, true);
    Set(KeysOfLaw().acknowledged, false);
    if (currentUserDataRightsDesignation == UserDataRightsDesignation::GDPR) SetIABUSPrivacyString();
    ForgiveDeletion();
}

bool KRTUserDataRightsFlagHandler::UserConsentRevoked(const Callback<FileResult()>& argDeleteMore) {
    // On the disk before anything is deleted: wherever the program ends, the next start knows and goes on from there.
    ForgetConsent();
    Set(kDeletionOwed, true);
    Save();
    KRTAppManager* app = KRTAppManager::instance.Get();
    const FileResult deletion =
        FileResult::OfAll({argDeleteMore(), app ? app->DeleteLocalData(false) : KRTAppManager::DeleteFilesOfPlayer()});
    if (!deletion) KRTLogger::LogException(std::runtime_error(deletion.message));
    Set(kMigrated, true);  // or the next start would take back a consent that follows
    ForgetConsent();
    if (deletion && Save()) return true;
    Set(kDeletionOwed, true);
    Save();
    return false;
}

void KRTUserDataRightsFlagHandler::ForgetConsent() const {
    Set(KeysOfLaw().accepted, false);
    Set(KeysOfLaw().acknowledged, false);
}

bool KRTUserDataRightsFlagHandler::IsDeletionOwed() const {
    return IsSet(kDeletionOwed);
}

void KRTUserDataRightsFlagHandler::ForgiveDeletion() {
    ThePreferences().Delete(kDeletionOwed);
    Save();
}

void KRTUserDataRightsFlagHandler::UserConsentAcknowledged() {
    Set(KeysOfLaw().acknowledged, true);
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

// Version 1; notice given, opted out, covered by the agreement of service providers.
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
