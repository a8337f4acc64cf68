#pragma once

#include "localization/loc_key.h"
#include "screens/header_controller.h"
#include "screens/message_box_controller.h"
#include "screens/toolbar_controller.h"
#include "ui/loading_indicator.h"
#include "ui/ui_manager.h"

#include <string>

namespace QDZ {

// The resource names of the templates that the standard screens are made from. A game's own list derives from it,
// changes what it has a template of its own for, and adds the game's.
struct QDZStandardLazyLoadingDefinitions {
    std::string headerPath = "screens/header";
    std::string defaultToolbarPath = "screens/toolbar";
    std::string messageBoxPath = "screens/message_box";
    std::string badgePath = "screens/badge";
    std::string loadingIndicatorPath = "screens/loading_indicator";
};

// The view stack together with what every game of the house has on it: header, toolbar, message boxes. A game derives
// its own manager from it.
class QDZStandardUIManager : public KRTUIManager {
public:
    using KRTUIManager::KRTUIManager;

    static QDZStandardUIManager* QdzInstance() { return dynamic_cast<QDZStandardUIManager*>(instance.Get()); }

    virtual const QDZStandardLazyLoadingDefinitions& PrefabDefs() const = 0;

    // --- Messages ---
    virtual Ref<QDZMessageBoxController> CreateMessageBox();  // new, for the caller to fill and show
    void ShowMessageBox(const KRTMessageBoxConfig& argConfig) override;
    void ShowInternetConnectionRequired(Action argOnDismiss) override;
    void ShowAdNotAvailableMessage(Action argOnConfirm) override;
    void ShowNoSkippingAdMessage(Action argOnConfirm) override;
    virtual std::string GetMessageBoxAppIcon() const = 0;  // one of the message pictures

    // --- While something takes its time ---
    // Touches are blocked at once, the spinner comes after the delay. The callback comes once, when the operation is
    // dismissed or the player cancels it.
    unsigned ShowLoadingIndicator(Action argOnCancel, float argVisualDelay, bool argAllowCancel);  // its id, never 0
    void DismissLoadingIndicator(unsigned argOperationId);

    // --- Header and toolbar ---
    QDZHeaderController* Header() const { return header.Get(); }
    QDZToolbarController* Toolbar() const { return toolbar.Get(); }
    virtual float GetToolbarTop() const;  // canvas units from the lower edge
    virtual bool IsScreenPointBlockedByUI(Vec2 argScreenPoint) const;
    virtual void SetHUDVisible(bool argVisible);
    virtual void SetToolbarShowing(bool argShow, Action argOnComplete = nullptr);  // no callback where nothing changes
    virtual void ToggleToolbar(Action argOnCompleted = nullptr);
    void SetToolbarButtonInteractable(QDZToolbarButtonSlot argSlot, bool argAllow);
    virtual void SetToolbarButtonsInteractable(bool argAllow);
    virtual void SetHeaderButtonsInteractable(bool argAllow);
    virtual void SetHUDButtonsInteractable(bool argAllow);

    const Template<KRTBadge>& BadgePrefab() const { return badgePrefab; }

    // All touches on the interface.
    void DisableInput();
    void EnableInput();

    KRTEvent<> onLastViewPopped;  // nothing is on the stack any more

    void DoFirstUpdate() override;

protected:
    virtual void CreateToolbar();
    virtual void SetUpToolbar();
    virtual void CreateHeader();
    virtual void SetUpHeader();
    virtual void HandleFirstViewPushed() {}

    void HandlePushedView(View& argView) override;
    void HandleViewPushAnimationStarted(bool argPlayDefaultSound) override;
    void HandlePoppedView(View* argView) override;
    void HandleViewPopAnimationStarted(bool argPlayDefaultSound) override;

    Ref<QDZHeaderController> header;
    Ref<QDZToolbarController> toolbar;
    Template<KRTBadge> badgePrefab;
    Ref<KRTLoadingIndicator> loadingIndicator;  // made for the first operation

private:
    void SetLoadingIndicatorVisibility(bool argIsVisible);
    void ShowAdMessage(LocKey argTitle, LocKey argBody, Action argOnConfirm);

    bool isHeaderShowing = true;
};

// All that QDZStandardLazyLoadingDefinitions names, for templates::Find.
void RegisterStandardTemplates();

}  // namespace QDZ
