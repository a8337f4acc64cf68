#include "platform/audio/audio_output_switch.h"

#include "platform/audio/audio_clip.h"
#include "platform/audio/mixer.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

namespace engine {

namespace {

using State = AudioOutput::State;

struct FakeOutput : AudioOutput {
    explicit FakeOutput(State& argState) : state(argState) {}
    State PollState() override { return state; }
    void Open() override { state = State::Busy; }
    void Close() override { state = State::Closed; }
    State& state;
};

class AudioOutputSwitchTest : public testing::Test {
protected:
    AudioOutputSwitchTest() {
        voice.SetClip(AudioClip::FromSamples("sound", {1000, 1, std::vector<float>(1000, 0.5f)}));
    }

    void Wait(double argSeconds) {
        for (const double end = now + argSeconds; now < end - 1e-6;) {
            now += 0.01;
            if (state == State::Open && !isDeaf) heard = Hear();
            outputSwitch.Update(now);
        }
    }
    float Hear() {
        std::vector<float> out(20);
        mixer.Fill(out.data(), 10);
        return out.front();
    }

    Mixer mixer{1000};
    Voice voice{mixer};
    State state = State::Closed;
    AudioOutputSwitch outputSwitch{mixer, std::make_unique<FakeOutput>(state)};
    double now = 0.0;
    bool isDeaf = false;  // the output is open, but requests no sound
    float heard = 0.0f;
};

TEST_F(AudioOutputSwitchTest, OpensForASoundAndClosesAfterSilence) {
    Wait(1.0);
    EXPECT_EQ(state, State::Closed);
    voice.PlayAt(mixer.Time() + 0.1);
    Wait(0.2);
    EXPECT_EQ(state, State::Busy);
    EXPECT_EQ(voice.SamplePosition(), 0.0);  // the sound waits until the output is open
    EXPECT_EQ(Hear(), 0.5f);
    state = State::Open;
    Wait(5.0);
    EXPECT_EQ(state, State::Open);
    EXPECT_FALSE(voice.IsPlaying());
    Wait(10.0);
    EXPECT_EQ(state, State::Closed);
}

TEST_F(AudioOutputSwitchTest, OpensOnTouchesUnlessTheyCauseNoSound) {
    for (const bool isHeard : {true, false}) {
        Wait(3.0);
        outputSwitch.Update(now, true);
        EXPECT_EQ(state, State::Busy);
        state = State::Open;
        if (isHeard) voice.Play();
        Wait(12.0);
        EXPECT_EQ(state, State::Closed);
    }
    outputSwitch.Update(now, true);
    EXPECT_EQ(state, State::Closed);
}

TEST_F(AudioOutputSwitchTest, SoundsEndOnTimeEvenIfTheOutputFails) {
    for (const State unheard : {State::Closed, State::Busy, State::Open}) {
        voice.Play();
        for (int i = 0; i < 170; ++i) {  // as if opening hung or failed
            state = unheard;
            outputSwitch.Update(now += 0.01);
        }
        EXPECT_FALSE(voice.IsPlaying()) << static_cast<int>(unheard);
    }
}

TEST_F(AudioOutputSwitchTest, OpensAgainAfterAFailureOrALoss) {
    voice.SetLooping(true);
    voice.Play();
    for (const State end : {State::Closed, State::Lost}) {
        Wait(3.0);
        EXPECT_EQ(state, State::Busy);
        state = end;
    }
    Wait(3.0);
    EXPECT_EQ(state, State::Busy);
    state = State::Open;
    Wait(0.01);
    EXPECT_LT(heard, 0.1f) << "without a fade, a sound that starts in the middle would click";
    Wait(0.02);
    EXPECT_EQ(heard, 0.5f);
}

TEST_F(AudioOutputSwitchTest, ReopensAnUnresponsiveOutputExceptInAPause) {
    state = State::Open;
    isDeaf = true;
    outputSwitch.SetPaused(true);
    Wait(5.0);
    outputSwitch.SetPaused(false);
    voice.Play();
    outputSwitch.Update(now += 60.0);  // the computer was suspended
    EXPECT_EQ(voice.SamplePosition(), 0.0);
    Wait(0.5);
    EXPECT_EQ(state, State::Open);
    Wait(2.0);
    EXPECT_FALSE(voice.IsPlaying());
    voice.Play();
    Wait(0.1);
    EXPECT_EQ(state, State::Busy);
}

TEST_F(AudioOutputSwitchTest, PauseFadesSoundsAndKeepsTheirPositions) {
    state = State::Open;
    voice.Play();
    Wait(0.1);
    outputSwitch.SetPaused(true);
    Wait(0.02);
    EXPECT_EQ(heard, 0.0f);
    const double position = voice.SamplePosition();
    Wait(20.0);
    EXPECT_EQ(state, State::Closed);
    EXPECT_EQ(voice.SamplePosition(), position);
    outputSwitch.SetPaused(false);
    Wait(0.1);
    EXPECT_EQ(state, State::Busy);
    EXPECT_EQ(voice.SamplePosition(), position);
}

}  // namespace

}  // namespace engine
