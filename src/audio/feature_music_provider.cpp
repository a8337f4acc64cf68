#include "audio/feature_music_provider.h"

namespace QDZ {

std::shared_ptr<AudioClip> QDZMusicProvider::GetNextSong() {
    if (bridgeList.empty() && phraseList.empty()) return nullptr;
    isCurrentTrackBridge = phraseList.empty() || (!bridgeList.empty() && !isCurrentTrackBridge);
    return isCurrentTrackBridge ? PickFrom(bridgeList, lastBridge) : PickFrom(phraseList, lastPhrase);
}

std::shared_ptr<AudioClip> QDZMusicProvider::PickFrom(const QDZWeightedAudioHookList& argList, Track& argLastPick) {
    const Track excluded = std::exchange(argLastPick, nullptr);
    const Track* pick = argList.GetRandomItem(excluded);
    if (!pick) return nullptr;
    if (argList.size() > 1) argLastPick = *pick;
    lastTrack = *pick;
    return lastTrack->audioHook.clip;
}

void QDZMusicProvider::UnloadAllMusicClips() {
    for (const auto* list : {&bridgeList, &phraseList}) {
        for (const Track& track : *list) track->audioHook.UnloadClip();
    }
}

}  // namespace QDZ
