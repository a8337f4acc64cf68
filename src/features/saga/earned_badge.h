#pragma once

#include "audio/audio_request.h"
#include "audio/feature_audio_hooks.h"
#include "features/events/event_badge.h"
#include "features/events/saga_map.h"
#include "platform/draw/particles.h"
#include "tween/tween_sequencer.h"

#include <memory>

namespace QDZ {

// The moment in which a badge is won: it springs up over the darkened map, and flies to where the others are kept.
class QDZSagaMapEarnedBadge : public Component {
public:
    struct Parts {
        Ref<Image> dimmer;
        Ref<RectNode> badgeContainer;  // flies; stands in the middle before
        Ref<QDZEventBadgeWidget> earnedBadgeWidget;
        Ref<ParticleEffect> confetti;
        Ref<RectNode> badgeButtonRect;  // where it flies to
        float badgeScale = 2.3f;
    };

    explicit QDZSagaMapEarnedBadge(const Parts& argParts) : parts(argParts) {}

    void Play(const QDZEarnedBadge& argBadge, bool argIsHeard, Action argOnComplete);
    void FadeOutSound();  // the screen goes

private:
    using Sound = QDZAudioHook QDZAudioHooks::*;

    void Dim(float argFrom, float argTo, float argSeconds, float argDelay, Action argOnComplete);
    void PlaySound(Sound argSound) const;

    const Parts parts;
    std::shared_ptr<KRTTweenSequenceController> sequence;
    std::shared_ptr<KRTAudioRequest> confettiFlutterAudioRequest;
    bool isHeard = false;  // one layout of several is
};

}  // namespace QDZ
