#pragma once

#include "services/privacy/user_data_rights_manager.h"

namespace QDZ {

// The player's rights together with the talks that carry them out, message by message.
class QDZUserDataRightsManager : public KRTUserDataRightsManager {
public:
    static QDZUserDataRightsManager* QdzInstance() { return dynamic_cast<QDZUserDataRightsManager*>(instance.Get()); }

    virtual void BeginPortabilityRequestFlow() = 0;  // a copy of the data
    virtual void BeginDeleteMyDataFlow() = 0;
    virtual void BeginRevocationRequestFlow() = 0;  // of the consent, in Europe
    virtual void ShowCaliforniaRightsPopup() = 0;
};

}  // namespace QDZ
