#pragma once

#include "app/updatable.h"
#include "screens/toasts/toast_controller.h"

#include <deque>
#include <map>
#include <memory>
#include <typeindex>
#include <vector>

namespace QDZ {

// Shows toasts one after the other, oldest first. The template of each type must be added before its first toast:
//
//   toasts->AddToastSupport<GoalToast>(kToastTemplate);
//   auto toast = std::make_shared<GoalToast>();
//   toast->text = "New goals are here";
//   toasts->EnqueueToast(toast);
class QDZToastSystem : public Component {
public:
    enum class ToastState { Done, AnimateIn, Showing, AnimateOut };
    using Config = std::shared_ptr<const QDZToastBaseConfig>;

    void Init(QDZIGameToastBehavior& argGameBehavior) { toastGameProvider = &argGameBehavior; }

    // Types with the same template share a controller.
    template <typename Kind>
    void AddToastSupport(const Template<QDZToastController>& argTemplate) {
        AddToastSupport(typeid(Kind), argTemplate);
    }

    bool EnqueueToast(Config argConfig);  // false if it will not be shown
    void DequeueNextToast();
    // Dismisses the visible toast, unless it is still sliding in. Without argForceEarlyDismissal, this requires that
    // the toast allows it (canBeDismissedEarly).
    void DismissCurrentToast(bool argForceEarlyDismissal);
    template <typename Kind>
    void DismissToastsOfType() {
        DismissToastsOfType(typeid(Kind));
    }

    ToastState CurrentState() const { return currentState; }
    void DoUpdate(KRTTimeVals argTimeVals);

private:
    void AddToastSupport(std::type_index argKind, const Template<QDZToastController>& argTemplate);
    void DismissToastsOfType(std::type_index argKind);
    void ShowToastView();
    void DismissToastView();
    void HandleToastGone();
    void Enter(ToastState argState);

    Ref<QDZIGameToastBehavior> toastGameProvider;
    std::map<std::string, Ref<QDZToastController>> toastInstanceLibrary;  // by template name
    std::map<std::type_index, Ref<QDZToastController>> instanceLookup;    // by type of toast
    std::deque<Config> toastQueue;

    Config currentToastConfig;
    Ref<QDZToastController> currentToastInstance;
    ToastState currentState = ToastState::Done;
    float secondsInState = 0.0f;
};

// "screens/toasts"
extern const Template<QDZToastSystem> kToastSystemTemplate;

}  // namespace QDZ
