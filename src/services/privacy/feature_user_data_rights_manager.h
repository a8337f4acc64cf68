#pragma once

#include "localization/loc_string.h"
#include "services/privacy/user_data_rights_manager.h"

namespace QDZ {

// Shows the dialogs for the player's data rights. To copy or delete the data, each sequence first checks whether the
// servers are available, and reports success only after they have confirmed it. The texts are English in all languages.
class QDZUserDataRightsManager : public KRTUserDataRightsManager {
public:
    static QDZUserDataRightsManager* QdzInstance() { return dynamic_cast<QDZUserDataRightsManager*>(instance.Get()); }

    void BeginPortabilityRequestFlow() override;
    void BeginDeleteMyDataFlow() override;
    void BeginRevocationRequestFlow() override;
    void ShowCaliforniaRightsPopup() override;

    void OnCaliforniaRightsSettingChanged();  // called by that popup

    // Triggered when the first dialog of a new request is shown.
    KRTEvent<> onPortabilityRequestPromptShow, onDeleteMyDataPromptShown, onRevocationPromptShown;

private:
    // The texts and functions in which revoking the consent differs from deleting all data.
    struct RemovalFlow;
    static const RemovalFlow kRevocation, kDeletion;

    void BeginRemoval(const RemovalFlow& argFlow);
    void ShowRemovalWarning(const RemovalFlow& argFlow);
    void ConfirmRemoval(const RemovalFlow& argFlow);
    void ConfirmPortabilityRequest(LocKey argText);
    void HandlePortabilityStatus(bool argHasSucceeded, KRTPortabilityRequestStatuses argStatus);
    void ShowPortabilityStatus(bool argHasSucceeded, KRTPortabilityRequestStatuses argStatus);

    // Returns a callback that calls argNext on success and shows an error message on failure.
    DoneCallback Then(Action argNext);
    void ShowLoadingIndicator();
    void DismissLoadingIndicator();
    void ShowErrorPopup();
    void ShowErrorPopup(LocKey argText);

    unsigned lastLoadingOperation = 0;  // 0 for none
};

}  // namespace QDZ
