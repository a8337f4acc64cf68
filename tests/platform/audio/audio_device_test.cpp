#include "platform/audio/audio_device.h"

#include "platform/audio/mixer.h"
#include "support/wait_until.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <optional>

// In new systems, SDL 2 is a wrapper of SDL 3, which leaks a little memory.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libSDL3";
}

namespace engine {

namespace {

using State = AudioOutput::State;

class AudioDeviceTest : public testing::Test {
protected:
    void SetUp() override {
        setenv("SDL_AUDIODRIVER", "dummy", 1);  // a driver that requests sound like any other, but plays nothing
        device->Open();
        ASSERT_TRUE(WaitUntil([&] { return device->PollState() == State::Open && mixer.Time() > begin; }));
    }

    Mixer& mixer = TheMixer();
    const double begin = mixer.Time();
    std::optional<AudioDevice> device{mixer};
};

TEST_F(AudioDeviceTest, RequestsNoSoundWhileItCloses) {
    device->Close();
    const double time = mixer.Time();
    ASSERT_TRUE(WaitUntil([&] { return device->PollState() == State::Closed; }));
    EXPECT_EQ(mixer.Time(), time);
}

TEST_F(AudioDeviceTest, StaysOpenForFadingSoundsWhenDestroyed) {
    const double time = mixer.Time();
    device.reset();
    EXPECT_GT(mixer.Time(), time);
}

}  // namespace

}  // namespace engine
