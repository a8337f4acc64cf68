#pragma once

#include "foundation/shuffle.h"

#include <memory>
#include <vector>

namespace engine {
class AudioClip;
}

namespace KRT {

// Chooses the songs for the music manager, one after another.
class KRTMusicProviderBaseSO {
public:
    virtual ~KRTMusicProviderBaseSO() = default;
    virtual std::shared_ptr<AudioClip> GetNextSong() = 0;  // null if there are no songs
    virtual float GetNextVolume() { return 1.0f; }         // of the song returned last
    virtual bool NoSongsLeftBeforeLooping() = 0;
    virtual void UnloadAllMusicClips() = 0;
};

class KRTStandardMusicProviderSO : public KRTMusicProviderBaseSO {
public:
    enum class SongShuffleOrder { Sequential, Shuffled };

    explicit KRTStandardMusicProviderSO(std::vector<std::shared_ptr<AudioClip>> argSongs,
                                        SongShuffleOrder argOrder = SongShuffleOrder::Sequential)
        : songs(std::move(argSongs)), songOrder(argOrder) {}

    std::shared_ptr<AudioClip> GetNextSong() override;
    bool NoSongsLeftBeforeLooping() override { return songsPlayedInCurrentLoop >= static_cast<int>(songs.size()); }
    void UnloadAllMusicClips() override;

private:
    std::vector<std::shared_ptr<AudioClip>> songs;
    SongShuffleOrder songOrder;
    ShuffledCycle shuffled;
    int songsPlayedInCurrentLoop = 0;
};

}  // namespace KRT
