#pragma once

#include "services/support/customer_service_manager.h"

namespace Tessaron {

// Sends information about the game to customer support, and shows badges while there is an unread answer.
class TessaronCustomerServiceManager : public KRTCustomerServiceManager, public KRTICustomerServiceEventHandler {
public:
    void DoFirstUpdate() override { RequestUnreadCount(); }

    void HandleOnCustomerServiceResponseReceived(int argCount) override;
    void HandleOnUnreadMessageCountFetched(int) override {}
    void HandleCustomerServiceSessionBegan() override;
    void helpshiftSessionEnded() { RequestUnreadCount(); }  // answers that arrived during the session have been read

protected:
    void RegisterInstance() override;

private:
    void RequestUnreadCount();
};

}  // namespace Tessaron
