#include "platform/audio/audio_device.h"

#include "platform/audio/mixer.h"
#include "platform/base/log_sink.h"

#include <SDL.h>

#include <chrono>
#include <cstddef>
#include <cstring>
#include <string>
#include <thread>
#include <utility>

namespace engine {

namespace {

using namespace std::chrono_literals;

constexpr Uint32 kOutputDelay = 100;  // ms until all requested samples have been played

// The data of the device's callback. It is static, because a device that hangs may still use it after its AudioDevice
// is destroyed.
struct Listener {
    Mixer* mixer = nullptr;
    bool hasBegun = false;
} theListener;

void Fill(void* argListener, Uint8* argOut, int argBytes) {
    Listener& listener = *static_cast<Listener*>(argListener);
    if (std::exchange(listener.hasBegun, true)) {
        listener.mixer->Fill(reinterpret_cast<float*>(argOut), argBytes / static_cast<int>(2 * sizeof(float)));
    } else {
        std::memset(argOut, 0, static_cast<std::size_t>(argBytes));  // sound servers drop the first milliseconds
    }
}

// The driver is initialised each time, so that it finds restarted sound servers and new devices. This uses
// SDL_AudioInit, because the reference counts of SDL_InitSubSystem are not thread-safe.
AudioDevice::Result OpenDevice(Mixer& argMixer) {
    if (SDL_AudioInit(nullptr) != 0) return {0, SDL_GetError()};
    AudioDevice::Result result{0, "none is connected"};
    if (SDL_GetNumAudioDevices(0) != 0) {
        SDL_AudioSpec wanted{};
        wanted.freq = argMixer.Rate();
        wanted.format = AUDIO_F32SYS;
        wanted.channels = 2;
        wanted.samples = 512;
        wanted.callback = Fill;
        wanted.userdata = &(theListener = {&argMixer});
        const SDL_AudioDeviceID device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
        result = {device, device ? "" : SDL_GetError()};
    }
    if (result.device) {
        SDL_PauseAudioDevice(result.device, 0);
    } else {
        SDL_AudioQuit();
    }
    return result;
}

AudioDevice::Result CloseDevice(SDL_AudioDeviceID argDevice) {
    SDL_CloseAudioDevice(argDevice);
    SDL_AudioQuit();
    return {};
}

// Runs argWork on a detached thread, because the future of std::async would wait for its thread when it is destroyed.
template <typename Work>
std::future<AudioDevice::Result> Begin(Work argWork) {
    std::packaged_task<AudioDevice::Result()> task(std::move(argWork));
    std::future<AudioDevice::Result> result = task.get_future();
    std::thread(std::move(task)).detach();
    return result;
}

}  // namespace

// If opening or closing hangs, it is left to its thread.
AudioDevice::~AudioDevice() {
    constexpr auto kTimeout = 400ms;
    if (work.valid() && work.wait_for(kTimeout) != std::future_status::ready) return;
    if (PollState() == State::Closed) return;
    SDL_Delay(kOutputDelay);
    Close();
    work.wait_for(kTimeout);
}

AudioOutput::State AudioDevice::PollState() {
    if (work.valid()) {
        if (work.wait_for(0s) != std::future_status::ready) return State::Busy;
        const Result result = work.get();
        device = result.device;
        if (device) isMissing = false;
        if (!result.problem.empty() && !std::exchange(isMissing, true)) {
            log_sink::Write(LogLevel::Info, "No sound device, playing in silence: " + result.problem);
        }
    }
    if (!device) return State::Closed;
    return SDL_GetAudioDeviceStatus(device) == SDL_AUDIO_STOPPED ? State::Lost : State::Open;
}

void AudioDevice::Open() {
    work = Begin([&to = mixer] { return OpenDevice(to); });
}

void AudioDevice::Close() {
    SDL_PauseAudioDevice(device, 1);  // sounds that begin from now on wait for the next device
    work = Begin([from = device] { return CloseDevice(from); });
}

}  // namespace engine
