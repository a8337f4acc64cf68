#include "app/app_session_info.h"
#include "app/timer_manager.h"
#include "features/dailygoals/goals_manager.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "screens/standard_ui_manager.h"
#include "screens/toasts/toast_system.h"

#include <algorithm>

namespace QDZ {

namespace {

constexpr float kSecondsShown = 4.0f;
constexpr float kSecondsBefore = 0.1f, kSecondsBeforeTheFirst = 1.5f;

QDZToastSystem* Toasts() {
    const QDZStandardUIManager* ui = QDZStandardUIManager::QdzInstance();
    return ui ? ui->ToastSystem() : nullptr;
}

}  // namespace

QDZGoalsProgressToastConfig::QDZGoalsProgressToastConfig(int argGoalNumber, QDZGoal* argGoal)
    : goalNumber(argGoalNumber), goal(argGoal), hadValidGoal(argGoal), isStarGoal(argGoal && argGoal->isStarGoal) {}

bool QDZGoalsProgressToastConfig::IsStillValid() const {
    if (!hadValidGoal) return true;
    return goal && QDZGoalsManager::instance &&
           QDZGoalsManager::instance->GetActiveGoalAtIndex(goalNumber - 1) == goal &&
           goal->CurrentGoalState() == QDZGoal::GoalState::Achieved;
}

void QDZGoalsManager::EnableNewGoalsToast() {
    Listen(onNewGoalsReady, &QDZGoalsManager::AttemptShowNewGoalsToast);
}

void QDZGoalsManager::PreventNewGoalsToast() {
    onNewGoalsReady -= {this, &QDZGoalsManager::AttemptShowNewGoalsToast};
}

void QDZGoalsManager::AttemptShowNewGoalsToast() {
    if (!goalAnimationsEnabled || !Toasts() || !KRTTimerManager::instance) return;
    isNewGoalsToastQueued = true;
    if (newGoalsToastDelay) newGoalsToastDelay->Stop();
    newGoalsToastDelay = std::make_shared<KRTCountdownTimer>(
        KRTAppSessionInfo::instance.IsFreshInstall() ? kSecondsBeforeTheFirst : kSecondsBefore,
        KRTTimerBase::OnTimerCompleteCallback(this, [this](KRTTimerBase&) { ShowNewGoalsToast(); }));
    newGoalsToastDelay->Start();
}

void QDZGoalsManager::ShowNewGoalsToast() {
    const auto toast = std::make_shared<QDZNewGoalsToastConfig>();
    toast->text = LocStringExtentions::Get(LocKey::QDZ_NEW_GOALS_TOAST);
    toast->showDuration = kSecondsShown;
    toast->canBeDismissedEarly = false;
    toast->targetGoalsIcon = uiCheckmarkCallback();
    toast->tappedCB = {this, [this] { onToastTapped.Trigger(); }};
    toast->showingCB = {this, [this] {
                            isNewGoalsToastQueued = false;
                            if (audioHooks) audioHooks->newGoalsNotify.Play();
                        }};
    toast->dismissedCB = {this, &QDZGoalsManager::OnNewGoalsToastDismissed};
    isNewGoalsToastQueued = Toasts()->EnqueueToast(toast);
}

void QDZGoalsManager::ShowGoalsProgressToast(QDZGoal& argGoal) {
    if (!ShouldShowGoalsProgressToast(argGoal) || !Toasts()) return;
    const auto place = std::ranges::find(currentGoals, &argGoal, [](const auto& goal) { return goal.get(); });
    const int slot = static_cast<int>(place - currentGoals.begin());
    const auto toast = std::make_shared<QDZGoalsProgressToastConfig>(slot + 1, &argGoal);
    toast->text = GetGoalProgressToastTextForIndex(slot);
    toast->showDuration = kSecondsShown;
    toast->shouldUnderlineTextIfTappable = false;
    toast->canBeDismissedEarly = false;
    toast->tappedCB = {this, [this] { onToastTapped.Trigger(); }};
    toast->showingCB = {this, [this] {
                            if (audioHooks) audioHooks->progressToast.Play();
                        }};
    Toasts()->EnqueueToast(toast);
}

std::string QDZGoalsManager::GetGoalProgressToastTextForIndex(int) const {
    return goalsProgressToastText.empty() ? LocStringExtentions::Get(LocKey::QDZ_GOALS_PROGRESS_TOAST)
                                          : goalsProgressToastText;
}

void QDZGoalsManager::DismissNewGoalsToasts() {
    isNewGoalsToastQueued = false;
    if (newGoalsToastDelay) newGoalsToastDelay->Stop();
    if (Toasts()) Toasts()->DismissToastsOfType<QDZNewGoalsToastConfig>();
}

void QDZGoalsManager::DismissToasts() {
    DismissNewGoalsToasts();
    if (Toasts()) Toasts()->DismissToastsOfType<QDZGoalsProgressToastConfig>();
}

}  // namespace QDZ
