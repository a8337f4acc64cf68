#include "platform/audio/mixer.h"

#include "platform/audio/audio_clip.h"

#include <gtest/gtest.h>

#include <cmath>
#include <vector>

namespace engine {

namespace {

constexpr int kRate = 1000;

// The value of each sample is its number, so that the output shows the position of the voice.
std::shared_ptr<AudioClip> Stairs(int argCount, int argRate = kRate) {
    AudioClip::Samples samples{argRate, 1, {}};
    for (int i = 0; i < argCount; ++i) samples.values.push_back(static_cast<float>(i + 1) / 100.0f);
    return AudioClip::FromSamples("stairs", std::move(samples));
}

std::vector<int> Hear(Mixer& argMixer, int argFrames) {
    std::vector<float> out(2 * static_cast<std::size_t>(argFrames));
    argMixer.Fill(out.data(), argFrames);
    std::vector<int> left;
    for (int i = 0; i < argFrames; ++i)
        left.push_back(static_cast<int>(std::lround(out[2 * static_cast<std::size_t>(i)] * 100.0f)));
    return left;
}

using Heard = std::vector<int>;

TEST(Mixer, StartsAVoiceAtTheExactSampleAndEndsIt) {
    Mixer mixer(kRate);
    Voice voice(mixer);
    voice.SetClip(Stairs(3));
    Hear(mixer, 4);
    voice.PlayAt(0.010);
    EXPECT_TRUE(voice.IsPlaying());
    EXPECT_EQ(Hear(mixer, 4), (Heard{0, 0, 0, 0}));
    EXPECT_EQ(Hear(mixer, 4), (Heard{0, 0, 1, 2}));
    EXPECT_TRUE(voice.IsPlaying());
    EXPECT_EQ(Hear(mixer, 4), (Heard{3, 0, 0, 0}));
    EXPECT_FALSE(voice.IsPlaying());
    EXPECT_EQ(voice.SamplePosition(), 0.0);
    EXPECT_NEAR(mixer.Time(), 0.016, 1e-9);
}

TEST(Mixer, FinishesThePassAfterLoopingIsSwitchedOff) {
    Mixer mixer(kRate);
    Voice voice(mixer);
    voice.SetClip(Stairs(3));
    voice.SetLooping(true);
    voice.Play();
    EXPECT_EQ(Hear(mixer, 5), (Heard{1, 2, 3, 1, 2}));
    voice.SetLooping(false);
    EXPECT_EQ(Hear(mixer, 3), (Heard{3, 0, 0}));
    EXPECT_FALSE(voice.IsPlaying());
}

TEST(Mixer, PitchAndRateChangeTheSpeed) {
    struct Case {
        int rate;
        float pitch;
        Heard heard;
    };
    for (const Case& row :
         {Case{kRate, 2.0f, {1, 3, 5, 0}}, Case{kRate * 2, 1.0f, {1, 3, 5, 0}}, Case{kRate / 2, 2.0f, {1, 2, 3, 4}}}) {
        Mixer mixer(kRate);
        Voice voice(mixer);
        voice.SetClip(Stairs(6, row.rate));
        voice.SetPitch(row.pitch);
        voice.Play();
        EXPECT_EQ(Hear(mixer, 4), row.heard) << row.rate << " at " << row.pitch;
    }
}

TEST(Mixer, InterpolatesBetweenSamples) {
    Mixer mixer(kRate);
    Voice voice(mixer);
    voice.SetClip(Stairs(6));
    voice.SetPitch(0.5f);
    voice.Play();
    float out[4];
    mixer.Fill(out, 2);
    EXPECT_FLOAT_EQ(out[2], 0.015f);
}

TEST(Mixer, StopsItsClockWhilePaused) {
    Mixer mixer;
    mixer.SetPaused(true);
    mixer.AdvanceSilently(1.0);  // includes the fade
    const double time = mixer.Time();
    mixer.AdvanceSilently(1.0);
    EXPECT_EQ(mixer.Time(), time);
}

TEST(Mixer, AddsVoicesAndKeepsThePositionOfAPausedOne) {
    Mixer mixer(kRate);
    Voice first(mixer);
    Voice second(mixer);
    first.SetClip(Stairs(50));
    second.SetClip(Stairs(50));
    first.Play();
    second.Play();
    EXPECT_EQ(Hear(mixer, 3), (Heard{2, 4, 6}));
    first.Pause();
    EXPECT_FALSE(first.IsPlaying());
    Hear(mixer, 3);  // fades out
    EXPECT_EQ(Hear(mixer, 2), (Heard{7, 8}));
    EXPECT_EQ(first.SamplePosition(), 3.0);
    second.Stop();
    first.Resume();
    Hear(mixer, 1);
    EXPECT_EQ(Hear(mixer, 2), (Heard{5, 6}));
}

TEST(Mixer, ContinuesAfterAVoiceIsDestroyed) {
    Mixer mixer(kRate);
    auto voice = std::make_unique<Voice>(mixer);
    voice->SetClip(Stairs(50));
    voice->Play();
    Hear(mixer, 2);
    voice.reset();
    Hear(mixer, 2);
    EXPECT_EQ(Hear(mixer, 2), (Heard{0, 0}));
}

}  // namespace

}  // namespace engine
