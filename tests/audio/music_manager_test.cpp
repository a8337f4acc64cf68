#include "audio/music_manager.h"

#include "app/timer_manager.h"
#include "audio/audio_fixture.h"
#include "audio/feature_music_provider.h"
#include "audio/music_provider.h"
#include "support/expected_log.h"
#include "tween/tween_manager.h"

namespace KRT {

namespace {

using State = KRTMusicManager::MusicState;

class MusicTest : public AudioTest {
protected:
    MusicTest() {
        Node& node = TheStage().Root().AddChild("managers");
        timers = &node.Add<KRTTimerManager>();
        tweens = &node.Add<KRTTweenManager>();
    }

    // Starts songs of two seconds, each with a different volume.
    void StartMusic(float argCrossFade, bool argLoop = true) {
        std::vector<std::shared_ptr<AudioClip>> songs;
        for (const float level : {0.25f, 0.5f, 0.75f}) {
            songs.push_back(AudioClip::FromSamples("song", {48000, 1, std::vector<float>(2 * 48000, level)}));
        }
        music = &TheStage().Root().AddChild("music").Add<KRTMusicManager>(
            KRTMusicManager::Parts{.musicProvider = std::make_shared<KRTStandardMusicProviderSO>(songs),
                                   .musicVolume = 1.0f,
                                   .crossFadeTime = argCrossFade,
                                   .loop = argLoop});
        music->DoFirstUpdate();
    }

    void Update(float argSeconds) override {
        timers->DoUpdate({argSeconds, argSeconds});
        tweens->DoUpdate({argSeconds, argSeconds});
        music->DoUpdate({argSeconds, argSeconds});
    }

    // Returns the volume at the end of the next frame.
    float Level() {
        std::vector<float> out(2 * 480);
        TheMixer().Fill(out.data(), 480);
        Update(0.01f);
        return out.back();
    }

    Ref<KRTTimerManager> timers;
    Ref<KRTTweenManager> tweens;
    Ref<KRTMusicManager> music;
};

TEST_F(MusicTest, FadesOneSongIntoTheNext) {
    StartMusic(1.0f);
    music->PlayMusic(false, true);
    Wait(0.9f, 0.01f);
    EXPECT_NEAR(Level(), 0.25f, 1e-3f);
    Wait(0.6f, 0.01f);
    EXPECT_NEAR(Level(), 0.375f, 0.01f);  // half of each song
    Wait(0.6f, 0.01f);
    EXPECT_NEAR(Level(), 0.5f, 0.02f);
    EXPECT_EQ(music->CurrentState(), State::Playing);
}

TEST_F(MusicTest, EndsAfterTheLastSongUnlessItLoops) {
    StartMusic(0.0f, false);
    music->PlayMusic(false, true);
    Wait(5.8f, 0.05f);
    EXPECT_NEAR(Level(), 0.75f, 1e-3f);
    Wait(0.5f, 0.05f);
    EXPECT_EQ(music->CurrentState(), State::Stopped);
    EXPECT_FALSE(isHeard);
}

TEST_F(MusicTest, ContinuesWithTheNewSongAfterAPauseDuringAFade) {
    StartMusic(0.5f);
    music->PlayMusic(false, true);
    Wait(1.75f, 0.01f);
    music->PauseMusic(true);
    EXPECT_EQ(music->CurrentState(), State::FadingOut);
    Wait(0.6f, 0.01f);
    EXPECT_EQ(music->CurrentState(), State::Paused);
    EXPECT_FALSE(isHeard);
    music->PlayMusic(true, false);
    Wait(0.53f, 0.01f);
    EXPECT_EQ(music->CurrentState(), State::Playing);
    EXPECT_NEAR(Level(), 0.5f, 1e-3f);
}

TEST_F(MusicTest, ReturnsToItsPreviousStateAfterAPreview) {
    StartMusic(0.0f);
    music->PreviewMusic(1);
    Wait(1.0f, 0.05f);
    EXPECT_TRUE(isHeard);
    expected_log::Expect("Cannot preview music");
    music->PreviewMusic(1);
    Wait(1.0f, 0.05f);
    EXPECT_EQ(music->CurrentState(), State::Stopped);
    EXPECT_FALSE(isHeard);
}

TEST(FeatureMusicProvider, AlternatesPhrasesAndBridgesWithoutRepeats) {
    using namespace QDZ;
    const auto track = [](const char* argName, float argVolume) {
        QDZAudioHook hook(AudioClip::FromSamples(argName, {}));
        hook.volume = argVolume;
        return std::make_shared<const QDZWeightedAudioHook>(hook);
    };
    QDZMusicProvider provider;
    EXPECT_FALSE(provider.GetNextSong());
    EXPECT_EQ(provider.GetNextVolume(), 1.0f);
    provider.phraseList = {track("a", 0.5f), track("b", 0.5f)};
    provider.bridgeList = {track("x", 0.25f)};

    std::string played;
    for (int i = 0; i < 8; ++i) played += provider.GetNextSong()->Name();
    EXPECT_TRUE(played == "axbxaxbx" || played == "bxaxbxax") << played;
    EXPECT_EQ(provider.GetNextVolume(), 0.25f);
}

}  // namespace

}  // namespace KRT
