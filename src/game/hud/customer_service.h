#pragma once

#include "services/support/customer_service_manager.h"

namespace Tessaron {

// Tells the makers' support how this game stands, and marks the way to it while an answer of theirs is unread.
class TessaronCustomerServiceManager : public KRTCustomerServiceManager, public KRTICustomerServiceEventHandler {
public:
    void DoFirstUpdate() override { AskForAnswers(); }

    void HandleOnCustomerServiceResponseReceived(int argCount) override;
    void HandleOnUnreadMessageCountFetched(int) override {}
    void HandleCustomerServiceSessionBegan() override;
    void helpshiftSessionEnded() { AskForAnswers(); }  // answers that came meanwhile have been read

protected:
    void RegisterInstance() override;

private:
    void AskForAnswers();
};

}  // namespace Tessaron
