#include "screens/progression/progression_elements.h"

#include "audio/feature_audio_manager.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "meta/progression/progression_manager.h"
#include "platform/draw/material.h"
#include "tween/widget_tweeners.h"

#include "ui/ui_manager.h"

#include <utility>

namespace QDZ {

QDZProgressionElements::QDZProgressionElements(const Parts& argParts)
    : KRTMultiLayoutElementBase(argParts.screen), parts(argParts), barMaterial(std::make_shared<Material>()) {
    parts.fill->ApplyMaterialToBar(barMaterial);
}

void QDZProgressionElements::Wake() {
    Listen(parts.titleButton->onClick, &QDZProgressionElements::ToggleShowHideTitlesList);
    Listen(parts.titlesBackground->onClick, [this] { HideTitlesView(true); });
    parts.titles->titleSelected = {this, &QDZProgressionElements::HandleTitleSelected};
    parts.titles->genderSelected = {this, &QDZProgressionElements::HandleGenderSelected};
    parts.titles->scrollPercentChanged = {this, [this](float percent) { dataSource->SetTitlesScrollPercent(percent); }};
}

void QDZProgressionElements::Enable() {
    if (dataSource) ReloadViewData();
}

// --- Current values ---

void QDZProgressionElements::ReloadViewData() {
    ReloadTitle();
    ShowLevel(dataSource->GetCurrentLevel());
    ShowExperience(dataSource->GetXpSinceLevel(), dataSource->GetXpToNextLevel());
    SetInteractable(dataSource->CanTitleBeChanged());
    dataSource->IsTitlePopupVisible() ? ShowTitlesView(false) : HideTitlesView(false);
}

void QDZProgressionElements::ReloadTitle() {
    parts.currentTitle->SetText(dataSource->GetCurrentTitle());
}

void QDZProgressionElements::ShowLevel(std::uint32_t argLevel) {
    parts.level->SetText(LocStringExtentions::Format(LocKey::QDZ_PROGRESSION_BAR_LEVEL, argLevel));
    // If there is not enough space, only the title becomes narrower.
    parts.level->GetNode().GetOrAdd<LayoutElement>().SetMin(Axis::Horizontal, parts.level->PreferredWidth());
}

void QDZProgressionElements::ShowExperience(std::uint32_t argXp, std::uint32_t argXpToNextLevel) {
    parts.xp->SetText(LocStringExtentions::Format(LocKey::QDZ_PROGRESSION_BAR_XP, argXp, argXpToNextLevel));
    const bool isFull = argXp >= argXpToNextLevel;
    parts.fill->SetFillAmount(isFull ? 1.0f : static_cast<float>(argXp) / static_cast<float>(argXpToNextLevel));
}

void QDZProgressionElements::SetInteractable(bool argIsInteractable) {
    const QDZProgressionManager* progression = QDZProgressionManager::instance.Get();
    parts.titleArrow->SetActive(argIsInteractable);
    parts.newTitlesBadge->SetActive(argIsInteractable && progression && progression->GetNumNewTitles() > 0);
    parts.titleButton->SetInteractable(argIsInteractable);
}

void QDZProgressionElements::SetShown(float argAlpha, float argPosition) {
    parts.group->SetAlpha(argAlpha);
    parts.presentationTarget->SetAnchoredPosition({0.0f, parts.showHideOffset * (1.0f - argPosition)});
}

float QDZProgressionElements::GetLowerEdge() const {
    return KRTUIManager::safeAreaTopOffset - parts.barContainer->OffsetMin().y;
}

// --- Titles ---

void QDZProgressionElements::ToggleShowHideTitlesList() {
    dataSource->IsTitlePopupVisible() ? HideTitlesView(true) : ShowTitlesView(true);
}

void QDZProgressionElements::ShowTitlesView(bool argAnimated) {
    if (!QDZProgressionManager::IsInitialized()) return;
    parts.titlesGroup->GetNode().SetActive(true);
    parts.titlesGroup->SetInteractable(true);
    parts.titles->Load(dataSource->GetCurrentLevel(), dataSource->GetTitlesScrollPercent());
    dataSource->SetTitlePopupVisible(true);
    if (!argAnimated) return parts.titlesGroup->SetAlpha(1.0f);
    QDZAudioManager::Play(&QDZAudioHooks::progressionTitlePickerShow);
    parts.titlesGroup->SetAlpha(0.0f);
    FadeTitles(1.0f, nullptr);
}

void QDZProgressionElements::HideTitlesView(bool argAnimated) {
    if (!parts.titlesGroup->GetNode().IsActiveSelf()) return;
    // All titles count as seen once the player has had the list open. The list of a hidden layout does not count: it
    // stays open when the player closes the visible one.
    if (dataSource->IsTitlePopupVisible()) {
        QDZProgressionManager::instance->MarkAllTitlesAsSeen();
        parts.newTitlesBadge->SetActive(false);
    }
    parts.titlesGroup->SetInteractable(false, false);
    dataSource->SetTitlePopupVisible(false);
    const Action hide{this, [this] {
                          parts.titles->Stop();
                          parts.titlesGroup->GetNode().SetActive(false);
                      }};
    if (!argAnimated) return hide();
    QDZAudioManager::Play(&QDZAudioHooks::progressionTitlePickerHide);
    FadeTitles(0.0f, hide);
}

void QDZProgressionElements::FadeTitles(float argTo, Action argOnFaded) {
    if (titlesFade) titlesFade->EndTween(false, false);
    titlesFade = KRTCanvasGroupAlphaTweener::GetPooledTween(parts.titlesGroup->Alpha(), argTo, parts.titlesGroup.Get(),
                                                            parts.titlesFadeSeconds, 0.0f, KRTTweenEasing::CubeOut,
                                                            Action(this, [this, argOnFaded] {
                                                                titlesFade = nullptr;
                                                                argOnFaded();
                                                            }));
    titlesFade->Start();
}

// Selecting another title keeps the list open; selecting the current one again closes it.
void QDZProgressionElements::HandleTitleSelected(const QDZTitleData& argTitle) {
    QDZProgressionManager& progression = *QDZProgressionManager::instance;
    if (progression.TitleId() == argTitle.titleId) return HideTitlesView(true);
    progression.SetSelectedTitleID(argTitle.titleId);
    ReloadTitle();
    QDZAudioManager::Play(&QDZAudioHooks::progressionTitlePickerPick);
}

void QDZProgressionElements::HandleGenderSelected(KRTGender argGender) {
    QDZProgressionManager& progression = *QDZProgressionManager::instance;
    if (progression.TitleGender() == argGender) return;
    progression.SetTitleGender(argGender);
    QDZAudioManager::Play(argGender == KRTGender::Male ? &QDZAudioHooks::progressionGenderMalePicked
                                                       : &QDZAudioHooks::progressionGenderFemalePicked);
    ReloadTitle();
}

// --- An award ---

bool QDZProgressionElements::StartAnimation(const Node& argParticleOrigin, std::uint32_t argAmount) {
    if (IsAnimating()) return false;
    currentAnimationState = AnimState::Start;
    isAwardOver = false;
    award.Begin(dataSource->GetCurrentLevel(), dataSource->GetXpSinceLevel(), argAmount,
                parts.particles->parts.animationSpawnDuration,
                {this, [this](std::uint32_t level) { return dataSource->GetXpForLevel(level); }});
    parts.particles->Begin(argParticleOrigin, argAmount, {this, [this] {
                                                              currentAnimationState = AnimState::Award;
                                                              parts.coin->Play();
                                                          }});
    return true;
}

void QDZProgressionElements::CancelAnimation() {
    if (IsAnimating()) CompleteAnimation(true);
}

void QDZProgressionElements::DoUpdate(float argSeconds) {
    parts.particles->DoUpdate(argSeconds);
    if (currentAnimationState == AnimState::Award) {
        FadeStripes(argSeconds);
        UpdateAward(argSeconds);
    } else if (currentAnimationState == AnimState::Ending) {
        FadeStripes(-argSeconds);
        if (stripeAlphaTime <= 0.0f) CompleteAnimation(false);
    }
}

void QDZProgressionElements::UpdateAward(float argSeconds) {
    if (!isAwardOver) {
        const auto step = award.Advance(argSeconds);
        if (step == QDZExperienceAward::Step::LevelUp) LevelUp();
        if (step == QDZExperienceAward::Step::Done) EndAward();
        ShowExperience(award.XpSinceLevel(), award.XpToNextLevel());
    }
    if (isAwardOver && !parts.levelUp->IsPlaying()) currentAnimationState = AnimState::Ending;
}

void QDZProgressionElements::LevelUp() {
    parts.levelUp->GetNode().SetActive(true);
    parts.levelUp->Play();
    QDZAudioManager::Play(&QDZAudioHooks::progressionBarLevelUp);
    ShowLevel(award.Level());
}

void QDZProgressionElements::EndAward() {
    isAwardOver = true;
    StopCoin();
    const QDZAudioManager* audio = QDZAudioManager::qdzInstance.Get();
    // If the sound loops, the final sound is played at the end of the loop.
    if (audio && !audio->QdzAudioHooks().shouldProgressionBarXpAddedLoop)
        QDZAudioManager::Play(&QDZAudioHooks::progressionBarXpAddDone);
}

void QDZProgressionElements::StopCoin() {
    parts.coin->Stop();
    parts.coin->GetNode().SetLocalScale({1.0f, 1.0f, 1.0f});
}

void QDZProgressionElements::FadeStripes(float argSeconds) {
    stripeAlphaTime = std::clamp(stripeAlphaTime + argSeconds, 0.0f, parts.stripeFadeSeconds);
    barMaterial->SetFloat("_StripeAlpha", parts.stripeFade.Evaluate(stripeAlphaTime / parts.stripeFadeSeconds));
}

void QDZProgressionElements::CompleteAnimation(bool argWasCancelled) {
    currentAnimationState = AnimState::Done;
    StopCoin();
    parts.levelUp->Stop();
    parts.levelUp->GetNode().SetActive(false);
    parts.particles->ShutDown(argWasCancelled);
    FadeStripes(-parts.stripeFadeSeconds);
}

}  // namespace QDZ
