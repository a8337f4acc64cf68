#include "features/saga/earned_badge.h"

#include "audio/feature_audio_manager.h"
#include "features/events/events_data.h"
#include "features/saga/map_definitions.h"
#include "tween/value_tweeners.h"
#include "tween/widget_tweeners.h"

#include <algorithm>

namespace QDZ {

using saga_map::UniformScale;

void QDZSagaMapEarnedBadge::PlaySound(Sound argSound) const {
    if (playsSounds) QDZAudioManager::Play(argSound);
}

void QDZSagaMapEarnedBadge::Dim(float argFrom, float argTo, float argSeconds, float argDelay, Action argOnComplete) {
    const KRTFloatValueTweener::OnValueChanged dim(this, [this](float argAlpha) { parts.dimmer->SetAlpha(argAlpha); });
    KRTFloatValueTweener::GetPooledTween(argFrom, argTo, dim, argSeconds, argDelay, KRTTweenEasing::IOSEaseInOut,
                                         std::move(argOnComplete))
        ->Start();
}

void QDZSagaMapEarnedBadge::Play(const QDZEarnedBadge& argBadge, bool argPlaysSounds, Action argOnComplete) {
    playsSounds = argPlaysSounds;
    const auto& timing = argBadge.eventsData->GetSagaMapBadgeNodeConfig();
    const float moves = timing.badgeAppearDuration + timing.holdDuration, lands = moves + timing.moveToTabDuration;
    QDZEventBadgeWidget& widget = *parts.earnedBadgeWidget;
    RectNode& badge = *parts.badgeContainer;
    GetNode().SetActive(true);
    badge.SetAnchoredPosition({});
    badge.SetLocalScale(UniformScale(parts.badgeScale));
    widget.SetEvent(argBadge.eventDefinition->eventResources.GetBadgeTextureForStatus(argBadge.status), argBadge.status,
                    argBadge.eventStartYear);
    widget.ToggleGleamEffect(true);

    const Action celebrate(this, [this] {
        parts.confetti->Play();
        if (playsSounds) {
            confettiFlutterAudioRequest = QDZAudioManager::Play(&QDZAudioHooks::weeklyEventFinalConfettiFlutter);
        }
    });
    Dim(0.0f, timing.dimmerAlpha, timing.dimmerFadeInDuration, 0.0f, celebrate);
    Dim(timing.dimmerAlpha, 0.0f, timing.badgeFadeOutDuration, lands, nullptr);

    using OnTween = KRTGenericTweener::OnTween;
    sequence = std::make_shared<KRTTweenSequenceController>();
    sequence->AddTweener(KRTGenericTweener::GetPooledTween(
        OnTween(&widget, &QDZEventBadgeWidget::SetAlpha), timing.badgeFadeInDuration, 0.0f, KRTTweenEasing::IOSEaseIn));

    const bool isComplete = argBadge.eventCompleted;
    const auto appears = KRTGenericTweener::GetPooledTween(
        OnTween(this,
                [&widget, elasticity = timing.appearTweenElasticity](float argShare) {
                    widget.GetNode().SetLocalScale(UniformScale(easing::ElasticOut(argShare, elasticity)));
                }),
        timing.badgeAppearDuration);
    appears->onTweenBegan.Add({this, [this, isComplete] {
                                   PlaySound(isComplete ? &QDZAudioHooks::weeklyEventCompleteBadgeAppear
                                                        : &QDZAudioHooks::weeklyEventMilestoneBadgeAppear);
                               }});
    sequence->AddTweener(appears);

    const auto flies = KRTGenericTweener::GetPooledTween(
        OnTween(this,
                [this, &badge, smallest = timing.minimumBadgeScale](float argShare) {
                    const Vec3 target = badge.Parent()->ToLocalPoint(parts.badgeButtonRect->WorldPoint({0.5f, 0.5f}));
                    badge.SetLocalPosition(target * std::clamp(argShare, 0.0f, 1.0f));
                    badge.SetLocalScale(UniformScale(Lerp(parts.badgeScale, smallest, argShare)));
                }),
        timing.moveToTabDuration, moves, KRTTweenEasing::CubeIn, Action(this, [this, isComplete] {
            PlaySound(isComplete ? &QDZAudioHooks::weeklyEventCompleteBadgeLand
                                 : &QDZAudioHooks::weeklyEventMilestoneBadgeLand);
        }));
    flies->onTweenBegan.Add({this, [this] { PlaySound(&QDZAudioHooks::weeklyEventBadgeMove); }});
    sequence->AddTweener(flies);

    sequence->AddTweener(KRTGenericTweener::GetPooledTween(
        OnTween(this, [&widget](float argShare) { widget.SetAlpha(1.0f - argShare); }), timing.badgeFadeOutDuration,
        lands, KRTTweenEasing::CubeIn));
    sequence->onSequenceCompleted = {this, [this, argOnComplete](bool, bool) {
                                         GetNode().SetActive(false);
                                         argOnComplete();
                                     }};
    sequence->StartSequence();
}

void QDZSagaMapEarnedBadge::FadeOutSound() {
    constexpr float kSeconds = 2.0f;
    if (!confettiFlutterAudioRequest || confettiFlutterAudioRequest->IsCompleted()) return;
    const Ref<Voice> voice = confettiFlutterAudioRequest->UsedAudioSource();
    KRTAudioSourceVolumeTweener::GetPooledTween(voice->Volume(), 0.0f, voice.Get(), kSeconds)->Start();
}

}  // namespace QDZ
