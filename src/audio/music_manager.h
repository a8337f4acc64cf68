#pragma once

#include "app/singleton.h"
#include "platform/audio/voice.h"
#include "platform/base/callback.h"

#include <memory>

namespace KRT {

class KRTAudioSourceVolumeTweener;
class KRTMusicProviderBaseSO;
class KRTTimerBase;

// Plays the songs of a provider one after another, with cross-fades. A game with music adds this manager to its scene
// and to its lists of start and frame steps. This game has no music.
class KRTMusicManager : public KRTStatelessManagerBehaviour<KRTMusicManager> {
public:
    enum class MusicState { Stopped, FadingIn, Playing, FadingOut, Paused, Previewing };

    struct Parts {
        std::shared_ptr<KRTMusicProviderBaseSO> musicProvider;
        float musicVolume = 0.0f;
        float crossFadeTime = 0.0f;  // seconds during which two songs overlap; 0 for no cross-fade
        float fadeTime = 0.5f;       // in seconds, when music starts, pauses or stops
        float previewFadeTime = 0.25f;
        bool loop = true;  // continue after the provider's last song
    };

    explicit KRTMusicManager(Parts argParts);
    ~KRTMusicManager() override;

    void PlayMusic(bool argFadeIn, bool argStartFromBeginning);
    void PauseMusic(bool argFadeOut);
    void StopMusic(bool argFadeOut);
    void PreviewMusic(int argSeconds);  // then returns to the previous state; only while no music plays

    MusicState CurrentState() const { return currentState; }
    bool IsPlaying() const;
    float MusicVolume() const { return parts.musicVolume; }
    void SetMusicVolume(float argVolume);

    void DoFirstUpdate() override;
    void DoUpdate(KRTTimeVals argTimeVals) override;

protected:
    void RegisterInstance() override;

private:
    using Fade = std::shared_ptr<KRTAudioSourceVolumeTweener>;

    float SongVolume() const { return currentSongVolume * parts.musicVolume; }
    Voice& OtherSource() { return activeMusicSource == &musicSourceA ? musicSourceB : musicSourceA; }
    void TakeNextSong();
    void ChangeSong(float argTimeLeft);

    void StartFade(Fade& argFade, Voice& argVoice, float argFrom, float argTo, float argSeconds,
                   Action argThen = nullptr, float argDelay = 0.0f);
    static float StopFade(Fade& argFade, float argWithoutFade);
    static void CompleteFade(Fade& argFade);
    void FadeOut(float argFrom, MusicState argThen);
    float EndCrossFade(bool argFadeOut);
    void EndPreview();
    void Halt(MusicState argState);

    Parts parts;
    MusicState currentState = MusicState::Stopped;
    float currentSongVolume = 1.0f;
    Voice musicSourceA, musicSourceB;
    Voice* activeMusicSource = &musicSourceA;

    Fade fadeTweener;
    Fade crossFadeInTweener, crossFadeOutTweener;
    std::shared_ptr<KRTTimerBase> songChangeTimer;  // set while the song changes
    std::shared_ptr<KRTTimerBase> previewFadeoutTimer;
};

}  // namespace KRT
