#include "screens/help_popup.h"

namespace QDZ {

namespace {

constexpr float kFlashIntensity = 0.8f;
constexpr float kFlashCycleSeconds = 1.5f;
constexpr float kFlashFullTime = 0.2f;

}  // namespace

void QDZFTUEHelpElements::SetKeepOpenUntilEnd(bool argKeepOpenUntilEnd) {
    keepOpenUntilEnd = argKeepOpenUntilEnd;
    UpdateNavigation();
}

void QDZFTUEHelpElements::UpdateNavigation() {
    QDZPaginatedPopupElements::UpdateNavigation();
    reachedFinalPage |= IsOnLastPage();
    QDZPaginatedPopupElements::parts.closeButton->SetInteractable(reachedFinalPage || !keepOpenUntilEnd);
    OnViewDismissed();
    if (!keepOpenUntilEnd) return;
    flashCountdownTimer = std::make_shared<KRTCountdownTimer>(
        FLASH_COUNTDOWN_DURATION, KRTTimerBase::OnTimerCompleteCallback(
                                      this, [this](KRTTimerBase&) { Flash(!reachedFinalPage, reachedFinalPage); }));
    flashCountdownTimer->Start();
}

void QDZFTUEHelpElements::OnViewDismissed() {
    if (flashCountdownTimer) flashCountdownTimer->Stop();
    flashCountdownTimer.reset();
    Flash(false, false);
}

void QDZFTUEHelpElements::Flash(bool argNext, bool argClose) const {
    const auto flash = [](KRTImageFlasher* flasher, bool isOn) {
        if (flasher) flasher->SetFlashing(isOn, kFlashIntensity, kFlashCycleSeconds, kFlashFullTime, true);
    };
    flash(nextButtonFlasher.Get(), argNext);
    flash(closeButtonFlasher.Get(), argClose);
}

void QDZFTUEHelpController::SetKeepOpenUntilEnd(bool argKeepOpenUntilEnd) {
    ForEachHelp([&](QDZFTUEHelpElements& argElements) { argElements.SetKeepOpenUntilEnd(argKeepOpenUntilEnd); });
}

void QDZFTUEHelpController::ViewWasDismissed() {
    ForEachHelp([](QDZFTUEHelpElements& argElements) { argElements.OnViewDismissed(); });
    QDZPaginatedPopupController::ViewWasDismissed();
}

}  // namespace QDZ
