#include "services/privacy/user_data_rights_manager.h"

#include "app/device.h"
#include "foundation/json.h"
#include "foundation/logger.h"
#include "platform/program/program.h"
#include "services/net/networking_manager.h"

#include <algorithm>
#include <optional>

namespace KRT {

namespace {

using Flags = KRTUserDataRightsFlagHandler;
using Statuses = KRTPortabilityRequestStatuses;

constexpr double kDaysCopyIsAvailable = 365.0;

// Paths on the publisher's servers; {0} is the claim code.
constexpr const char* kConsentPath = "privacy/consent";
constexpr const char* kPortabilityPath = "privacy/portability";
constexpr const char* kPortabilityStatusPath = "privacy/portability/{0}";
constexpr const char* kRevokePath = "privacy/revoke";
constexpr const char* kVersionPath = "privacy/version";
constexpr const char* kPublicPortabilityStatusPath = "/my-data?code={0}";

std::string WithCode(const char* argPath, const std::string& argCode) {
    return text::Format(argPath, KRTNetworkingManager::UrlEncode(argCode));
}

// Returns the JSON object in the response, or null if the request has failed. The status code is not sufficient,
// because the page of a captive portal also has code 200.
std::optional<Json> ReadReply(const KRTRESTResponse& argResponse) {
    if (argResponse.statusCode != KRTHttpStatusCode::OK) return {};
    std::optional<Json> reply = Json::Parse(argResponse.content);
    return reply && reply->IsObject() ? reply : std::nullopt;
}

Statuses ReadStatus(std::string_view argStatus) {
    if (argStatus == "Completed") return Statuses::Completed;
    if (argStatus == "In Progress") return Statuses::InProgress;
    if (argStatus == "Opened") return Statuses::Opened;
    return Statuses::Received;
}

}  // namespace

void KRTUserDataRightsManager::RegisterInstance() {
    KRTSingletonManagerBehaviour::RegisterInstance();
    if (instance == this) KRTIUserDataRights::instance = this;
}

UserDataRightsDesignation KRTUserDataRightsManager::CurrentDesignation() const {
    return Flags::instance.currentUserDataRightsDesignation;
}
bool KRTUserDataRightsManager::HasUserConsented() const {
    return Flags::instance.HasUserConsented();
}
bool KRTUserDataRightsManager::HasUserOptedOut() const {
    return Flags::instance.CCPA_HasUserOptedOut();
}

void KRTUserDataRightsManager::RegisterUserDataIdentifierProvider(const IdentifierProvider& argProvider) {
    if (std::ranges::find(userDataIdentifierProviders, argProvider) != userDataIdentifierProviders.end()) return;
    userDataIdentifierProviders.push_back(argProvider);
}

void KRTUserDataRightsManager::Initialize(DoneCallback argOnServerResponse) {
    const Flags& flags = Flags::instance;
    if (flags.HasUserConsented() && !flags.HasUserConsentBeenAcknowledged()) DoGrantConsent(argOnServerResponse);
}

// --- Requests ---

std::string KRTUserDataRightsManager::IdentifiersAsJson() {
    AnalyticsParameters identifiers;
    for (const IdentifierProvider& provider : userDataIdentifierProviders) {
        try {
            provider(identifiers);
        } catch (const std::exception& error) {
            KRTLogger::LogException(error);
        }
    }
    if (identifiers.empty()) return {};
    Json list = Json::MakeArray();
    for (const auto& [type, value] : identifiers) list.Add(Json::Object{{"value", value}, {"type", type}});
    return Json(Json::Object{{"identifiers", list}}).Write();
}

void KRTUserDataRightsManager::MakeGDPRServerAPICall(KRTRESTMethod argMethod, const std::string& argPath,
                                                     RESTResponseHandler argHandler, bool argIncludesOptOut) {
    using Type = KRTRESTParameter::KRTParameterType;
    const std::string identifiers = IdentifiersAsJson();
    if (identifiers.empty()) return argHandler(KRTRESTResponse("This device has no identifiers"));
    const bool isCalifornian = CurrentDesignation() == UserDataRightsDesignation::CCPA;
    KRTRESTParameters parameters{{"application/json", identifiers, Type::UploadData},
                                 {"c", KRTUtil::GetCountryCode(true), Type::QueryString},
                                 {"r", isCalifornian ? "CCPA" : "GDPR", Type::QueryString}};
    if (isCalifornian && argIncludesOptOut) {
        parameters.emplace_back("optOut", HasUserOptedOut() ? "true" : "false", Type::QueryString);
    }
    KRTNetworkingManager::ExecuteAsyncBrisvaneRESTRequest(argMethod, kServersAddress.Get(), argPath,
                                                          std::move(argHandler), std::move(parameters));
}

void KRTUserDataRightsManager::DoCheckForGDPRAvailability(const DoneCallback& argCallback) {
    if (!KRTUtil::IsInternetAvailable()) return argCallback(false);
    KRTNetworkingManager::ExecuteRESTRequest(KRTRESTMethod::GET, kServersAddress.Get(), kVersionPath,
                                             [argCallback](const KRTRESTResponse& argResponse) {
                                                 argCallback(argResponse.statusCode == KRTHttpStatusCode::OK);
                                             });
}

void KRTUserDataRightsManager::DoGrantConsent(const DoneCallback& argCallback) {
    const RESTResponseHandler handler(this, [this, argCallback](const KRTRESTResponse& argResponse) {
        const bool hasSucceeded = ReadReply(argResponse).has_value();
        if (hasSucceeded) {
            Flags& flags = Flags::instance;
            if (!flags.HasUserConsentBeenAcknowledged()) {
                onConsentAcknowledged.Trigger(flags.didDenyConsentOnInitialPopup);
            }
            flags.UserConsentAcknowledged();
        }
        argCallback(hasSucceeded);
    });
    MakeGDPRServerAPICall(KRTRESTMethod::POST, kConsentPath, handler, true);
}

void KRTUserDataRightsManager::DoMakePortabilityRequest(const StatusCallback& argCallback) {
    const RESTResponseHandler handler(this, [this, argCallback](const KRTRESTResponse& argResponse) {
        const std::optional<Json> reply = ReadReply(argResponse);
        const std::string code = reply ? (*reply)["claimCode"].AsString() : "";  // required to get the copy
        if (!code.empty()) {
            portabilityRequestClaimCode = code;
            portabilityRequestDateTime = KRTDateTime::Now();
        }
        argCallback(!code.empty(), Statuses::Unknown);
    });
    MakeGDPRServerAPICall(KRTRESTMethod::POST, kPortabilityPath, handler);
}

void KRTUserDataRightsManager::DoFetchUsersPortabilityStatus(const StatusCallback& argCallback) {
    MakeGDPRServerAPICall(KRTRESTMethod::GET, WithCode(kPortabilityStatusPath, portabilityRequestClaimCode),
                          [argCallback](const KRTRESTResponse& argResponse) {
                              const bool isLost = argResponse.statusCode == KRTHttpStatusCode::NotFound;
                              if (isLost) return argCallback(true, Statuses::Unknown);
                              const std::optional<Json> reply = ReadReply(argResponse);
                              if (!reply) return argCallback(false, Statuses::Unknown);
                              argCallback(true, ReadStatus((*reply)["requestStatus"].AsString()));
                          });
}

void KRTUserDataRightsManager::RevokeOrDelete(const DoneCallback& argCallback) {
    const RESTResponseHandler handler(this, [this, argCallback](const KRTRESTResponse& argResponse) {
        const bool haveServersDeleted = ReadReply(argResponse).has_value();
        hasLocalDeletionFailed = haveServersDeleted && !Flags::instance.UserConsentRevoked();
        argCallback(haveServersDeleted && !hasLocalDeletionFailed);
    });
    MakeGDPRServerAPICall(KRTRESTMethod::POST, kRevokePath, handler);
}

// --- The copy ---

bool KRTUserDataRightsManager::HasValidPortabilityRequest() const {
    return !portabilityRequestClaimCode.empty() &&
           (KRTDateTime::Now() - portabilityRequestDateTime).TotalDays() <= kDaysCopyIsAvailable;
}

void KRTUserDataRightsManager::GoToPortabilityResultsWebSite() const {
    if (portabilityRequestClaimCode.empty()) return;
    TheProgram().OpenAddress(kServersAddress.Get() +
                             WithCode(kPublicPortabilityStatusPath, portabilityRequestClaimCode));
}

void KRTUserDataRightsManager::SaveMyData(KRTIStorageWriter& argWriter) {
    argWriter.SetString(PREFS_KEY_PORTABILITY_REQUEST_CLAIM_CODE, portabilityRequestClaimCode);
    argWriter.SetDateTime(PREFS_KEY_PORTABILITY_REQUEST_DATE_TIME, portabilityRequestDateTime);
}

void KRTUserDataRightsManager::LoadMyData(KRTIStorageReader& argReader) {
    portabilityRequestClaimCode = argReader.GetString(PREFS_KEY_PORTABILITY_REQUEST_CLAIM_CODE, "");
    portabilityRequestDateTime = argReader.GetDateTime(PREFS_KEY_PORTABILITY_REQUEST_DATE_TIME, DateTime::kMinValue);
}

}  // namespace KRT
