#pragma once

#include "app/analytics_event.h"
#include "app/singleton.h"
#include "app/user_data_rights.h"
#include "foundation/event.h"
#include "services/net/rest.h"
#include "services/privacy/user_data_rights_flag_handler.h"

#include <string>
#include <vector>

namespace KRT {

// Status of a requested copy of the player's data.
enum class KRTPortabilityRequestStatuses { Unknown, Received, Opened, InProgress, Completed };

// Sends requests about the player's data to the publisher's servers. A request contains all known identifiers of this
// device. If there are none, or if the servers do not reply as expected, the request fails and changes nothing.
class KRTUserDataRightsManager : public KRTSingletonManagerBehaviour<KRTUserDataRightsManager>,
                                 public KRTIUserDataRights {
public:
    using KRTSingletonManagerBehaviour::instance;
    using IdentifierProvider = Callback<void(AnalyticsParameters&)>;
    using DoneCallback = Callback<void(bool)>;  // called with true on success
    using StatusCallback = Callback<void(bool, KRTPortabilityRequestStatuses)>;

    static constexpr const char* PREFS_KEY_PORTABILITY_REQUEST_CLAIM_CODE = "PortabilityRequestClaimCode";
    static constexpr const char* PREFS_KEY_PORTABILITY_REQUEST_DATE_TIME = "PortabilityRequestDateTime";

    virtual void RegisterUserDataIdentifierProvider(const IdentifierProvider& argProvider);  // ignores duplicates
    // Sends the player's consent to the servers if they have not acknowledged it yet.
    virtual void Initialize(DoneCallback argOnServerResponse);

    UserDataRightsDesignation CurrentDesignation() const override;
    bool HasUserConsented() const override;
    virtual bool HasUserOptedOut() const;  // of the sale of personal data, in California

    // --- Requests ---
    void DoCheckForGDPRAvailability(const DoneCallback& argCallback);  // checks whether the servers are available
    void DoGrantConsent(const DoneCallback& argCallback);
    void DoMakePortabilityRequest(const StatusCallback& argCallback);
    void DoFetchUsersPortabilityStatus(const StatusCallback& argCallback);  // Unknown if it no longer exists
    // Both also delete the data on this device, after the servers have deleted theirs.
    void DoRevokeUserConsent(const DoneCallback& argCallback) { RevokeOrDelete(argCallback); }
    void DoDeleteMyData(const DoneCallback& argCallback) { RevokeOrDelete(argCallback); }

    // --- The copy that was requested last ---
    bool HasValidPortabilityRequest() const;  // requests are valid for a year
    const std::string& GetPortabilityRequestCode() const { return portabilityRequestClaimCode; }
    void GoToPortabilityResultsWebSite() const;

    KRTEvent<bool> onConsentAcknowledged;  // called with true if the player had declined at first
    KRTEvent<> onPortabilityRequestSubmitted;
    KRTEvent<> onCaliforniaRightsSettingChanged;

    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;

protected:
    void RegisterInstance() override;

    bool hasLocalDeletionFailed = false;  // true if the last deletion has failed only on this device

private:
    void MakeGDPRServerAPICall(KRTRESTMethod argMethod, const std::string& argPath, RESTResponseHandler argHandler,
                               bool argIncludesOptOut = false);
    void RevokeOrDelete(const DoneCallback& argCallback);
    std::string IdentifiersAsJson();  // empty if there are none

    std::vector<IdentifierProvider> userDataIdentifierProviders;
    std::string portabilityRequestClaimCode;
    DateTime portabilityRequestDateTime;
};

}  // namespace KRT
