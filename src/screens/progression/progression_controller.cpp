#include "screens/progression/progression_controller.h"

#include "app/app_manager.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "meta/progression/progression_manager.h"
#include "tween/value_tweeners.h"

#include <utility>

namespace QDZ {

namespace {

const QDZProgressionManager* Progression() {
    return QDZProgressionManager::IsInitialized() ? QDZProgressionManager::instance.Get() : nullptr;
}

}  // namespace

void QDZProgressionController::Wake() {
    if (KRTAppManager* app = KRTAppManager::instance.Get())
        app->FrameRateLimiter().AddFrameRateLimiterBlocker({this, &QDZProgressionController::IsMoving});
}

void QDZProgressionController::SetUpElements(QDZProgressionElements& argElements) {
    argElements.SetDataSource(*this);
}

// --- Showing and hiding ---

void QDZProgressionController::ShowProgressionUI(bool argInteractable, Action argOnShown) {
    isInteractable = argInteractable;
    BringToFront();
    CurrentlyDisplayedElement()->GetNode().SetActive(true);
    ReloadView();
    Slide(true, std::move(argOnShown));
}

void QDZProgressionController::HideProgressionUI(Action argOnHidden) {
    if (visible) Slide(false, std::move(argOnHidden));
}

void QDZProgressionController::Slide(bool argIn, Action argOnSlid) {
    if (slide) slide->EndTween(false, false);
    const Action interrupted = std::exchange(onSlid, std::move(argOnSlid));
    visible = argIn;
    const float end = argIn ? 1.0f : 0.0f;
    slide = KRTFloatValueTweener::GetPooledTween(
        shown, end, KRTFloatValueTweener::OnValueChanged(this, &QDZProgressionController::Place),
        std::abs(end - shown) * look.showHideDuration, 0.0f, KRTTweenEasing::Linear,
        Action(this, &QDZProgressionController::EndSlide));
    slide->Start();
    interrupted();
}

void QDZProgressionController::EndSlide() {
    slide = nullptr;
    if (!visible) {
        CurrentlyDisplayedElement()->HideTitlesView(false);
        CurrentlyDisplayedElement()->GetNode().SetActive(false);
    }
    std::exchange(onSlid, nullptr)();
}

void QDZProgressionController::Place(float argShown) {
    shown = argShown;
    CurrentlyDisplayedElement()->SetShown(easing::EaseValue(look.tweenAlpha, shown),
                                          easing::EaseValue(look.tweenPosition, shown));
}

// This is called twice for each change. If only the size of the screen has changed, running movements continue.
void QDZProgressionController::HandleLayoutChanged(const KRTLayout& argCurrentLayout) {
    QDZProgressionElements* before = CurrentlyDisplayedElement();
    KRTMultiLayoutUI::HandleLayoutChanged(argCurrentLayout);
    if (CurrentlyDisplayedElement() != before) {
        if (before) before->CancelAnimation();
        if (slide) slide->EndTween(false, false);
        Place(visible ? 1.0f : 0.0f);
        EndSlide();
    } else if (!visible && !slide) {
        CurrentlyDisplayedElement()->GetNode().SetActive(false);
    }
}

void QDZProgressionController::ReloadView() {
    ForEachLayout([](QDZProgressionElements& argElements) { argElements.ReloadViewData(); });
}

void QDZProgressionController::ShowTitlesUnlocked() {
    ForEachLayout([](QDZProgressionElements& argElements) { argElements.ReloadTitle(); });
}

// --- Titles ---

void QDZProgressionController::SetTitlePopupVisible(bool argIsVisible) {
    if (std::exchange(titlePopupVisible, argIsVisible) == argIsVisible) return;
    if (argIsVisible)
        titlePopupOpened();
    else
        titlePopupScroll = -1.0f;
}

bool QDZProgressionController::CloseTitles() {
    if (!titlePopupVisible) return false;
    CurrentlyDisplayedElement()->HideTitlesView(true);
    return true;
}

void QDZProgressionController::SetGenderSelectionAvailable(bool argIsAvailable) {
    ForEachLayout([=](QDZProgressionElements& argElements) {
        argElements.parts.titles->SetGenderSelectionAvailable(argIsAvailable);
    });
}

// --- Awards ---

void QDZProgressionController::StartProgressionAnimation(const Node& argParticleOrigin, std::uint32_t argAmount,
                                                         Action argOnComplete) {
    if (CurrentlyDisplayedElement()->StartAnimation(argParticleOrigin, argAmount))
        onAnimationComplete = std::move(argOnComplete);
}

void QDZProgressionController::CancelAnimation(bool argUseOnCompleteCallback) {
    ForEachLayout([](QDZProgressionElements& argElements) { argElements.CancelAnimation(); });
    const Action complete = std::exchange(onAnimationComplete, nullptr);
    if (argUseOnCompleteCallback) complete();
}

void QDZProgressionController::DoUpdate(KRTTimeVals argTimeVals) {
    QDZProgressionElements& elements = *CurrentlyDisplayedElement();
    if (elements.IsAnimating()) elements.DoUpdate(argTimeVals.deltaGameTime);
    // The animation also ends when the screen is rotated.
    if (onAnimationComplete && !elements.IsAnimating()) std::exchange(onAnimationComplete, nullptr)();
}

// --- Values ---

std::string QDZProgressionController::GetCurrentTitle() const {
    return Progression() ? Progression()->GetPlayerTitleWithLevel() : LocStringExtentions::Get(LocKey::QDZ_ANONYMOUS);
}
std::uint32_t QDZProgressionController::GetXpSinceLevel() const {
    return Progression() ? Progression()->GetDeltaExpSinceLevel() : 40;
}
std::uint32_t QDZProgressionController::GetXpToNextLevel() const {
    return GetXpForLevel(GetCurrentLevel() + 1);
}
std::uint32_t QDZProgressionController::GetCurrentLevel() const {
    return Progression() ? Progression()->GetDeltaCurrentLevel() : 1;
}
std::uint32_t QDZProgressionController::GetXpForLevel(std::uint32_t argPlayerLevel) const {
    return Progression() ? Progression()->GetExpThresholdForLevel(argPlayerLevel) : 100;
}

}  // namespace QDZ
