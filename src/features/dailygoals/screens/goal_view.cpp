#include "features/dailygoals/screens/goal_view.h"

#include "features/dailygoals/goals_manager.h"
#include "localization/loc_key.h"
#include "localization/localization.h"
#include "tween/transform_tweeners.h"
#include "tween/widget_tweeners.h"

#include <algorithm>
#include <utility>

namespace QDZ {

namespace {

constexpr float kOverlaySeconds = 0.33f;
constexpr Vec3 kOpen{1.0f, 1.0f, 1.0f}, kOnEdge{1.0f, 0.0f, 1.0f};

// Shows a picture at the height given by the layout, with the width that keeps its proportions.
void Show(Image& argImage, const std::shared_ptr<const Sprite>& argPicture) {
    argImage.GetNode().SetActive(argPicture != nullptr);
    if (!argPicture) return;
    argImage.SetSprite(argPicture);
    const float width = argImage.GetRect().Size().y * argPicture->size.x / argPicture->size.y;
    auto& layoutElement = argImage.GetNode().GetOrAdd<LayoutElement>();
    layoutElement.SetMin(Axis::Horizontal, width);
    layoutElement.SetPreferred(Axis::Horizontal, width);
}

}  // namespace

void QDZGoalView::LoadModelImmediate(QDZGoal* argGoal) {
    model = argGoal;
    ReloadViewFromModel();
}

void QDZGoalView::ReloadViewFromModel() {
    if (!model) return SetViewChecked(false);
    const std::shared_ptr<const Sprite> picture = model->HasImage() ? model->GetImage() : nullptr;
    for (const Look* look : {&parts.incomplete, &parts.complete}) {
        look->description->SetText(model->GetGoalDisplayDescription());
        look->reward->SetText(KRTLocalization::CurrentCulture().Number(model->Reward()));
        Show(*look->image, picture);
    }
    parts.parentProgress->SetActive(model->showProgressBar);
    const int reached = model->GetProgressCurValue(), all = model->GetProgressMaxValue();
    parts.textProgress->SetText(LocStringExtentions::Format(LocKey::QDZ_PROGRESS_LABEL_FORMAT, reached, all));
    parts.sliderProgress->SetFillAmount(
        all > 0 ? std::clamp(static_cast<float>(reached) / static_cast<float>(all), 0.0f, 1.0f) : 1.0f);
    SetViewChecked(model->CurrentGoalState() == QDZGoal::GoalState::AwardedAndSeen);
}

// --- Flipping the card ---

void QDZGoalView::AnimateModelToNew(QDZGoal* argGoal, Action argOnFlipped) {
    EndFlip();
    if (argGoal) model = argGoal;
    if (const QDZGoalAudioHooks* sounds = QDZGoalsManager::AudioHooks())
        PlaySound(model && model->isStarGoal ? sounds->starGoalFlip : sounds->goalFlip);
    if (!parts.flipRootTransform) {
        ReloadViewFromModel();
        return argOnFlipped();
    }
    onFlipped = std::move(argOnFlipped);
    parts.flipRootTransform->SetInteractable(false, false);
    const auto turn = [this](Vec3 argFrom, Vec3 argTo, Action argThen) {
        flip = KRTScaleTweener::GetPooledTween(argFrom, argTo, &parts.flipRootTransform->GetNode(), false,
                                               parts.flipAnimationTime / 2.0f, 0.0f, KRTTweenEasing::Linear,
                                               std::move(argThen));
        flip->Start();
    };
    turn(kOpen, kOnEdge, {this, [this, turn] {
                              ReloadViewFromModel();
                              turn(kOnEdge, kOpen, {this, &QDZGoalView::EndFlip});
                          }});
}

void QDZGoalView::EndFlip() {
    const KRTTweenerPtr running = std::exchange(flip, nullptr);
    if (!running) return;
    running->EndTween(false, false);
    parts.flipRootTransform->GetNode().SetLocalScale(kOpen);
    parts.flipRootTransform->SetInteractable(true);
    std::exchange(onFlipped, nullptr)();
}

// --- Completion ---

void QDZGoalView::AnimateGoalCompletion(Action argOnDone) {
    const Action chime{this, [this] {
                           const QDZGoalAudioHooks* sounds = QDZGoalsManager::AudioHooks();
                           const auto place = static_cast<std::size_t>(parts.goalIndex);
                           if (sounds && place < sounds->goalAwarded.Count()) PlaySound(sounds->goalAwarded[place]);
                       }};
    parts.tick->AnimateCompletion(chime, std::move(argOnDone));
}

void QDZGoalView::PlaySound(const KRTAudioHook& argSound) const {
    if (GetNode().IsActive() && !isMuted) argSound.Play();
}

// --- Other functions ---

void QDZGoalView::SetViewEnabled(bool argIsEnabled, bool argAnimate) {
    if (std::exchange(isEnabled, argIsEnabled) == argIsEnabled) return;
    if (overlayFade) overlayFade->EndTween(false, false);
    const float to = argIsEnabled ? 0.0f : 1.0f;
    CanvasGroup& overlay = *parts.disableOverlay;
    overlay.GetNode().SetActive(true);
    overlayFade = KRTCanvasGroupAlphaTweener::GetPooledTween(
        1.0f - to, to, &overlay, argAnimate ? kOverlaySeconds : 0.0f, 0.0f, KRTTweenEasing::Linear,
        Action(&overlay, [&overlay, argIsEnabled] { overlay.GetNode().SetActive(!argIsEnabled); }));
    argAnimate ? overlayFade->Start() : overlayFade->EndTween(true, true);
}

void QDZGoalView::SetButtonsInteractable(bool argIsInteractable) {
    SetSkipButtonInteractable(argIsInteractable);
    SetPlayButtonInteractable(argIsInteractable);
}

void QDZGoalView::SetTMPSpriteAssetForDescText(const std::shared_ptr<const SpriteSet>& argSprites) {
    parts.incomplete.description->SetSprites(argSprites);
    parts.complete.description->SetSprites(argSprites);
}

void QDZGoalView::CleanUpImageData() {
    if (model) model->CleanUpImageData();
}

}  // namespace QDZ
