#include "meta/progression/progression_manager.h"
#include "screens/progression/experience_animation_sequence.h"
#include "screens/progression/level_up_controller.h"
#include "screens/standard_ui_manager.h"

#include <utility>

namespace QDZ {

void QDZStandardUIManager::PrecacheProgressionUI() {
    if (progressionBarController || !QDZProgressionManager::instance) return;
    progressionBarController = InstantiateMultiLayoutUI<QDZProgressionController>(PrefabDefs().progressionBarPath);
}

void QDZStandardUIManager::ShowProgressionUI(bool argWithInteraction, Action argOnShown) {
    if (!progressionBarController) return argOnShown();
    progressionBarController->ShowProgressionUI(argWithInteraction, std::move(argOnShown));
}

void QDZStandardUIManager::HideProgressionUI(Action argOnHidden) {
    if (progressionBarController) progressionBarController->HideProgressionUI(std::move(argOnHidden));
}

bool QDZStandardUIManager::OnAndroidBackButtonPressed() {
    const bool hasClosedTitles = progressionBarController && progressionBarController->CloseTitles();
    return hasClosedTitles || KRTUIManager::OnAndroidBackButtonPressed();
}

void QDZStandardUIManager::ShowProgressionAutomaticTitle() {
    if (progressionBarController) progressionBarController->ShowTitlesUnlocked();
}

std::shared_ptr<KRTISequence> QDZStandardUIManager::CreateExperienceAnimationSequence(
    std::uint32_t argExperienceEarned, QDZExperienceAnimation::ClipType argClipType,
    bool argShouldHideProgressionUIAtEnd, const QDZGameWonExpResult& argResult) {
    if (!progressionBarController) return nullptr;
    return std::make_shared<QDZExperienceAnimationSequence>(
        QDZExperienceAnimationSequence::Parts{.view = experienceAnimationUI,
                                              .bar = progressionBarController,
                                              .xpEarned = argExperienceEarned,
                                              .clipType = argClipType,
                                              .shouldHideProgressionUIAtEnd = argShouldHideProgressionUIAtEnd,
                                              .result = argResult,
                                              .standardFontSize = youWinStandardFontSize});
}

void QDZStandardUIManager::StartProgressionAnimation(const Node& argStart, std::uint32_t argAwardXp,
                                                     Action argOnComplete) {
    if (!progressionBarController) return argOnComplete();
    progressionBarController->StartProgressionAnimation(argStart, argAwardXp, std::move(argOnComplete));
}

void QDZStandardUIManager::CancelProgressionAnimations(bool argUseOnCompleteCallback) {
    if (progressionBarController) progressionBarController->CancelAnimation(argUseOnCompleteCallback);
}

Ref<QDZLevelUpController> QDZStandardUIManager::ShowLevelUpDialog(std::uint32_t argNewLevel,
                                                                  const std::shared_ptr<Texture>& argRewardPicture,
                                                                  std::string_view argRewardText,
                                                                  Action argDoneCallback) {
    levelUpController = InstantiateMultiLayoutUI<QDZLevelUpController>(PrefabDefs().levelUpPath);
    levelUpController->SetData(argNewLevel, argRewardPicture, argRewardText, {this, [this, argDoneCallback] {
                                                                                  // A second click does nothing.
                                                                                  if (DismissView(levelUpController))
                                                                                      argDoneCallback();
                                                                              }});
    levelUpController->onProgressionRefresh = {this, &QDZStandardUIManager::ShowProgressionAutomaticTitle};
    ShowView(levelUpController);
    return levelUpController;
}

}  // namespace QDZ
