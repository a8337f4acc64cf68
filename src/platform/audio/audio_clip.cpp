#include "platform/audio/audio_clip.h"

#include "platform/base/log_sink.h"

#include <SDL.h>

#include <cstddef>
#include <cstring>
#include <filesystem>
#include <optional>
#include <utility>

namespace engine {

namespace {

std::optional<AudioClip::Samples> ReadWav(const std::string& argPath) {
    SDL_AudioSpec spec{};
    Uint8* content = nullptr;
    Uint32 size = 0;
    if (!SDL_LoadWAV(argPath.c_str(), &spec, &content, &size)) return std::nullopt;

    std::optional<AudioClip::Samples> samples;
    SDL_AudioCVT conversion;
    if (SDL_BuildAudioCVT(&conversion, spec.format, spec.channels, spec.freq, AUDIO_F32SYS, spec.channels, spec.freq) >=
        0) {
        std::vector<Uint8> bytes(static_cast<std::size_t>(size) * static_cast<std::size_t>(conversion.len_mult));
        std::memcpy(bytes.data(), content, size);
        conversion.buf = bytes.data();
        conversion.len = static_cast<int>(size);
        conversion.len_cvt = conversion.len;
        if (!conversion.needed || SDL_ConvertAudio(&conversion) == 0) {
            samples = AudioClip::Samples{spec.freq, spec.channels, {}};
            samples->values.resize(static_cast<std::size_t>(conversion.len_cvt) / sizeof(float));
            std::memcpy(samples->values.data(), bytes.data(), samples->values.size() * sizeof(float));
        }
    }
    SDL_FreeWAV(content);
    return samples;
}

}  // namespace

std::shared_ptr<AudioClip> AudioClip::FromFile(const std::string& argPath) {
    auto clip = std::make_shared<AudioClip>();
    clip->name = std::filesystem::path(argPath).stem().string();
    clip->path = argPath;
    clip->Load();
    if (!clip->IsLoaded()) return nullptr;
    return clip;
}

std::shared_ptr<AudioClip> AudioClip::FromSamples(std::string argName, Samples argSamples) {
    auto clip = std::make_shared<AudioClip>();
    clip->name = std::move(argName);
    clip->Keep(std::move(argSamples));
    return clip;
}

void AudioClip::Load() {
    if (samples || path.empty()) return;
    if (std::optional<Samples> read = ReadWav(path)) {
        Keep(std::move(*read));
    } else {
        log_sink::Write(LogLevel::Warning, "Cannot read the sound " + path + ": " + SDL_GetError());
    }
}

void AudioClip::Unload() {
    if (!path.empty()) samples = nullptr;
}

void AudioClip::Keep(Samples argSamples) {
    count = argSamples.Count();
    rate = argSamples.rate;
    samples = std::make_shared<const Samples>(std::move(argSamples));
}

}  // namespace engine
