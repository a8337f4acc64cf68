#include "features/events/objective_header.h"

#include "audio/feature_audio_manager.h"
#include "screens/header_controller.h"
#include "screens/standard_ui_manager.h"
#include "screens/toolbar_controller.h"
#include "tween/transform_tweeners.h"
#include "tween/tween_manager.h"
#include "tween/value_tweeners.h"
#include "tween/widget_tweeners.h"

#include <algorithm>
#include <stdexcept>

namespace QDZ {

namespace {

using Elements = QDZObjectiveHeaderElements;
using Controller = QDZObjectiveHeaderController;

constexpr Vec3 kFullSize{1.0f, 1.0f, 1.0f};
constexpr float kDimmedAfterRise = 0.5f;  // seconds

float EndOf(const KRTTweenerPtr& argTweener) {
    return argTweener->delay + argTweener->duration;
}

}  // namespace

// --- The display ---

void QDZObjectiveHeaderDisplay::ConfigureObjectiveDisplay(const QDZObjectiveGoal& argGoal) {
    parts.objectiveDescription->SetText(parts.objectiveHeaderDisplaySO->GetGoalDisplayDescription(argGoal));
    if (parts.objectiveImage) parts.objectiveImage->ShowOrHide(argGoal.HasImage() ? argGoal.GetImage() : nullptr);
}

void QDZObjectiveHeaderDisplay::UpdateObjectiveProgressDisplay(const QDZObjectiveGoal& argGoal) {
    if (!parts.objectiveProgressLabel) return;
    parts.objectiveProgressLabel->SetText(parts.objectiveHeaderDisplaySO->GetProgressText(argGoal));
}

// --- One layout ---

Elements::QDZObjectiveHeaderElements(const Parts& argParts)
    : KRTMultiLayoutElementBase(argParts.screen),
      parts(argParts),
      restPosition(argParts.objectiveContainer->AnchoredPosition()),
      completeRestPosition(argParts.objectiveCompleteContainer->AnchoredPosition()) {
    parts.objectiveCompleteContainer->SetActive(false);
    for (const auto& display : parts.objectiveHeaders) display->GetNode().SetActive(false);
}

void Elements::ConfigureObjectiveDisplay(const QDZObjectiveGoal& argGoal, bool argIsAchieved) {
    const QDZObjectiveHeaderDisplayBaseSO* wanted = argGoal.objectiveHeaderDisplaySO;
    if (!wanted) {
        KRTLogger::LogError("Objective goal: " + argGoal.name + " requires an ObjectiveHeaderDisplayBaseSo");
        throw std::runtime_error("Add a type of ObjectiveHeaderDisplayBaseSo to display this Objective goal: " +
                                 argGoal.name);
    }
    if (!activeObjectiveHeader || activeObjectiveHeader->GetHeaderDisplaySO() != wanted) {
        if (activeObjectiveHeader) activeObjectiveHeader->GetNode().SetActive(false);
        const auto found = std::ranges::find_if(
            parts.objectiveHeaders, [&](const auto& display) { return display->GetHeaderDisplaySO() == wanted; });
        activeObjectiveHeader = found == parts.objectiveHeaders.end() ? nullptr : found->Get();
        if (!activeObjectiveHeader) {
            return KRTLogger::LogErrorFormat("Objective header: {0} not found for {1}", wanted->name, argGoal.name);
        }
        activeObjectiveHeader->GetNode().SetActive(true);
    }
    activeObjectiveHeader->ConfigureObjectiveDisplay(argGoal);
    activeObjectiveHeader->SetObjectiveDisplayAchievedState(argIsAchieved);
}

void Elements::UpdateObjectiveProgressDisplay(const QDZObjectiveGoal& argGoal) {
    if (activeObjectiveHeader) activeObjectiveHeader->UpdateObjectiveProgressDisplay(argGoal);
}

void Elements::SetObjectiveDisplayAchievedState(bool argIsAchieved) {
    if (activeObjectiveHeader) activeObjectiveHeader->SetObjectiveDisplayAchievedState(argIsAchieved);
}

void Elements::SetObjectiveDecorationImages(const QDZObjectiveHeaderTheme* argTheme) {
    parts.objectiveLeftDecoration->ShowOrHide(argTheme ? argTheme->HeaderDecorationLeft() : nullptr);
    parts.objectiveRightDecoration->ShowOrHide(argTheme ? argTheme->HeaderDecorationRight() : nullptr);
    if (!argTheme) return;
    parts.objectiveLeftDecoration->SetColor(argTheme->color);
    parts.objectiveRightDecoration->SetColor(argTheme->color);
}

void Elements::SetRestPosition(float argBelowEdge) {
    const float scale = parts.objectiveContainer->Parent()->LocalScale().y;
    restPosition = {0.0f, -argBelowEdge / scale};
    if (!IsTweenSequencePlaying()) ResetObjectiveContainerState();
}

float Elements::GetHeight() const {
    return parts.objectiveContainer->Size().y * parts.objectiveContainer->Parent()->LocalScale().y;
}

void Elements::ResetObjectiveContainerState() {
    parts.objectiveContainer->SetAnchoredPosition(restPosition);
    parts.objectiveContainer->SetLocalScale(kFullSize);
    parts.objectiveHeaderBar->SetLocalScale(kFullSize);
    parts.objectiveCompleteContainer->SetAnchoredPosition(completeRestPosition);
    parts.objectiveCompleteContainer->SetActive(false);
    if (!parts.objectiveGleamContainer) return;
    parts.objectiveGleamContainer->SetAnchoredPosition({});
    parts.objectiveGleamContainer->SetActive(false);
}

// --- Animations ---

float Elements::Width() const {
    return parts.objectiveContainer->Parent()->AsRect()->Size().x;
}

Vec2 Elements::ScreenCentre() const {
    const RectNode& screen = *parts.objectiveContainer->Parent()->AsRect();
    float fromTop = 0.5f;
    if (KRTUIManager* ui = KRTUIManager::instance.Get()) {
        const Rect safe = ui->GetSafeAreaInUISpace();
        fromTop = 1.0f - (safe.y + safe.height / 2.0f) / ui->GetCanvasSize().y;
    }
    return {0.0f, parts.objectiveContainer->Size().y / 2.0f - screen.Size().y * fromTop};
}

Vec2 Elements::BesideScreen() const {
    return ScreenCentre() - Vec2{Width() + parts.beyondEdges, 0.0f};
}

KRTTweenerPtr Elements::Move(RectNode& argNode, Vec2 argFrom, Vec2 argTo, const Animations::Movement& argHow,
                             float argDelay, Action argOnBegan) const {
    const auto tweener =
        KRTAnchoredPositionTweener::GetPooledTween(argFrom, argTo, &argNode, argHow.duration, argDelay, argHow.easing);
    tweener->onTweenBegan.Add(std::move(argOnBegan));
    return tweener;
}

KRTTweenerPtr Elements::Gleam(float argOffset) const {
    const Animations::Movement& how = parts.animations.gleam;
    if (!parts.objectiveGleamContainer) return KRTGenericTweener::CreateTimer(argOffset + how.delay + how.duration, {});
    const Ref<RectNode> gleam = parts.objectiveGleamContainer;
    return Move(*gleam, {-Width(), 0.0f}, {Width(), 0.0f}, how, how.delay + argOffset,
                {gleam.Get(), [gleam] { gleam->SetActive(true); }});
}

KRTTweenerPtr Elements::Pulse(float argDelay) const {
    const Animations& how = parts.animations;
    return KRTScaleTweener::GetPooledTween(kFullSize, Vec3{how.pulseScale.x, how.pulseScale.y, 1.0f},
                                           parts.objectiveHeaderBar.Get(), false, how.pulse.duration,
                                           how.pulse.delay + argDelay, how.pulse.easing, nullptr, how.pulseStyle);
}

void Elements::StartSequence(const std::vector<KRTTweenerPtr>& argTweeners, KRTBackgroundDimmer* argDimmer,
                             Action argOnComplete) {
    const Ref<KRTBackgroundDimmer> dimmer = argDimmer;
    tweenSequence = std::make_shared<KRTTweenSequenceController>();
    tweenSequence->AddTweeners(argTweeners);
    // Called however the sequence ends, so that the table never stays dimmed.
    tweenSequence->onSequenceCompleted = {this, [dimmer, done = std::move(argOnComplete)](bool, bool) {
                                              if (dimmer) dimmer->Clear();
                                              done();
                                          }};
    if (dimmer) {
        dimmer->onClicked = {this, [this](KRTBackgroundDimmer& argClicked) {
                                 argClicked.onClicked = nullptr;
                                 if (tweenSequence)
                                     tweenSequence->SetSpeedMultiplier(parts.animations.fastForwardTimeScale);
                             }};
    }
    tweenSequence->StartSequence();
}

void Elements::CleanUpObjectiveAnimationSequence(bool argIsUndoCancel, bool argCallTweenersOnComplete) {
    if (const auto sequence = std::exchange(tweenSequence, nullptr))
        sequence->CancelSequence(argIsUndoCancel, argCallTweenersOnComplete);
}

void Elements::EndTweeners() {
    if (IsTweenSequencePlaying()) std::shared_ptr(tweenSequence)->EndTweeners(true, true);
}

void Elements::PrepareForObjectiveIntroAnimation() {
    CleanUpObjectiveAnimationSequence();
    ResetObjectiveContainerState();
    parts.objectiveContainer->SetAnchoredPosition(BesideScreen());
}

void Elements::PlayObjectiveIntroAnimation(KRTBackgroundDimmer* argDimmer) {
    PrepareForObjectiveIntroAnimation();
    if (argDimmer) argDimmer->Dim();
    const Animations& how = parts.animations;
    RectNode& container = *parts.objectiveContainer;
    const auto sound = [](QDZAudioHook QDZAudioHooks::*argSound) {
        return Action([argSound] { QDZAudioManager::Play(argSound); });
    };
    const auto in = Move(container, BesideScreen(), ScreenCentre(), how.transitionIn, how.transitionIn.delay,
                         sound(&QDZAudioHooks::weeklyEventObjectiveHeaderIntroIn));
    const auto rise = Move(container, ScreenCentre(), restPosition, how.rise, how.rise.delay,
                           sound(&QDZAudioHooks::weeklyEventObjectiveHeaderIntroUp));
    const auto lastGleam = Gleam(EndOf(rise));
    const Ref<KRTBackgroundDimmer> dimmer = argDimmer;
    const auto brighten = KRTGenericTweener::CreateTimer(EndOf(rise) + kDimmedAfterRise, {this, [dimmer] {
                                                                                              if (dimmer)
                                                                                                  dimmer->Clear();
                                                                                          }});
    StartSequence({in, Gleam(EndOf(in)), rise, brighten, lastGleam, Pulse(EndOf(lastGleam))}, argDimmer, nullptr);
}

void Elements::PlayObjectiveCompleteAnimation(KRTBackgroundDimmer* argDimmer, Action argOnComplete) {
    CleanUpObjectiveAnimationSequence();
    ResetObjectiveContainerState();
    const Animations& how = parts.animations;
    const Ref<RectNode> words = parts.objectiveCompleteContainer;
    const Vec2 outside{-Width(), completeRestPosition.y};
    words->SetAnchoredPosition(outside);

    const Ref<KRTBackgroundDimmer> dimmer = argDimmer;
    const auto pulse = Pulse(0.0f);
    const auto descend = Move(*parts.objectiveContainer, restPosition, ScreenCentre(), how.complete,
                              EndOf(pulse) + how.complete.delay, {this, [dimmer] {
                                                                      if (dimmer) dimmer->Dim();
                                                                  }});
    const auto message = Move(*words, outside, completeRestPosition, how.completedMessage,
                              EndOf(descend) + how.completedMessage.delay, {this, [words] { words->SetActive(true); }});
    const auto gleam = Gleam(EndOf(message));
    const auto lastPulse = Pulse(EndOf(gleam));
    const auto confetti =
        KRTGenericTweener::CreateTimer(EndOf(gleam), {this, [this] {
                                                          if (parts.achievedObjectiveParticles)
                                                              parts.achievedObjectiveParticles->Play();
                                                      }});
    const auto hold = KRTGenericTweener::CreateTimer(EndOf(lastPulse) + how.extraDelayAtEnd, nullptr);
    StartSequence({pulse, descend, message, gleam, lastPulse, confetti, hold}, argDimmer, std::move(argOnComplete));
}

// --- All layouts ---

void Controller::HandleLayoutChanged(const KRTLayout& argCurrentLayout) {
    ForEachLayout([](Elements& argElements) { argElements.EndTweeners(); });
    KRTMultiLayoutUI::HandleLayoutChanged(argCurrentLayout);
    PlaceBelowHeader();
}

void Controller::PlaceBelowHeader() {
    const QDZStandardUIManager* ui = QDZStandardUIManager::QdzInstance();
    Elements* shown = CurrentlyDisplayedElement();
    if (!ui || !ui->Header() || !shown) return;
    ui->Header()->SetRoomBelow(isShown ? shown->GetHeight() : 0.0f);
    shown->SetRestPosition(ui->Header()->GetTopPanelSize() - ui->Header()->RoomBelow());
}

void Controller::Configure(const QDZObjectiveGoal& argGoal, const QDZObjectiveHeaderTheme* argTheme) {
    ForEachLayout([&](Elements& argElements) {
        argElements.ConfigureObjectiveDisplay(argGoal, argGoal.CurrentGoalState() == QDZGoal::GoalState::Achieved);
        argElements.UpdateObjectiveProgressDisplay(argGoal);
        argElements.SetObjectiveDecorationImages(argTheme);
    });
}

void Controller::UpdateProgress(const QDZObjectiveGoal& argGoal) {
    ForEachLayout([&](Elements& argElements) { argElements.UpdateObjectiveProgressDisplay(argGoal); });
}

void Controller::SetObjectiveContainerVisibility(bool argIsVisible) {
    isShown = argIsVisible;
    ForEachLayout([&](Elements& argElements) { argElements.parts.objectiveContainer->SetActive(argIsVisible); });
    PlaceBelowHeader();
}

void Controller::HandleHUDVisible(bool argIsVisible) {
    auto& group = GetNode().GetOrAdd<CanvasGroup>();
    KRTTweenManager::instance->RemoveTweenersForTarget(&group, false, false);
    KRTCanvasGroupAlphaTweener::GetPooledTween(group.Alpha(), argIsVisible ? 1.0f : 0.0f, &group,
                                               QDZToolbarController::TOGGLE_ANIMATION_DURATION)
        ->Start();
}

bool Controller::IsAnimating() const {
    return CurrentlyDisplayedElement() && CurrentlyDisplayedElement()->IsTweenSequencePlaying();
}

void Controller::PrepareForObjectiveIntroAnimation() {
    if (Elements* shown = CurrentlyDisplayedElement()) shown->PrepareForObjectiveIntroAnimation();
}

void Controller::PlayObjectiveIntroAnimation() {
    PrepareForObjectiveIntroAnimation();  // ends the last deal's celebration, which hides the strip
    SetObjectiveContainerVisibility(true);
    if (Elements* shown = CurrentlyDisplayedElement()) shown->PlayObjectiveIntroAnimation(dimmer.Get());
}

void Controller::PlayObjectiveCompleteAnimation(Action argOnComplete) {
    ForEachLayout([](Elements& argElements) { argElements.SetObjectiveDisplayAchievedState(true); });
    Elements* shown = CurrentlyDisplayedElement();
    if (!shown) return argOnComplete();
    shown->PlayObjectiveCompleteAnimation(dimmer.Get(), {this, [this, argOnComplete] {
                                                             SetObjectiveContainerVisibility(false);
                                                             argOnComplete();
                                                         }});
}

// --- The step after a deal ---

void QDZWeeklyEventDealObjectiveAchievedSequence::StartSequence(Action argOnComplete) {
    if (!header) return argOnComplete();
    header->PlayObjectiveCompleteAnimation(std::move(argOnComplete));
}

}  // namespace QDZ
