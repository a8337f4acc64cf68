#pragma once

#include "platform/scene/stage.h"
#include "tween/tween_manager.h"
#include "tween/value_tweeners.h"

#include <gtest/gtest.h>

#include <vector>

namespace KRT {

// A tween manager on an empty stage. Recorder creates tweeners that record the factors they apply.
class TweenTest : public testing::Test {
protected:
    TweenTest() {
        ResetStage();
        TheStage().Root().AddChild("tweens").Add<KRTTweenManager>();
    }
    ~TweenTest() override { ResetStage(); }

    void Step(float argSeconds, int argTimes = 1) {
        for (int i = 0; i < argTimes; ++i) KRTTweenManager::instance->DoUpdate({argSeconds, argSeconds});
    }

    std::shared_ptr<KRTGenericTweener> Recorder(float argDuration, float argDelay = 0.0f,
                                                KRTTweenerBase::PlayStyle argStyle = KRTTweenerBase::PlayStyle::Once,
                                                float argRuntimeLimit = KRTTweenerBase::kForever) {
        return KRTGenericTweener::Create([this](float argFactor, bool) { applied.push_back(argFactor); }, argDuration,
                                         argDelay, KRTTweenEasing::Linear, [this] { ++completions; }, argStyle, nullptr,
                                         argRuntimeLimit);
    }

    std::vector<float> applied;
    int completions = 0;
};

}  // namespace KRT
