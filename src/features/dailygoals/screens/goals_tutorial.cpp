#include "features/dailygoals/screens/goals_tutorial.h"

#include "features/dailygoals/goals_manager.h"

#include <utility>

namespace QDZ {

void QDZGoalsTutorialExample::StartAnimation() {
    StopAnimation();
    parts.place->FadeTo(true, QDZGoalTick::FADE_DURATION);
    parts.place->Pulse(QDZGoalTick::FADE_DURATION);
    parts.goalView->AnimateGoalCompletion(
        {this, [this] { Wait(RESET_DELAY_TIME, &QDZGoalsTutorialExample::AnimateReset); }});
}

void QDZGoalsTutorialExample::AnimateReset() {
    if (!GetNode().IsActive()) return;
    parts.goalView->AnimateModelToNew(nullptr);
    parts.place->FadeTo(false, QDZGoalTick::FADE_DURATION,
                        {this, [this] { Wait(RESTART_DELAY_TIME, &QDZGoalsTutorialExample::StartAnimation); }});
}

void QDZGoalsTutorialExample::Wait(float argSeconds, void (QDZGoalsTutorialExample::*argThen)()) {
    delay = std::make_shared<KRTCountdownTimer>(
        argSeconds,
        KRTTimerBase::OnTimerCompleteCallback(this, [this, argThen](KRTTimerBase&) { (this->*argThen)(); }));
    delay->Start();
}

void QDZGoalsTutorialExample::StopAnimation() {
    if (const auto running = std::exchange(delay, nullptr)) running->Stop();
    parts.place->CancelCompletion(false);
    parts.place->SetChecked(false);
    parts.goalView->CancelAnimateGoalCompletion(false);
    parts.goalView->SetViewChecked(false);
}

// --- The popup ---

void QDZGoalsTutorialController::StartTutorialAnimation() {
    auto* example = CurrentlyDisplayedElement()->GetNode().GetInChildren<QDZGoalsTutorialExample>(true);
    if (isVisible && example) example->StartAnimation();
}

void QDZGoalsTutorialController::StopTutorialAnimation() {
    ForEachLayout([](QDZPaginatedPopupElements& argElements) {
        if (auto* example = argElements.GetNode().GetInChildren<QDZGoalsTutorialExample>(true))
            example->StopAnimation();
    });
}

void QDZGoalsTutorialController::ViewWasShown() {
    QDZFTUEHelpController::ViewWasShown();
    isVisible = true;
    if (QDZGoalsManager::instance) QDZGoalsManager::instance->OnGoalsTutorialWasShown();
    StartTutorialAnimation();
}

void QDZGoalsTutorialController::ViewWasDismissed() {
    isVisible = false;
    StopTutorialAnimation();
    QDZFTUEHelpController::ViewWasDismissed();
}

void QDZGoalsTutorialController::HandleLayoutChanged(const KRTLayout& argCurrentLayout) {
    StopTutorialAnimation();
    QDZFTUEHelpController::HandleLayoutChanged(argCurrentLayout);
    StartTutorialAnimation();
}

}  // namespace QDZ
