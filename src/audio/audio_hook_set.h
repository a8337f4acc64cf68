#pragma once

#include "audio/audio_hook.h"
#include "foundation/shuffle.h"

#include <memory>
#include <vector>

namespace KRT {

enum class KRTAudioHookSetPlayMode { Random, RandomNoRepeat, Sequence };

// Several hooks that are played as one sound, with a common limit and a minimum time between two.
class KRTAudioHookSet {
public:
    std::shared_ptr<KRTAudioRequest> Play(Action argOnPlayed = nullptr, float argDelay = 0.0f, int argTimes = 1) const;

    const KRTAudioHook* SelectNextElement() const;  // null for an empty set
    void ResetPlaySequence();
    bool Contains(const KRTAudioHook* argHook) const;

    KRTAudioHookSetPlayMode playMode = KRTAudioHookSetPlayMode::Random;
    int maxInstances = 0;                   // 0 for no limit
    float minDelayBetweenInstances = 0.0f;  // seconds
    std::vector<KRTAudioHook> audioHooks;

private:
    mutable ShuffledCycle shuffled;
    mutable PlainCycle inOrder;
};

}  // namespace KRT
