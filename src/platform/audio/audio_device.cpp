#include "platform/audio/audio_device.h"

#include "platform/audio/mixer.h"
#include "platform/base/log_sink.h"

#include <SDL.h>

#include <string>

namespace engine {

namespace {

void Fill(void* argMixer, Uint8* argOut, int argBytes) {
    static_cast<Mixer*>(argMixer)->Fill(reinterpret_cast<float*>(argOut),
                                        argBytes / static_cast<int>(2 * sizeof(float)));
}

SDL_AudioDeviceID Open(Mixer& argMixer, Uint16 argFrames) {
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return 0;
    if (SDL_GetNumAudioDevices(0) == 0) {
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        SDL_SetError("none is connected");
        return 0;
    }
    SDL_AudioSpec wanted{};
    wanted.freq = argMixer.Rate();
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = argFrames;
    wanted.callback = Fill;
    wanted.userdata = &argMixer;
    const SDL_AudioDeviceID device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (!device) SDL_QuitSubSystem(SDL_INIT_AUDIO);
    return device;
}

}  // namespace

AudioDevice::AudioDevice(Mixer& argMixer) {
    device = Open(argMixer, 512);
    if (!device) {
        log_sink::Write(LogLevel::Info, std::string("No sound device, playing in silence: ") + SDL_GetError());
        SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
        device = Open(argMixer, 480);
    }
    SetPaused(false);
}

AudioDevice::~AudioDevice() {
    if (!device) return;
    SDL_CloseAudioDevice(device);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void AudioDevice::SetPaused(bool argPaused) {
    SDL_PauseAudioDevice(device, argPaused ? 1 : 0);
}

}  // namespace engine
