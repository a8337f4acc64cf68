#pragma once

#include "audio/audio_manager.h"
#include "platform/audio/audio_clip.h"
#include "platform/audio/mixer.h"
#include "platform/scene/stage.h"

#include <gtest/gtest.h>

#include <cmath>
#include <memory>
#include <vector>

namespace KRT {

// An audio manager on an empty stage. Time only passes during Wait.
class AudioTest : public testing::Test {
protected:
    class Manager : public KRTAudioManager {
    public:
        bool IsAudioEnabled() const override { return isEnabled; }
        bool isEnabled = true;
    };

    AudioTest() {
        ResetStage();
        manager = &TheStage().Root().AddChild("audio").Add<Manager>();
    }
    ~AudioTest() override { ResetStage(); }

    static std::shared_ptr<AudioClip> Sound(float argSeconds) {
        const auto count = static_cast<std::size_t>(std::lround(argSeconds * 48000.0f));
        return AudioClip::FromSamples("sound", {48000, 1, std::vector<float>(count, 0.5f)});
    }

    virtual void Update(float argSeconds) { manager->DoUpdate({0.0f, argSeconds}); }

    void Wait(float argSeconds, float argFrame = 0.1f) {
        std::vector<float> out(2 * static_cast<std::size_t>(std::lround(argFrame * 48000.0f)));
        for (int i = 0, frames = static_cast<int>(std::lround(argSeconds / argFrame)); i < frames; ++i) {
            TheMixer().Fill(out.data(), static_cast<int>(out.size() / 2));
            isHeard = out.front() != 0.0f || out.back() != 0.0f;
            Update(argFrame);
        }
    }

    Action Completion() {
        return [this] { ++completions; };
    }

    Ref<Manager> manager;
    int completions = 0;
    bool isHeard = false;  // in the last frame
};

}  // namespace KRT
