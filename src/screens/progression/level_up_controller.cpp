#include "screens/progression/level_up_controller.h"

#include "app/app_manager.h"
#include "audio/feature_audio_manager.h"
#include "localization/loc_key.h"
#include "meta/progression/progression_manager.h"
#include "platform/scene/layout.h"

#include <utility>

namespace QDZ {

// A reward's picture is below its text, but the medal is above all texts. If there is no reward, the level's text also
// uses the space of the reward's text.
void QDZLevelUpElements::LoadData(std::uint32_t argLevel, bool argIsSignificantLevel,
                                  const std::shared_ptr<Texture>& argRewardPicture, std::string_view argRewardText) {
    parts.level->SetText(LocStringExtentions::Format(LocKey::QDZ_YOUVE_REACHED_LEVEL_X, argLevel));
    parts.reward->SetText(argRewardText);
    parts.reward->GetNode().SetActive(!argRewardText.empty());
    parts.level->GetNode().Get<LayoutElement>()->SetFlexible(Axis::Vertical, argRewardText.empty() ? 1.0f : 0.0f);
    parts.customRewardImage->texture = argRewardPicture;
    parts.customRewardImage->GetNode().SetActive(argRewardPicture != nullptr);
    parts.defaultRewardImage->SetActive(argRewardPicture == nullptr);
    if (argRewardPicture) parts.reward->GetNode().SetAsFirstSibling();
    parts.significantLevelObject->SetActive(argIsSignificantLevel);
}

void QDZLevelUpController::SetUpElements(QDZLevelUpElements& argElements) {
    Listen(argElements.parts.done->onClick, &QDZLevelUpController::HandleDone);
}

void QDZLevelUpController::SetData(std::uint32_t argLevelEarned, const std::shared_ptr<Texture>& argRewardPicture,
                                   std::string_view argRewardText, Action argDoneCallback) {
    doneCallback = std::move(argDoneCallback);
    const QDZProgressionManager* progression = QDZProgressionManager::instance.Get();
    isSignificant = progression && progression->GetIsOnSignificantLevel(argLevelEarned);
    if (isSignificant && QDZAudioManager::qdzInstance)
        QDZAudioManager::qdzInstance->QdzAudioHooks().progressionLevelUpPopupCelebration.Preload();
    ForEachLayout([&](QDZLevelUpElements& argElements) {
        argElements.LoadData(argLevelEarned, isSignificant, argRewardPicture, argRewardText);
    });
}

void QDZLevelUpController::OverrideLevelText(std::uint32_t argLevel, const LocString& argText) {
    ForEachLayout([text = LocStringExtentions::Format(argText, argLevel)](QDZLevelUpElements& argElements) {
        argElements.parts.level->SetText(text);
    });
}

void QDZLevelUpController::TitleListShown() {
    ForEachLayout([](QDZLevelUpElements& argElements) { argElements.StopSignificantLevelCelebration(); });
}

void QDZLevelUpController::ViewWillBeShown() {
    if (KRTAppManager* app = KRTAppManager::instance.Get())
        app->FrameRateLimiter().AddFrameRateLimiterBlocker({this, &QDZLevelUpController::IsActiveAndEnabled});
}

void QDZLevelUpController::ViewWasShown() {
    countdownNewTitle = std::make_shared<KRTCountdownTimer>(
        refreshDelay, KRTTimerBase::OnTimerCompleteCallback(this, [this](KRTTimerBase&) { RefreshProgression(); }));
    countdownNewTitle->Start();
}

void QDZLevelUpController::RefreshProgression() {
    onProgressionRefresh();
    QDZAudioManager::Play(&QDZAudioHooks::progressionLevelUpPopup);
    if (isSignificant) QDZAudioManager::Play(&QDZAudioHooks::progressionLevelUpPopupCelebration);
}

void QDZLevelUpController::ViewWillBeDismissed() {
    if (const auto running = std::exchange(countdownNewTitle, nullptr)) running->Stop();
}

void QDZLevelUpController::ViewWasDismissed() {
    if (KRTAppManager* app = KRTAppManager::instance.Get())
        app->FrameRateLimiter().RemoveFrameRateLimiterBlocker({this, &QDZLevelUpController::IsActiveAndEnabled});
    KRTPopup::ViewWasDismissed();
}

bool QDZLevelUpController::HandleBackButtonPressed() {
    HandleDone();
    return true;
}

}  // namespace QDZ
