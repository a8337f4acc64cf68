#pragma once

#include "audio/audio_request.h"
#include "audio/feature_audio_hooks.h"
#include "features/events/event_badge.h"
#include "features/events/saga_map.h"
#include "platform/draw/particles.h"
#include "tween/tween_sequencer.h"

#include <memory>

namespace QDZ {

// The animation for an earned badge: it appears over the dimmed map and flies to the badges button.
class QDZSagaMapEarnedBadge : public Component {
public:
    struct Parts {
        Ref<Image> dimmer;
        Ref<RectNode> badgeContainer;  // flies to the button; starts in the middle
        Ref<QDZEventBadgeWidget> earnedBadgeWidget;
        Ref<ParticleEffect> confetti;
        Ref<RectNode> badgeButtonRect;  // the target of the flight
        float badgeScale = 2.3f;
    };

    explicit QDZSagaMapEarnedBadge(const Parts& argParts) : parts(argParts) {}

    void Play(const QDZEarnedBadge& argBadge, bool argPlaysSounds, Action argOnComplete);
    void FadeOutSound();  // called when the screen closes

private:
    using Sound = QDZAudioHook QDZAudioHooks::*;

    void Dim(float argFrom, float argTo, float argSeconds, float argDelay, Action argOnComplete);
    void PlaySound(Sound argSound) const;

    const Parts parts;
    std::shared_ptr<KRTTweenSequenceController> sequence;
    std::shared_ptr<KRTAudioRequest> confettiFlutterAudioRequest;
    bool playsSounds = false;  // only one of the layouts plays the sounds
};

}  // namespace QDZ
