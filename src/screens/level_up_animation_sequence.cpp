#include "screens/level_up_animation_sequence.h"

#include "meta/progression/progression_manager.h"
#include "screens/progression/level_up_controller.h"
#include "screens/progression/progression_controller.h"
#include "screens/standard_ui_manager.h"

#include <utility>

namespace QDZ {

void QDZLevelUpAnimationSequence::StartSequence(Action argOnComplete) {
    onComplete = std::move(argOnComplete);
    const QDZProgressionManager& progression = *QDZProgressionManager::instance;
    QDZStandardUIManager& ui = *QDZStandardUIManager::QdzInstance();
    const Ref<QDZLevelUpController> popup =
        ui.ShowLevelUpDialog(newLevel, progression.GetRewardImageForPlayerLevel(newLevel),
                             progression.GetRewardTextForPlayerLevel(newLevel).value_or(""),
                             {this, &QDZLevelUpAnimationSequence::HandleDone});
    ui.ShowProgressionUI(true);  // needed if the animation of the award was skipped
    if (ui.ProgressionBar())
        ui.ProgressionBar()->titlePopupOpened = {popup.Get(), &QDZLevelUpController::TitleListShown};
}

void QDZLevelUpAnimationSequence::HandleDone() {
    QDZStandardUIManager& ui = *QDZStandardUIManager::QdzInstance();
    ui.HideProgressionUI();
    const QDZProgressionManager& progression = *QDZProgressionManager::instance;
    const bool mustAsk = progression.TitleGender() == KRTGender::Unknown &&
                         progression.TitlesForLevelAreGenderNeutral(newLevel) == false;
    mustAsk ? ui.ShowGenderPickerDialog({this, &QDZLevelUpAnimationSequence::End}) : End();
}

void QDZLevelUpAnimationSequence::End() {
    std::exchange(onComplete, nullptr)();
}

}  // namespace QDZ
