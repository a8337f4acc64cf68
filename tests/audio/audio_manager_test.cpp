#include "audio/audio_manager.h"

#include "audio/audio_fixture.h"
#include "platform/files/files.h"
#include "support/expected_log.h"

#include <cstring>
#include <filesystem>

namespace KRT {

namespace {

TEST_F(AudioTest, CompletesAfterTheRequestedNumberOfPasses) {
    struct Case {
        int times;
        float end;
    };
    const KRTAudioHook hook(Sound(1.0f));
    for (const Case& row : {Case{1, 1.0f}, Case{0, 1.0f}, Case{-7, 1.0f}, Case{3, 3.0f}}) {
        completions = 0;
        const auto request = hook.Play(Completion(), 0.0f, row.times);
        Wait(row.end - 0.1f);
        EXPECT_EQ(completions, 0) << row.times;
        EXPECT_TRUE(isHeard) << row.times;
        Wait(0.2f);
        EXPECT_EQ(completions, 1) << row.times;
        EXPECT_FALSE(request->UsedAudioSource());
    }
}

TEST_F(AudioTest, LoopsUntilItIsStopped) {
    const KRTAudioHook hook(Sound(0.3f));
    const auto request = hook.Play(Completion(), 0.0f, KRTAudioHook::INFINITE_LOOP);
    const Ref<Voice> voice = request->UsedAudioSource();
    Wait(2.0f);
    EXPECT_TRUE(isHeard);
    manager->StopRequest(request, false);
    manager->StopRequest(request, true);  // the request has already ended
    EXPECT_FALSE(voice);                  // so a running fade cannot change another sound's volume
    Wait(0.2f);
    EXPECT_FALSE(isHeard);
    EXPECT_EQ(completions, 0);
}

TEST_F(AudioTest, StartsDelayedSoundsOnTheAudioClock) {
    const KRTAudioHook hook(Sound(1.0f));
    const auto request = hook.Play(nullptr, 2.0f);
    Wait(1.4f);
    EXPECT_NEAR(request->RemainingDelay(), 0.6f, 1e-4f);
    EXPECT_FALSE(request->UsedAudioSource()->IsPlaying());
    Wait(0.2f);
    EXPECT_EQ(request->RemainingDelay(), 0.0f);
    EXPECT_TRUE(request->UsedAudioSource()->IsPlaying());
    Wait(0.3f, 0.3f);
    EXPECT_FALSE(isHeard);
    Wait(0.2f, 0.2f);  // a slow frame does not delay it
    EXPECT_TRUE(isHeard);
}

TEST_F(AudioTest, NeverPlaysSoundsStoppedDuringTheirDelay) {
    const KRTAudioHook hook(Sound(1.0f));
    const auto waiting = hook.Play(Completion(), 2.0f), scheduled = hook.Play(Completion(), 0.3f);
    Wait(0.1f);
    waiting->StopAndComplete();
    scheduled->StopAndComplete();
    EXPECT_EQ(completions, 2);
    for (int i = 0; i < 25; ++i) {
        Wait(0.1f);
        EXPECT_FALSE(isHeard);
    }
}

TEST_F(AudioTest, CompletesAtOnceIfASoundCannotPlay) {
    KRTAudioHook hook(Sound(1.0f));
    hook.maxInstances = 2;
    const auto first = hook.Play();
    EXPECT_TRUE(hook.Play(nullptr, 5.0f));
    EXPECT_FALSE(hook.Play(Completion()));
    EXPECT_EQ(completions, 1);
    manager->StopRequest(first, false);
    EXPECT_TRUE(hook.Play());

    EXPECT_FALSE(KRTAudioHook().Play(Completion()));
    EXPECT_FALSE(manager->PlayAudioHook(nullptr, Completion()));
    manager->isEnabled = false;
    EXPECT_FALSE(KRTAudioHook(Sound(1.0f)).Play(Completion()));
    EXPECT_EQ(completions, 4);
    Wait(0.5f);
    EXPECT_TRUE(isHeard);  // sounds that are already playing continue
}

TEST_F(AudioTest, MayPlayTheSameSoundAgainOnCompletion) {
    KRTAudioHook hook(Sound(0.2f));
    hook.maxInstances = 1;
    hook.Play([&] { hook.Play(Completion()); });
    Wait(1.0f);
    EXPECT_EQ(completions, 1);
}

TEST_F(AudioTest, PlaysOnAfterACompletionCallbackFails) {
    const KRTAudioHook hook(Sound(0.2f));
    const auto failing = hook.Play([] { throw std::runtime_error("no such screen"); });
    hook.Play(Completion());
    expected_log::Expect("no such screen");
    Wait(0.5f);
    EXPECT_EQ(completions, 1);
    EXPECT_TRUE(failing->IsCompleted());
}

// Writes a second of silence to a file, because only clips that can be loaded again are unloaded.
std::shared_ptr<AudioClip> SoundFile(const std::string& argPath) {
    const std::uint32_t size = 2 * 8000;
    std::string wav("RIFF\0\0\0\0WAVEfmt \x10\0\0\0\1\0\1\0\x40\x1f\0\0\x80\x3e\0\0\2\0\x10\0data\0\0\0\0", 44);
    std::memcpy(&wav[40], &size, 4);
    files::Replace(argPath, wav.append(size, '\0'));
    return AudioClip::FromFile(argPath);
}

TEST_F(AudioTest, UnloadsClipsThatWereNotPlayedForAWhile) {
    const std::string path = std::filesystem::temp_directory_path() / "audio_manager_test.wav";
    const KRTAudioHook hook(SoundFile(path)), kept(SoundFile(path), true);
    EXPECT_FALSE(hook.IsClipLoaded());
    EXPECT_EQ(hook.clip->Length(), 1.0f);
    hook.Play();
    kept.Play();
    Wait(1.1f);
    Wait(4.5f, 0.5f);
    EXPECT_TRUE(hook.IsClipLoaded());
    manager->StopRequest(hook.Play(), false);  // restarts the time until it is unloaded
    Wait(5.0f, 0.5f);
    EXPECT_TRUE(hook.IsClipLoaded());
    Wait(0.5f, 0.5f);
    EXPECT_FALSE(hook.IsClipLoaded());
    EXPECT_TRUE(kept.IsClipLoaded());
    EXPECT_TRUE(hook.Play());
    EXPECT_TRUE(hook.IsClipLoaded());
    expected_log::Expect("This is no sound");
    files::Replace(path, "RIFF");
    EXPECT_FALSE(AudioClip::FromFile(path));
    std::filesystem::remove(path);
}

}  // namespace

}  // namespace KRT
