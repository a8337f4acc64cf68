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

// As whom the game writes to its support service.
struct KRTHelpshiftConfig {
    std::string apiKey, domainName, appID;

    static KRTHelpshiftConfig FromSettings();
};

// Hears of what the support service has to say.
class KRTICustomerServiceEventHandler {
public:
    virtual ~KRTICustomerServiceEventHandler() = default;
    virtual void HandleOnCustomerServiceResponseReceived(int argCount) = 0;  // answers that are not read yet
    virtual void HandleOnUnreadMessageCountFetched(int argCount) = 0;
    virtual void HandleCustomerServiceSessionBegan() = 0;
};

// Lets players read questions with their answers, write to the makers, and see that those have replied. With each of
// its screens go rows about the device and the game, which are read at that moment.
class KRTCustomerServiceManager : public KRTStatelessManagerBehaviour<KRTCustomerServiceManager> {
public:
    using Row = std::shared_ptr<const KRTIKeyValuePair>;

    // --- Its screens ---
    void ShowFaqs();
    void ShowFaqSection(const std::string& argSectionId);
    void ShowFaqPage(const std::string& argPublishId);
    void ContactUs();
    void ComposeCustomerServiceEmail();  // where nothing else helps; everything the makers should know stands in it
    virtual std::string GetSupportURL() const;

    // --- What they are told ---
    void RegisterMetaData(const std::vector<Row>& argRows);
    void UpdateMetaData(const Row& argRow);  // in the place of the row of that name, but at the end
    void UpdateMetaData(const std::vector<Row>& argRows);
    Json GetCurrMetaData() const;              // a row that fails is left out
    virtual void UpdateHelpshiftMetaData() {}  // for a service that keeps them; this one is told with every screen

    // --- Answers ---
    // All of them once, with the next count that arrives.
    void GetUnreadMessagesCount(const Callback<void(int)>& argListener = nullptr);
    void IsCustomerServiceResponseWaiting(const Callback<void(bool)>& argOnAnswer);
    void AddHelpshiftSessionEndedListener(const Action& argListener) { onHelpshiftSessionEnded.Add(argListener); }
    // It has to live as long as this does.
    void SetEventHandler(KRTICustomerServiceEventHandler* argHandler) { customerServiceEventHandler = argHandler; }

protected:
    void RegisterInstance() override;
    virtual void HandleHelpshiftEvent(const std::string& argName, const Json& argData);
    virtual void AuthenticationFailedForUser(const std::string& /*argReason*/) {}  // players write without a name
    virtual std::vector<std::string> TagInformation() const;                       // by which the makers sort letters
    virtual Json GetHelpshiftCustomMetaData() const;

private:
    void InstallHelpshift();
    void ListenToService();
    void ListenToEarlierService();
    template <typename... Values>
    bool Tell(const char* argMethod, const Values&... argValues) const;
    void TellUnreadCount(int argCount);

    std::shared_ptr<BridgeObject> service;
    KRTICustomerServiceEventHandler* customerServiceEventHandler = nullptr;
    std::vector<Row> metaData;
    Listeners<int> onNotificationCountFetched;
    Listeners<> onHelpshiftSessionEnded;
    int currentMessageCount = 0;
};

}  // namespace KRT
