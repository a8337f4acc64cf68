#pragma once

#include "app/singleton.h"
#include "foundation/dynamic_pair.h"
#include "platform/base/listeners.h"

#include <memory>
#include <string>
#include <vector>

namespace engine {
class BridgeObject;
}

namespace KRT {

// Identifies the game to its support service.
struct KRTHelpshiftConfig {
    std::string apiKey, domainName, appID;

    static KRTHelpshiftConfig FromSettings();
};

// Listener for events of the support service.
class KRTICustomerServiceEventHandler {
public:
    virtual ~KRTICustomerServiceEventHandler() = default;
    virtual void HandleOnCustomerServiceResponseReceived(int argCount) = 0;  // number of unread replies
    virtual void HandleOnUnreadMessageCountFetched(int argCount) = 0;
    virtual void HandleCustomerServiceSessionBegan() = 0;
};

// Opens the screens of the support service, where players read frequently asked questions and write to the publisher,
// and reports unread replies. Each screen gets metadata about the device and the game, in rows whose values are read
// when the screen is opened.
class KRTCustomerServiceManager : public KRTStatelessManagerBehaviour<KRTCustomerServiceManager> {
public:
    using Row = std::shared_ptr<const KRTIKeyValuePair>;

    // --- Screens of the service ---
    void ShowFaqs();
    void ShowFaqSection(const std::string& argSectionId);
    void ShowFaqPage(const std::string& argPublishId);
    void ContactUs();
    void ComposeCustomerServiceEmail();  // does not need the service; contains all metadata
    virtual std::string GetSupportURL() const;

    // --- Metadata ---
    void RegisterMetaData(const std::vector<Row>& argRows);
    void UpdateMetaData(const Row& argRow);  // replaces the row with the same key, and moves it to the end
    void UpdateMetaData(const std::vector<Row>& argRows);
    Json GetCurrMetaData() const;              // without rows that throw an exception
    virtual void UpdateHelpshiftMetaData() {}  // for services that store metadata; this one gets it with every screen

    // --- Replies ---
    // Requests the number of unread replies. All waiting listeners are called once, with the next number that arrives.
    void GetUnreadMessagesCount(const Callback<void(int)>& argListener = nullptr);
    void IsCustomerServiceResponseWaiting(const Callback<void(bool)>& argOnAnswer);
    void AddHelpshiftSessionEndedListener(const Action& argListener) { onHelpshiftSessionEnded.Add(argListener); }
    // argHandler must outlive this manager.
    void SetEventHandler(KRTICustomerServiceEventHandler* argHandler) { customerServiceEventHandler = argHandler; }

protected:
    void RegisterInstance() override;
    virtual void HandleHelpshiftEvent(const std::string& argName, const Json& argData);
    virtual void AuthenticationFailedForUser(const std::string& /*argReason*/) {}  // players do not log in
    virtual std::vector<std::string> TagInformation() const;  // by which the publisher sorts messages
    virtual Json GetHelpshiftCustomMetaData() const;

private:
    void InstallHelpshift();
    void ListenToService();
    void ListenToEarlierService();
    template <typename... Values>
    bool CallService(const char* argMethod, const Values&... argValues) const;
    void ReportUnreadCount(int argCount);

    std::shared_ptr<BridgeObject> service;
    KRTICustomerServiceEventHandler* customerServiceEventHandler = nullptr;
    std::vector<Row> metaData;
    Listeners<int> onNotificationCountFetched;
    Listeners<> onHelpshiftSessionEnded;
    int currentMessageCount = 0;
};

}  // namespace KRT
