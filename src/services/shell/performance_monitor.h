#pragma once

#include "app/frame_rate_limiter.h"
#include "app/storage.h"
#include "foundation/event.h"

namespace KRT {

// Detects when frames take much longer than at the beginning, while the game runs at its full frame rate and no view
// covers the table. Disabled unless enabled by a remote parameter. It reports this once per run, or once per day if the
// game saves its state.
class KRTPerformanceMonitor : public KRTISaveable, public Tracked {
public:
    explicit KRTPerformanceMonitor(KRTFrameRateLimiter& argFrameRateLimiter);  // which must outlive this object
    ~KRTPerformanceMonitor() override;

    void OnAdParamsReady();

    KRTEvent<> OnDevicePerformanceLow;

    void SaveMyData(KRTIStorageWriter& argWriter) override;
    void LoadMyData(KRTIStorageReader& argReader) override;

private:
    static constexpr int NUM_FRAMES_TO_SKIP = 2;  // after a time with a lower frame rate
    static constexpr int IDEAL_FPS_VALUE = 60;

    void OnFrameRateLimiterUpdateStart(KRTTimeVals argTimeVals);
    void OnFrameRateLimiterStepDown();
    bool ShouldCheck() const;
    void CheckFrame(float argSeconds);

    KRTFrameRateLimiter& frameRateLimiter;
    bool badPerformanceTrackingIsOn = false;
    int gracePeriod = 30;        // seconds since the start
    int rollingWindowTime = 30;  // seconds at the full rate
    float percentThreshold = 0.5f;

    int framesLeftToSkip = 0;
    int framesCounted = 0;
    float deltaTimeRollingAverage = 0.0f;
    float deltaTimeBaseline = 0.0f;  // 0 until the first window is full
    bool hasLoggedBadPerformanceToday = false;
    DateTime lastBadPerformanceDateTime;
};

}  // namespace KRT
