#include "features/saga/decoration_node_button.h"

#include "app/timer_manager.h"
#include "audio/feature_audio_manager.h"
#include "features/events/events_manager.h"
#include "features/saga/saga_map_scroller_element.h"
#include "tween/transform_tweeners.h"
#include "ui/node_functions.h"

#include <algorithm>

namespace QDZ {

namespace {

using saga_map::UniformScale;

// Converts an angle from 0 to 360 degrees into one from -180 to 180.
float SignedDegrees(float argDegrees) {
    return argDegrees > 180.0f ? argDegrees - 360.0f : argDegrees;
}

Action PlayingSound(QDZAudioHook QDZAudioHooks::*argSound) {
    return [argSound] { QDZAudioManager::Play(argSound); };
}

}  // namespace

const Node* QDZSagaMapLevelNodeButtonDecoration::FindSpot() const {
    const auto* element = GetNode().GetInParents<QDZSagaMapScrollerElement>();
    const auto* level = GetNode().GetInParents<QDZSagaMapLevelNode>();
    return element && level ? &element->GetDecorationTransformForNode(*level) : nullptr;
}

Vec3 QDZSagaMapLevelNodeButtonDecoration::PlaceOnSpot(const Node& argSpot) const {
    return {argSpot.Position().XY() + card.tileOffSet, card.cardFrontTransform->Position().z};
}

void QDZSagaMapLevelNodeButtonDecoration::UpdateState(NodeState argState) {
    QDZSagaMapLevelNodeButton::UpdateState(argState);
    if (const auto* events = QDZWeeklyEventsManager::instance.Get()) {
        if (auto picture = events->GetDecorationTextureByLevel(displayedLevelNumber))
            card.cardFrontSprite->SetSprite(std::move(picture));
    }
    if (const QDZEventMapTheme* theme = Theme()) {
        Paint(parts.centerSprite, theme->decorationNodeCenterColor);
        Paint(card.nodeCompletedSprite, theme->decorationNodeIconUnlockedColor);
        Paint(card.nodeIncompleteSprite, theme->decorationNodeIconLockedColor);
        Paint(card.cardBackSprite, theme->decorationCardBackColor);
        Paint(card.cardBackOutlineSprite, theme->decorationCardBackOutlineColor);
        Paint(card.highLightSprite, theme->decorationHighLightColor);
    }
    const bool isOpen = argState != NodeState::Locked;
    if (const Node* spot = FindSpot()) {
        Node& back = *card.cardBackContainerTransform;
        back.SetPosition({spot->Position().XY(), back.Position().z});
        back.SetRotation(spot->Rotation());
        if (isOpen && !(decorationRevealSequence && decorationRevealSequence->IsPlaying())) {
            Node& front = *card.cardFrontTransform;
            front.SetPosition(PlaceOnSpot(*spot));
            front.SetRotation(spot->Rotation());
            front.SetLocalScale(UniformScale(card.cardFrontDefaultScale));
        }
        card.cardFrontTransform->SetActive(isOpen);
    }
    Show(card.nodeIncompleteSprite, !isOpen);
    Show(card.nodeCompletedSprite, isOpen);
}

void QDZSagaMapLevelNodeButtonDecoration::PutInFront(bool argIsFlying) {
    Node& front = *card.cardFrontTransform;
    SceneNodeExtensions::SetPositionZ(
        front, argIsFlying ? -DECORATION_FRONT_ANIMATION_SORTING_LAYER : -DECORATION_FRONT_DEFAULT_SORTING_LAYER);
    front.SetLayerOfTree(argIsFlying ? saga_map::kForegroundLayer : saga_map::kMapLayer);
}

void QDZSagaMapLevelNodeButtonDecoration::PlayUnlockAnimation(float argCompletionDelay, Action argOnComplete) {
    const Node* spot = FindSpot();
    Node& front = *card.cardFrontTransform;
    if (!spot) {
        front.SetActive(false);
        argOnComplete();
        return;
    }
    QDZAudioManager::Play(&QDZAudioHooks::sagaMapDecorationNodeUnlock);
    PutInFront(true);
    front.SetPosition({GetNode().Position().XY(), front.Position().z});
    front.SetRotation({});
    front.SetLocalScale(UniformScale(0.0f));
    front.SetActive(true);

    const float lands = AddCardTweens(*spot);
    decorationRevealSequence->onSequenceCompleted = {this, [this](bool, bool) { PutInFront(false); }};
    decorationRevealSequence->StartSequence();
    KRTTimerManager& timers = *KRTTimerManager::instance;
    timers.StartCountdownTimer(lands + card.cardToSpotAudioDelay,
                               {this, [this](KRTTimerBase&) {
                                    if (IsActiveAndEnabled())
                                        QDZAudioManager::Play(&QDZAudioHooks::sagaMapDecorationCardLand);
                                }});
    timers.StartCountdownTimer(lands + std::max(card.cardToSpotAudioDelay, 0.0f) + argCompletionDelay,
                               {this, [argOnComplete](KRTTimerBase&) { argOnComplete(); }});
}

// Cancels the animation, because the map may be at another position when it is shown again.
void QDZSagaMapLevelNodeButtonDecoration::Disable() {
    if (decorationRevealSequence) decorationRevealSequence->CancelSequence(false, false);
}

// The card appears in front of the level, leans back, and is thrown to its place.
float QDZSagaMapLevelNodeButtonDecoration::AddCardTweens(const Node& argSpot) {
    Node& front = *card.cardFrontTransform;
    const Vec3 start = front.Position(), end = PlaceOnSpot(argSpot), halfWay = Lerp(start, end, 0.5f);
    const float angle = SignedDegrees(argSpot.Euler().z);
    const Vec3 leaning{0.0f, 0.0f, angle < 0.0f ? card.slingRotationDegree : -card.slingRotationDegree};

    const float shrinks = card.cardExpandDelay + card.cardExpandDuration + card.cardShrinkDelay;
    const float leans = shrinks + card.cardShrinkDuration + card.slingTweenDelay;
    const float flies = leans + card.slingTweenDuration;

    if (decorationRevealSequence) decorationRevealSequence->CancelSequence(false, false);
    decorationRevealSequence = std::make_shared<KRTTweenSequenceController>();
    KRTTweenSequenceController& sequence = *decorationRevealSequence;
    sequence.AddTweener(KRTScaleTweener::GetPooledTween(
        UniformScale(0.0f), UniformScale(card.cardExpandScale), &front, false, card.cardExpandDuration,
        card.cardExpandDelay, card.cardExpandEasing, Action(this, [this] {
            if (card.decorationUnlockedParticleEffect) card.decorationUnlockedParticleEffect->Play();
            QDZAudioManager::Play(&QDZAudioHooks::sagaMapDecorationReveal);
        })));
    sequence.AddTweener(KRTScaleTweener::GetPooledTween(UniformScale(card.cardExpandScale),
                                                        UniformScale(card.cardFrontDefaultScale), &front, false,
                                                        card.cardShrinkDuration, shrinks, card.cardShrinkEasing));
    const auto leansBack = KRTPositionTweener::GetPooledTween(start, halfWay, &front, true, card.slingTweenDuration,
                                                              leans, KRTTweenEasing::BackIn);
    leansBack->onTweenBegan.Add(PlayingSound(&QDZAudioHooks::sagaMapDecorationMovement));
    sequence.AddTweener(leansBack);
    sequence.AddTweener(KRTRotationTweener::GetPooledTween(Vec3(), leaning, &front, true, card.slingTweenDuration,
                                                           leans, card.slingRotationEasing));
    sequence.AddTweener(KRTPositionTweener::GetPooledTween(halfWay, end, &front, true, card.cardToSpotTweenDuration,
                                                           flies, card.cardToSpotPositionTweenEasing));
    sequence.AddTweener(KRTRotationTweener::GetPooledTween(leaning, Vec3(0.0f, 0.0f, angle), &front, true,
                                                           card.cardToSpotTweenDuration, flies,
                                                           card.cardToSpotRotationTweenEasing));
    return flies + card.cardToSpotTweenDuration;
}

}  // namespace QDZ
