#pragma once

#include "app/updatable.h"
#include "platform/base/tracked.h"

namespace KRT {

// Measures the actual frame rate, once per second.
class KRTFrameRateTracker : public Tracked, public KRTIUpdatable {
public:
    float Fps() const { return fps; }  // 0 during the first second

    void DoFirstUpdate() override {}
    void DoUpdate(KRTTimeVals argTimeVals) override {
        ++fpsFrameCount;
        fpsDeltaTime += argTimeVals.deltaRealTime;
        if (fpsDeltaTime < 1.0f) return;
        fps = static_cast<float>(fpsFrameCount) / fpsDeltaTime;
        fpsFrameCount = 0;
        fpsDeltaTime = 0.0f;
    }

private:
    int fpsFrameCount = 0;
    float fpsDeltaTime = 0.0f;
    float fps = 0.0f;
};

}  // namespace KRT
