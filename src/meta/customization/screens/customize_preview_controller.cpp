#include "meta/customization/screens/customize_preview_controller.h"

#include "app/app_manager.h"
#include "app/timer_manager.h"
#include "screens/standard_ui_manager.h"

#include <utility>

namespace QDZ {

void QDZCustomizePreviewElements::SetChoices(const QDZCustomizationChoices& argChoices) {
    CleanupResources();
    parts.applyButton->GetNode().SetActive(true);
    LoadPreviewForChoices(argChoices);
}

void QDZCustomizePreviewController::SetUpElements(QDZCustomizePreviewElements& argElements) {
    Listen(argElements.parts.cancelButton->onClick, [this] { Dismiss(); });
    Listen(argElements.parts.applyButton->onClick, &QDZCustomizePreviewController::OnApplyButtonPressed);
}

void QDZCustomizePreviewController::Configure(QDZCustomizationChoices argOptionsToPreview) {
    displayedOptions = std::move(argOptionsToPreview);
    ForEachLayout([&](QDZCustomizePreviewElements& argElements) { argElements.SetChoices(displayedOptions); });
}

void QDZCustomizePreviewController::HandleLayoutChanged(const KRTLayout& argCurrentLayout) {
    KRTPopup::HandleLayoutChanged(argCurrentLayout);
    ForEachLayout([&](QDZCustomizePreviewElements& argElements) { argElements.HandleLayoutChanged(argCurrentLayout); });
}

// Shows a loading indicator first, because loading new pictures takes a moment. The options are applied even if the
// preview is closed in the meantime.
void QDZCustomizePreviewController::OnApplyButtonPressed() {
    constexpr float kSecondsBefore = 0.5f;
    if (std::exchange(isApplying, true)) return;
    const unsigned loading = QDZStandardUIManager::QdzInstance()->ShowLoadingIndicator(nullptr, 0.0f, false);
    const auto apply = [preview = Ref(this), options = displayedOptions, applied = onOptionsAppliedCB,
                        loading](KRTTimerBase&) {
        for (const QDZCustomizationChoice& choice : options) {
            if (choice.category->ActiveOption() != choice.option) choice.category->Apply(choice.option);
        }
        if (KRTAppManager* app = KRTAppManager::instance.Get()) app->SaveApplicationState(true, false, true);
        if (preview) preview->Dismiss();
        QDZStandardUIManager::QdzInstance()->DismissLoadingIndicator(loading);
        applied();
    };
    KRTTimerManager::instance->StartCountdownTimer(kSecondsBefore, apply);
}

}  // namespace QDZ
