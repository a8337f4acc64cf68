#pragma once

#include "audio/feature_audio_hooks.h"
#include "audio/music_provider.h"
#include "foundation/weighted_list.h"

#include <memory>

namespace QDZ {

struct QDZWeightedAudioHook : KRTIWeightedItem {
    explicit QDZWeightedAudioHook(QDZAudioHook argHook, int argWeight = 1)
        : audioHook(std::move(argHook)), weight(argWeight) {}

    int Weight() const override { return weight; }

    QDZAudioHook audioHook;
    int weight;
};

using QDZWeightedAudioHookList = KRTWeightedList<std::shared_ptr<const QDZWeightedAudioHook>>;

// Endless music of alternating phrases and bridges, each chosen at random by weight. The same one is never chosen twice
// in a row, unless there is no other.
class QDZMusicProvider : public KRTMusicProviderBaseSO {
public:
    std::shared_ptr<AudioClip> GetNextSong() override;
    float GetNextVolume() override { return lastTrack ? lastTrack->audioHook.volume : 1.0f; }
    bool NoSongsLeftBeforeLooping() override { return false; }
    void UnloadAllMusicClips() override;

    QDZWeightedAudioHookList bridgeList;
    QDZWeightedAudioHookList phraseList;

private:
    using Track = std::shared_ptr<const QDZWeightedAudioHook>;

    std::shared_ptr<AudioClip> PickFrom(const QDZWeightedAudioHookList& argList, Track& argLastPick);

    bool isCurrentTrackBridge = true;
    Track lastBridge, lastPhrase;  // excluded from the next pick; null if the list has no other track
    Track lastTrack;
};

}  // namespace QDZ
