#pragma once

#include "platform/base/families.h"

#include <memory>
#include <string>
#include <vector>

namespace engine {

// A sound, whose samples can be loaded and unloaded. A voice that plays it has its own reference to the samples.
class AudioClip {
public:
    struct Samples {
        int rate = 48000;
        int channels = 1;
        std::vector<float> values;  // interleaved, -1 to 1
        int Count() const { return static_cast<int>(values.size()) / channels; }
    };

    // Opens a WAV file with 8, 16, 24 or 32 bits or floats. Its samples are read when they are first needed. Logs a
    // warning and returns null if it is not a sound.
    static std::shared_ptr<AudioClip> FromFile(const std::string& argPath);
    static std::shared_ptr<AudioClip> FromSamples(std::string argName, Samples argSamples);

    const std::string& Name() const { return name; }
    float Length() const { return static_cast<float>(count) / static_cast<float>(rate); }  // seconds
    int SampleCount() const { return count; }                                              // per channel
    int SampleRate() const { return rate; }

    bool IsLoaded() const { return samples != nullptr; }
    void Load();    // playing the clip does this, too
    void Unload();  // no effect if made by FromSamples

    const std::shared_ptr<const Samples>& GetSamples() const { return samples; }

private:
    void SetSamples(Samples argSamples);

    std::string name;
    std::string path;
    int count = 0;
    int rate = 48000;
    std::shared_ptr<const Samples> samples;
};

}  // namespace engine
