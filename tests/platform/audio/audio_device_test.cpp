#include "platform/audio/audio_device.h"

#include "platform/audio/mixer.h"
#include "support/wait_until.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <optional>

namespace engine {

namespace {

using State = AudioOutlet::State;

class AudioDeviceTest : public testing::Test {
protected:
    void SetUp() override {
        setenv("SDL_AUDIODRIVER", "dummy", 1);  // which asks as others do, and is heard by nobody
        device->Open();
        ASSERT_TRUE(WaitUntil([&] { return device->Look() == State::Open && mixer.Time() > begin; }));
    }

    Mixer& mixer = TheMixer();
    const double begin = mixer.Time();
    std::optional<AudioDevice> device{mixer};
};

TEST_F(AudioDeviceTest, LeavesASoundThatBeginsWhileItClosesToTheNext) {
    device->Close();
    const double time = mixer.Time();
    ASSERT_TRUE(WaitUntil([&] { return device->Look() == State::Closed; }));
    EXPECT_EQ(mixer.Time(), time);
}

TEST_F(AudioDeviceTest, LetsWhatSoundsFadeAtTheEnd) {
    const double time = mixer.Time();
    device.reset();
    EXPECT_GT(mixer.Time(), time);
}

}  // namespace

}  // namespace engine
