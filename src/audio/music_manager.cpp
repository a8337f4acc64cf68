#include "audio/music_manager.h"

#include "app/timer.h"
#include "audio/music_provider.h"
#include "foundation/logger.h"
#include "platform/audio/audio_clip.h"
#include "platform/audio/mixer.h"
#include "tween/widget_tweeners.h"

#include <algorithm>

namespace KRT {

namespace {

constexpr float kPreparationTime = 0.25f;  // seconds before a change of songs at which the next one is prepared
constexpr float kMarginAfterSong = 0.05f;

}  // namespace

KRTMusicManager::KRTMusicManager(Parts argParts) : parts(std::move(argParts)) {}
KRTMusicManager::~KRTMusicManager() = default;

void KRTMusicManager::RegisterInstance() {
    KRTSingletonManagerBehaviour::RegisterInstance();
    if (!parts.musicProvider) {
        KRTLogger::LogError("KRTMusicManager: No music provider set. You must set a music provider!");
    }
}

bool KRTMusicManager::IsPlaying() const {
    return currentState == MusicState::Playing || currentState == MusicState::FadingIn ||
           currentState == MusicState::Previewing;
}

void KRTMusicManager::SetMusicVolume(float argVolume) {
    parts.musicVolume = argVolume;
    activeMusicSource->SetVolume(SongVolume());
}

// --- Controls ---

void KRTMusicManager::PlayMusic(bool argFadeIn, bool argStartFromBeginning) {
    if (!activeMusicSource->Clip() || currentState == MusicState::Playing) return;
    if (argStartFromBeginning) activeMusicSource->SetPosition(0.0f);
    if (currentState == MusicState::Paused) {
        activeMusicSource->Resume();
    } else if (!activeMusicSource->IsPlaying()) {
        activeMusicSource->Play();
    }
    EndPreview();
    const float from = StopFade(fadeTweener, 0.0f);
    if (argFadeIn) {
        currentState = MusicState::FadingIn;
        StartFade(fadeTweener, *activeMusicSource, from, SongVolume(), parts.fadeTime,
                  [this] { currentState = MusicState::Playing; });
    } else {
        activeMusicSource->SetVolume(SongVolume());
        currentState = MusicState::Playing;
    }
}

void KRTMusicManager::PauseMusic(bool argFadeOut) {
    if (currentState == MusicState::Stopped || currentState == MusicState::Paused) return;
    EndPreview();
    const float from = EndCrossFade(argFadeOut);
    if (currentState == MusicState::FadingOut) {
        if (!argFadeOut) CompleteFade(fadeTweener);  // its callback sets the state to paused or stopped
    } else if (argFadeOut) {
        FadeOut(from, MusicState::Paused);
    } else {
        Halt(MusicState::Paused);
    }
}

void KRTMusicManager::StopMusic(bool argFadeOut) {
    if (currentState == MusicState::Stopped) return;
    if (currentState == MusicState::Paused || !argFadeOut) {
        EndPreview();
        EndCrossFade(false);
        Halt(MusicState::Stopped);
        return;
    }
    EndPreview();
    const float from = EndCrossFade(true);
    if (currentState != MusicState::FadingOut) FadeOut(from, MusicState::Stopped);
}

void KRTMusicManager::PreviewMusic(int argSeconds) {
    if (IsPlaying()) {
        KRTLogger::LogError("Cannot preview music unless music has been stopped or paused");
        return;
    }
    if (!activeMusicSource->Clip()) return;
    const MusicState before = currentState == MusicState::Stopped ? MusicState::Stopped : MusicState::Paused;
    if (before == MusicState::Stopped) {
        activeMusicSource->Play();
    } else {
        activeMusicSource->Resume();
    }
    currentState = MusicState::Previewing;
    StartFade(fadeTweener, *activeMusicSource, StopFade(fadeTweener, 0.0f), SongVolume(), parts.previewFadeTime);

    EndPreview();
    previewFadeoutTimer = std::make_shared<KRTCountdownTimer>(
        parts.previewFadeTime + static_cast<float>(argSeconds),
        KRTTimerBase::OnTimerCompleteCallback(this, [this, before](KRTTimerBase&) {
            previewFadeoutTimer = nullptr;
            StartFade(fadeTweener, *activeMusicSource, activeMusicSource->Volume(), 0.0f, parts.previewFadeTime,
                      [this, before] { Halt(before); });
        }));
    previewFadeoutTimer->Start();
}

// --- Changing songs ---

void KRTMusicManager::DoFirstUpdate() {
    TakeNextSong();
}

void KRTMusicManager::TakeNextSong() {
    if (!parts.musicProvider) return;
    activeMusicSource->SetClip(parts.musicProvider->GetNextSong());
    currentSongVolume = parts.musicProvider->GetNextVolume();
    activeMusicSource->SetVolume(SongVolume());
}

void KRTMusicManager::DoUpdate(KRTTimeVals) {
    if (currentState != MusicState::Playing || songChangeTimer) return;
    const std::shared_ptr<AudioClip>& song = activeMusicSource->Clip();
    const bool isOver = !song || !activeMusicSource->IsPlaying();
    const float timeLeft = isOver ? 0.0f : song->Length() - activeMusicSource->Position();
    if (timeLeft < std::max(parts.crossFadeTime, 0.0f) + kPreparationTime) ChangeSong(timeLeft);
}

void KRTMusicManager::ChangeSong(float argTimeLeft) {
    if (!parts.musicProvider) return;
    const bool isLast = !parts.loop && parts.musicProvider->NoSongsLeftBeforeLooping();
    Voice& old = *activeMusicSource;
    activeMusicSource = &OtherSource();
    TakeNextSong();

    songChangeTimer = std::make_shared<KRTCountdownTimer>(
        argTimeLeft + kMarginAfterSong, KRTTimerBase::OnTimerCompleteCallback(this, [this, isLast](KRTTimerBase&) {
            songChangeTimer = nullptr;
            if (isLast && currentState == MusicState::Playing) currentState = MusicState::Stopped;
        }));
    songChangeTimer->Start();
    if (isLast) return;

    const float delay = std::max(argTimeLeft - parts.crossFadeTime, 0.0f);
    if (parts.crossFadeTime > 0.0f) {
        CompleteFade(crossFadeOutTweener);
        CompleteFade(crossFadeInTweener);
        activeMusicSource->SetVolume(0.0f);
        StartFade(crossFadeOutTweener, old, old.Volume(), 0.0f, parts.crossFadeTime, nullptr, delay);
        StartFade(crossFadeInTweener, *activeMusicSource, 0.0f, SongVolume(), parts.crossFadeTime, nullptr, delay);
    }
    activeMusicSource->PlayAt(TheMixer().Time() + delay);
}

// --- Fades ---

void KRTMusicManager::StartFade(Fade& argFade, Voice& argVoice, float argFrom, float argTo, float argSeconds,
                                Action argThen, float argDelay) {
    const Action onComplete(this, [&argFade, then = std::move(argThen)] {
        argFade = nullptr;
        then();
    });
    argFade = KRTAudioSourceVolumeTweener::GetPooledTween(argFrom, argTo, &argVoice, argSeconds, argDelay,
                                                          KRTTweenEasing::Linear, onComplete);
    argFade->Start();
}

// Stops a fade and returns the volume that it has reached, or argWithoutFade if there is no fade.
float KRTMusicManager::StopFade(Fade& argFade, float argWithoutFade) {
    if (!argFade) return argWithoutFade;
    const Fade fade = std::exchange(argFade, nullptr);
    fade->Remove(false, false);
    return fade->target->Volume();
}

void KRTMusicManager::CompleteFade(Fade& argFade) {
    if (const Fade fade = std::exchange(argFade, nullptr)) fade->Remove(true, true);
}

void KRTMusicManager::FadeOut(float argFrom, MusicState argThen) {
    currentState = MusicState::FadingOut;
    StartFade(fadeTweener, *activeMusicSource, StopFade(fadeTweener, argFrom), 0.0f, parts.fadeTime,
              [this, argThen] { Halt(argThen); });
}

// Ends a cross-fade. The new song keeps the volume that it has reached, which is returned. The old song fades out, or
// is silenced at once without argFadeOut.
float KRTMusicManager::EndCrossFade(bool argFadeOut) {
    const float volume = StopFade(crossFadeInTweener, SongVolume());
    if (crossFadeOutTweener && argFadeOut) {
        Voice& old = *crossFadeOutTweener->target;
        StartFade(crossFadeOutTweener, old, StopFade(crossFadeOutTweener, 0.0f), 0.0f, parts.fadeTime);
    } else {
        CompleteFade(crossFadeOutTweener);
    }
    return volume;
}

void KRTMusicManager::EndPreview() {
    if (previewFadeoutTimer) previewFadeoutTimer->Stop();
    previewFadeoutTimer = nullptr;
}

void KRTMusicManager::Halt(MusicState argState) {
    StopFade(fadeTweener, 0.0f);
    currentState = argState;
    if (argState == MusicState::Paused) {
        activeMusicSource->Pause();
        OtherSource().Stop();
        return;
    }
    musicSourceA.Stop();
    musicSourceB.Stop();
    if (songChangeTimer) songChangeTimer->Stop();
    songChangeTimer = nullptr;
    if (parts.musicProvider) parts.musicProvider->UnloadAllMusicClips();
}

}  // namespace KRT
