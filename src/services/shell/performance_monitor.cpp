#include "services/shell/performance_monitor.h"

#include "app/ad_services.h"
#include "foundation/text_functions.h"
#include "platform/base/clock.h"
#include "ui/ui_manager.h"

namespace KRT {

namespace {

constexpr const char* kLastBadPerformanceDate = "last_bad_performance_date";

}  // namespace

KRTPerformanceMonitor::KRTPerformanceMonitor(KRTFrameRateLimiter& argFrameRateLimiter)
    : frameRateLimiter(argFrameRateLimiter) {
    frameRateLimiter.OnFrameRateLimiterUpdateStart += {this, &KRTPerformanceMonitor::OnFrameRateLimiterUpdateStart};
    frameRateLimiter.OnFrameRateLimiterStepDown += {this, &KRTPerformanceMonitor::OnFrameRateLimiterStepDown};
}

KRTPerformanceMonitor::~KRTPerformanceMonitor() {
    frameRateLimiter.OnFrameRateLimiterUpdateStart -= {this, &KRTPerformanceMonitor::OnFrameRateLimiterUpdateStart};
    frameRateLimiter.OnFrameRateLimiterStepDown -= {this, &KRTPerformanceMonitor::OnFrameRateLimiterStepDown};
}

void KRTPerformanceMonitor::OnAdParamsReady() {
    badPerformanceTrackingIsOn = KRTIAdServices::ParamBool("bad_performance_tracking", false);
    gracePeriod = KRTIAdServices::ParamInt("bad_performance_grace_period", 30);
    rollingWindowTime = KRTIAdServices::ParamInt("bad_performance_rolling_window_time", 30);
    percentThreshold =
        StringExtensions::ToFloat(KRTIAdServices::ParamString("bad_performance_percent_threshold", ""), 0.5f);
}

bool KRTPerformanceMonitor::ShouldCheck() const {
    return badPerformanceTrackingIsOn && !hasLoggedBadPerformanceToday && frameRateLimiter.IsAtFullRate() &&
           !KRTIAdServices::IsAdShowing() && Clock().GameTime() > static_cast<float>(gracePeriod) &&
           !(KRTUIManager::instance && KRTUIManager::instance->IsViewDisplayed());
}

void KRTPerformanceMonitor::OnFrameRateLimiterUpdateStart(KRTTimeVals argTimeVals) {
    if (!ShouldCheck()) return;
    if (framesLeftToSkip > 0) {
        --framesLeftToSkip;
    } else {
        CheckFrame(argTimeVals.deltaRealTime);
    }
}

void KRTPerformanceMonitor::OnFrameRateLimiterStepDown() {
    if (!frameRateLimiter.IsAtFullRate()) framesLeftToSkip = NUM_FRAMES_TO_SKIP;
}

void KRTPerformanceMonitor::CheckFrame(float argSeconds) {
    const int window = rollingWindowTime * IDEAL_FPS_VALUE;
    const auto count = static_cast<float>(framesCounted);
    if (framesCounted < window) {
        deltaTimeRollingAverage = (argSeconds + deltaTimeRollingAverage * count) / (count + 1.0f);
        ++framesCounted;
        return;
    }
    if (window <= 0) return;
    deltaTimeRollingAverage = (argSeconds + deltaTimeRollingAverage * (count - 1.0f)) / count;
    if (deltaTimeBaseline <= 0.0f) {
        deltaTimeBaseline = deltaTimeRollingAverage;
    } else if (deltaTimeBaseline < deltaTimeRollingAverage * percentThreshold) {
        hasLoggedBadPerformanceToday = true;
        lastBadPerformanceDateTime = KRTDateTime::Now();
        OnDevicePerformanceLow.Trigger();
    }
}

void KRTPerformanceMonitor::SaveMyData(KRTIStorageWriter& argWriter) {
    argWriter.SetDateTime(kLastBadPerformanceDate, lastBadPerformanceDateTime);
}

void KRTPerformanceMonitor::LoadMyData(KRTIStorageReader& argReader) {
    lastBadPerformanceDateTime = argReader.GetDateTime(kLastBadPerformanceDate, DateTime::kMinValue);
    if (lastBadPerformanceDateTime.Date() == KRTDateTime::Today()) hasLoggedBadPerformanceToday = true;
}

}  // namespace KRT
