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

// How far a copy of the player's data has come.
enum class KRTPortabilityRequestStatuses { Unknown, Received, Opened, InProgress, Completed };

// Asks the makers' servers for what players want done with their data. A request names the player by all that this
// device is known by; where nothing is, or the servers don't answer as they should, it has failed and changes nothing.
class KRTUserDataRightsManager : public KRTSingletonManagerBehaviour<KRTUserDataRightsManager>,
                                 public KRTIUserDataRights {
public:
    using KRTSingletonManagerBehaviour::instance;
    using IdentifierProvider = Callback<void(AnalyticsTexts&)>;
    using DoneCallback = Callback<void(bool)>;  // told whether it has succeeded
    using StatusCallback = Callback<void(bool, KRTPortabilityRequestStatuses)>;

    static constexpr const char* PREFS_KEY_PORTABILITY_REQUEST_CLAIM_CODE = "PortabilityRequestClaimCode";
    static constexpr const char* PREFS_KEY_PORTABILITY_REQUEST_DATE_TIME = "PortabilityRequestDateTime";

    virtual void RegisterUserDataIdentifierProvider(const IdentifierProvider& argProvider);  // each once
    // Confirms a consent that the servers don't know yet; otherwise nothing happens.
    virtual void Initialize(DoneCallback argOnServerResponse);

    UserDataRightsDesignation CurrentDesignation() const override;
    bool HasUserConsented() const override;
    virtual bool HasUserOptedOut() const;  // as Californians may

    // --- Requests ---
    void DoCheckForGDPRAvailability(const DoneCallback& argCallback);  // can the servers be reached?
    void DoGrantConsent(const DoneCallback& argCallback);
    void DoMakePortabilityRequest(const StatusCallback& argCallback);
    void DoFetchUsersPortabilityStatus(const StatusCallback& argCallback);  // Unknown: they have no such copy any more
    // Both delete what is kept here as well, once the servers have done their part.
    void DoRevokeUserConsent(const DoneCallback& argCallback) { RevokeOrDelete(argCallback); }
    void DoDeleteMyData(const DoneCallback& argCallback) { RevokeOrDelete(argCallback); }

    // --- The copy that was asked for last ---
    bool HasValidPortabilityRequest() const;  // for a year
    const std::string& GetPortabilityRequestCode() const { return portabilityRequestClaimCode; }
    void GoToPortabilityResultsWebSite() const;

    KRTEvent<bool> onConsentAcknowledged;  // told whether the player had said no at first
    KRTEvent<> onPortabilityRequestSubmitted;
    KRTEvent<> onCaliforniaRightsSettingChanged;

    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;

protected:
    void RegisterInstance() override;

    bool hasDiskRefused = false;  // the last deletion, once the servers had done their part

private:
    void MakeGDPRServerAPICall(KRTRESTMethod argMethod, const std::string& argPath, RESTResponseHandler argHandler,
                               bool argTellsOptOut = false);
    void RevokeOrDelete(const DoneCallback& argCallback);
    std::string IdentifiersAsJson();  // empty where there are none

    std::vector<IdentifierProvider> userDataIdentifierProviders;
    std::string portabilityRequestClaimCode;
    DateTime portabilityRequestDateTime;
};

}  // namespace KRT
