#include "audio/music_provider.h"

#include "platform/audio/audio_clip.h"

namespace KRT {

std::shared_ptr<AudioClip> KRTStandardMusicProviderSO::GetNextSong() {
    const auto count = static_cast<int>(songs.size());
    if (count == 0) return nullptr;
    int place = songsPlayedInCurrentLoop % count;
    if (songOrder == SongShuffleOrder::Shuffled) {
        place = shuffled.Next(count);
        ++songsPlayedInCurrentLoop;
    } else {
        songsPlayedInCurrentLoop = place + 1;
    }
    return songs[static_cast<std::size_t>(place)];
}

void KRTStandardMusicProviderSO::UnloadAllMusicClips() {
    for (const auto& song : songs) song->Unload();
}

}  // namespace KRT
