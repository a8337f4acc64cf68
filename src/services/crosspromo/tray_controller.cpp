#include "services/crosspromo/tray_controller.h"

#include "app/input_manager.h"

#include <algorithm>

namespace QDZ {

namespace {

constexpr float kToggleSeconds = 0.25f;

}  // namespace

void QDZCrossPromoTrayController::Init(const KRTLayout& argCurrentLayout, const KRTLayout& argSupportedLayouts) {
    KRTMultiLayoutUI::Init(argCurrentLayout, argSupportedLayouts);
    KRTInputManager& input = *KRTInputManager::instance;
    input.onTouchStarted += {this, &QDZCrossPromoTrayController::HandleTouchStarted};
    input.onTouchEnded += {this, &QDZCrossPromoTrayController::HandleTouchEnded};
}

void QDZCrossPromoTrayController::SetUpElements(QDZCrossPromoTrayScrollingElement& argElements) {
    argElements.Init(seenButtons, {this, &QDZCrossPromoTrayController::HandleTrayElementReady});
    // All layouts close at the same time, but only the visible one reports it.
    argElements.onTrayClosed = {this, [this, &argElements] {
                                    if (CurrentlyDisplayedElement() == &argElements) onTrayClosed.Trigger();
                                }};
}

void QDZCrossPromoTrayController::HandleLayoutChanged(const KRTLayout& argCurrentLayout) {
    ShowLayout(argCurrentLayout);
    if (CurrentlyDisplayedElement()) CurrentlyDisplayedElement()->UpdatePipAmount();
}

void QDZCrossPromoTrayController::HandleTrayElementReady() {
    isTrayReady = std::ranges::all_of(GetInstancedLayouts(),
                                      [](const auto& argElements) { return argElements->IsCrossPromoTrayReady(); });
    if (!isTrayReady) return;
    trayReady.Trigger();
    trayReady.ClearAll();
}

void QDZCrossPromoTrayController::RegisterCallbackForWhenTrayIsReady(const Action& argCallback) {
    if (isTrayReady) return argCallback();
    trayReady += argCallback;
}

void QDZCrossPromoTrayController::ToggleTrayVisible() {
    const bool wasVisible = IsTrayVisible();
    ForEachLayout([](auto& argElements) { argElements.ToggleCrossPromoTray(kToggleSeconds); });
    onCrossPromoTrayToggled.Trigger(wasVisible);
}

void QDZCrossPromoTrayController::ForceCloseTray() {
    ForEachLayout([](auto& argElements) { argElements.ForceCrossPromoTrayClosed(); });
}

bool QDZCrossPromoTrayController::IsTrayVisible() const {
    const auto* shown = CurrentlyDisplayedElement();
    return shown && shown->IsTrayOpen();
}

bool QDZCrossPromoTrayController::IsTrayClosed() const {
    const auto* shown = CurrentlyDisplayedElement();
    return !shown || shown->IsTrayClosed();
}

bool QDZCrossPromoTrayController::IsTrayBlockingInput(Vec2 argScreenPoint) const {
    const auto* shown = CurrentlyDisplayedElement();
    return shown && shown->IsTrayInteractable() && shown->IsScreenPointOnTray(argScreenPoint);
}

void QDZCrossPromoTrayController::SetTrayOpenPosition(Vec2 argPosition) {
    ForEachLayout([&](auto& argElements) { argElements.SetTrayOpenPosition(argPosition); });
}

void QDZCrossPromoTrayController::HandleTouchStarted(Vec2 argPoint) {
    startedTouchInTray = IsTrayBlockingInput(argPoint);
}

// Closes the tray after a touch outside of it. If the touch was on the toolbar's button, the tray is already moving and
// is not toggled again.
void QDZCrossPromoTrayController::HandleTouchEnded(Vec2 argPoint) {
    if (KRTInputManager::IsCurrentTouchARepeatedClick()) return;
    const auto* shown = CurrentlyDisplayedElement();
    if (!closeIfTouchedOutsideTray || !shown || !shown->IsTrayInteractable() || startedTouchInTray ||
        shown->IsScreenPointOnTray(argPoint)) {
        return;
    }
    ForceCloseTray();
    onCrossPromoTrayToggled.Trigger(true);
}

}  // namespace QDZ
