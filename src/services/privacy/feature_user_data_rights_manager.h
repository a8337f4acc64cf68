#pragma once

#include "localization/loc_key.h"
#include "services/privacy/user_data_rights_manager.h"

namespace QDZ {

// The player's rights together with the talks that carry them out, message by message. Each begins by asking whether
// the servers are there, and says that something is done only once they have done it. All of it is in English
// everywhere.
class QDZUserDataRightsManager : public KRTUserDataRightsManager {
public:
    static QDZUserDataRightsManager* QdzInstance() { return dynamic_cast<QDZUserDataRightsManager*>(instance.Get()); }

    void BeginPortabilityRequestFlow() override;
    void BeginDeleteMyDataFlow() override;
    void BeginRevocationRequestFlow() override;
    void ShowCaliforniaRightsPopup() override;

    void OnCaliforniaRightsSettingChanged();  // by that popup

    // The first question of each.
    KRTEvent<> onPortabilityRequestPromptShow, onDeleteMyDataPromptShown, onRevocationPromptShown;

private:
    // What differs between taking back a consent and having everything deleted.
    struct Farewell;
    static const Farewell kRevocation, kDeletion;

    void BeginFarewell(const Farewell& argFarewell);
    void WarnOf(const Farewell& argFarewell);
    void ConfirmFarewell(const Farewell& argFarewell);
    void ConfirmPortabilityRequest(LocKey argText);
    void HandlePortabilityStatus(bool argHasSucceeded, KRTPortabilityRequestStatuses argStatus);
    void ShowPortabilityStatus(bool argHasSucceeded, KRTPortabilityRequestStatuses argStatus);

    // Goes on once the servers have answered that all is well, and else says that it didn't work.
    DoneCallback Then(Action argNext);
    void ShowLoadingIndicator();
    void DismissLoadingIndicator();
    void ShowErrorPopup(LocKey argText = LocKey::QDZ_GDPR_ERROR_BODY);

    unsigned lastLoadingOperation = 0;  // 0 for none
};

}  // namespace QDZ
