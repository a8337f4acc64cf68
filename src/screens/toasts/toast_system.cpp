#include "screens/toasts/toast_system.h"

#include "ui/ui_manager.h"

#include <utility>

namespace QDZ {

void QDZToastSystem::AddToastSupport(std::type_index argKind, const Template<QDZToastController>& argTemplate) {
    if (instanceLookup.contains(argKind)) return;
    Ref<QDZToastController>& controller = toastInstanceLibrary[argTemplate.ResourceName()];
    if (!controller) {
        controller = argTemplate.Instantiate(GetNode());
        controller->Init(KRTUIManager::currentLayout, KRTUIManager::instance->SupportedLayouts());
        controller->GetNode().SetActive(false);
    }
    instanceLookup[argKind] = controller;
}

// --- The queue ---

bool QDZToastSystem::EnqueueToast(Config argConfig) {
    if (!argConfig || !toastGameProvider || !toastGameProvider->CanEnqueueToast(*argConfig)) return false;
    if (!instanceLookup.contains(typeid(*argConfig))) return false;
    toastQueue.push_back(std::move(argConfig));
    return true;
}

void QDZToastSystem::DequeueNextToast() {
    if (!toastQueue.empty()) toastQueue.pop_front();
}

void QDZToastSystem::DismissToastsOfType(std::type_index argKind) {
    const auto isOfKind = [&](const Config& argConfig) { return argConfig && typeid(*argConfig) == argKind; };
    std::erase_if(toastQueue, isOfKind);
    if (isOfKind(currentToastConfig)) DismissCurrentToast(false);
}

// --- The visible toast ---

void QDZToastSystem::Enter(ToastState argState) {
    currentState = argState;
    secondsInState = 0.0f;
}

void QDZToastSystem::ShowToastView() {
    while (!toastQueue.empty() && toastGameProvider && toastGameProvider->CanDisplayToast()) {
        const Config next = std::move(toastQueue.front());
        toastQueue.pop_front();
        if (!next->IsStillValid()) continue;
        currentToastConfig = next;
        currentToastInstance = instanceLookup[typeid(*next)];
        currentToastInstance->GetNode().SetActive(true);
        currentToastInstance->GetNode().SetAsLastSibling();
        currentToastInstance->ConfigToast(*next);
        Enter(ToastState::AnimateIn);
        currentToastInstance->AnimateIn();
        next->showingCB();
        return;
    }
}

void QDZToastSystem::DismissToastView() {
    Enter(ToastState::AnimateOut);
    currentToastInstance->AnimateOut();
}

void QDZToastSystem::DismissCurrentToast(bool argForceEarlyDismissal) {
    if (currentState != ToastState::Showing) return;
    if (argForceEarlyDismissal || currentToastConfig->canBeDismissedEarly) DismissToastView();
}

void QDZToastSystem::HandleToastGone() {
    currentToastInstance->StopTweens(true);
    currentToastInstance->GetNode().SetActive(false);
    Enter(ToastState::Done);
    const Config gone = std::exchange(currentToastConfig, nullptr);
    gone->dismissedCB();
}

void QDZToastSystem::DoUpdate(KRTTimeVals argTimeVals) {
    if (currentState == ToastState::Done) return ShowToastView();
    if (currentState == ToastState::Showing && !toastGameProvider->PerUpdateCanDismissToast()) return;
    secondsInState += argTimeVals.deltaGameTime;
    const bool isOver = secondsInState >= (currentState == ToastState::Showing ? currentToastConfig->showDuration
                                                                               : currentToastInstance->TweenDuration());
    if (!isOver) return;
    if (currentState == ToastState::AnimateIn) {
        currentToastInstance->StopTweens(true);
        Enter(ToastState::Showing);
    } else if (currentState == ToastState::Showing) {
        DismissToastView();
    } else {
        HandleToastGone();
    }
}

}  // namespace QDZ
