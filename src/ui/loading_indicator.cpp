#include "ui/loading_indicator.h"

#include "ui/ui_manager.h"

#include <algorithm>
#include <utility>

namespace KRT {

void KRTLoadingIndicator::Wake() {
    if (parts.cancelButton) Listen(parts.cancelButton->onClick, &KRTLoadingIndicator::CancelLoading);
    Listen(KRTUIManager::instance->onLayoutChanged, [this](const KRTLayout&) { FitToSafeArea(); });
    if (IsLoading()) return;
    SetVisualsActive(false);
    SetInputBlockerActive(false);
}

unsigned KRTLoadingIndicator::StartLoading(OnLoadingCancelled argOnCancelled, float argShowDelay,
                                           bool argIsCancelable) {
    GetNode().SetActive(true);
    GetNode().SetAsLastSibling();
    if (!IsLoading()) {
        const KRTTimerBase::OnTimerCompleteCallback show(this, [this](KRTTimerBase&) { Show(); });
        showDelayTimer = std::make_shared<KRTCountdownTimer>(argShowDelay, show)->Start();
        SetInputBlockerActive(true);
    }
    operations[operationId] = {std::move(argOnCancelled), argIsCancelable};
    ShowCancelButton();
    return operationId++;
}

void KRTLoadingIndicator::StopLoading(unsigned argOperationId) {
    const auto stopped = operations.extract(argOperationId);
    if (!stopped) return;
    if (!IsLoading()) Hide();
    ShowCancelButton();
    stopped.mapped().onCancelled();
}

void KRTLoadingIndicator::CancelLoading() {
    if (!IsCancelable()) return;
    // A callback may start the next operation.
    const auto cancelled = std::exchange(operations, {});
    Hide();
    for (const auto& [id, operation] : cancelled) operation.onCancelled();
}

bool KRTLoadingIndicator::IsCancelable() const {
    return std::ranges::all_of(operations, [](const auto& argEntry) { return argEntry.second.isCancelable; });
}

void KRTLoadingIndicator::ShowCancelButton() {
    if (parts.cancelButton) parts.cancelButton->GetNode().SetActive(IsCancelable());
}

void KRTLoadingIndicator::Show() {
    showDelayTimer = nullptr;
    setVisibilityDelegate(true);
}

void KRTLoadingIndicator::Hide() {
    if (showDelayTimer) std::exchange(showDelayTimer, nullptr)->Stop();
    SetInputBlockerActive(false);
    setVisibilityDelegate(false);
}

// --- View ---

bool KRTLoadingIndicator::HandleBackButtonPressed() {
    CancelLoading();
    return true;
}

void KRTLoadingIndicator::ViewWillBeShown() {
    FitToSafeArea();
    SetVisualsActive(true);
}

void KRTLoadingIndicator::FitToSafeArea() {
    if (parts.safeAreaContainer)
        KRTUIManager::instance->UpdateFullscreenRectTransformToSafeAreaSize(*parts.safeAreaContainer);
}

void KRTLoadingIndicator::ViewWillBeDismissed() {
    SetVisualsActive(false);
    SetInputBlockerActive(false);
}

// If the next operation was started while the view was being dismissed, the view has to be shown again.
void KRTLoadingIndicator::ViewWasDismissed() {
    if (!IsLoading()) return;
    GetNode().SetActive(true);
    SetInputBlockerActive(true);
    if (!showDelayTimer) Show();
}

}  // namespace KRT
