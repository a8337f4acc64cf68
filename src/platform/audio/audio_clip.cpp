#include "platform/audio/audio_clip.h"

#include "platform/base/log_sink.h"

#include <SDL.h>

#include <cstddef>
#include <cstdint>
#include <cstring>
#include <filesystem>
#include <fstream>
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

struct Shape {
    std::uint32_t count, rate;
};

// Reads the length and the sample rate from the headers of a WAV file. Returns nullopt if there are none.
std::optional<Shape> ReadShape(const std::string& argPath) {
    constexpr std::uint32_t kRiff = 0x46464952, kWave = 0x45564157, kFormat = 0x20746D66, kData = 0x61746164;
    std::ifstream file(argPath, std::ios::binary);
    const auto number = [&](int argBytes) {
        std::uint32_t value = 0;
        for (int i = 0; i < argBytes; ++i) value |= static_cast<std::uint32_t>(file.get() & 255) << (8 * i);
        return value;
    };
    const std::uint32_t kind = number(4);
    number(4);  // the file's size
    if (kind != kRiff || number(4) != kWave) return std::nullopt;
    std::uint32_t rate = 0, frame = 0;  // size of one sample of all channels, in bytes
    while (file) {
        const std::uint32_t chunk = number(4), size = number(4);
        const std::streamoff next = file.tellg() + static_cast<std::streamoff>(size + size % 2);
        if (chunk == kData && rate > 0 && frame > 0) return Shape{size / frame, rate};
        if (chunk == kFormat) {
            number(4);  // format and number of channels
            rate = number(4);
            number(4);
            frame = number(2);
        }
        file.seekg(next);
    }
    return std::nullopt;
}

}  // namespace

std::shared_ptr<AudioClip> AudioClip::FromFile(const std::string& argPath) {
    const std::optional<Shape> shape = ReadShape(argPath);
    if (!shape) {
        Warn("This is no sound: " + argPath);
        return nullptr;
    }
    auto clip = std::make_shared<AudioClip>();
    clip->name = std::filesystem::path(argPath).stem().string();
    clip->path = argPath;
    clip->count = static_cast<int>(shape->count);
    clip->rate = static_cast<int>(shape->rate);
    return clip;
}

std::shared_ptr<AudioClip> AudioClip::FromSamples(std::string argName, Samples argSamples) {
    auto clip = std::make_shared<AudioClip>();
    clip->name = std::move(argName);
    clip->SetSamples(std::move(argSamples));
    return clip;
}

void AudioClip::Load() {
    if (samples || path.empty()) return;
    if (std::optional<Samples> read = ReadWav(path)) {
        SetSamples(std::move(*read));
    } else {
        Warn("Cannot read the sound " + path + ": " + SDL_GetError());
    }
}

void AudioClip::Unload() {
    if (!path.empty()) samples = nullptr;
}

void AudioClip::SetSamples(Samples argSamples) {
    count = argSamples.Count();
    rate = argSamples.rate;
    samples = std::make_shared<const Samples>(std::move(argSamples));
}

}  // namespace engine
