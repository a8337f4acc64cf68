#include "services/shell/performance_monitor.h"

#include "app/dictionary_storage.h"
#include "platform/base/clock.h"
#include "platform/files/settings.h"
#include "services/ads/settings_ad_services.h"
#include "support/fresh_stage.h"

namespace KRT {
namespace {

using PerformanceMonitorTest = FreshStage;

TEST_F(PerformanceMonitorTest, ReportsSlowFramesOnceADay) {
    root.Add<KRTSettingsAdServices>();
    const auto set = [](const char* argName, const char* argValue) {
        TheSettings().Set(std::string("remote.bad_performance_") + argName, argValue);
    };
    set("tracking", "true");
    set("grace_period", "5");
    set("rolling_window_time", "1");
    set("percent_threshold", "half");  // invalid, so the default of one half is used

    Clock() = FrameClock();
    KRTFrameRateLimiter limiter;
    KRTPerformanceMonitor monitor(limiter);
    monitor.OnAdParamsReady();
    int told = 0;
    monitor.OnDevicePerformanceLow += [&] { ++told; };
    const auto run = [&](float argFrame, int argFrames) {
        for (int i = 0; i < argFrames; ++i) {
            limiter.ResetTimer(1.0f);
            limiter.DoUpdate({argFrame, argFrame});
        }
    };
    run(0.1f, 200);  // ignored during the grace period
    Clock().Advance(6.0);
    run(0.01f, 100);
    run(0.019f, 500);
    EXPECT_EQ(told, 0);
    run(0.05f, 100);
    EXPECT_EQ(told, 1);

    KRTDictionaryStorage store;
    monitor.SaveMyData(store);
    KRTPerformanceMonitor next(limiter);
    next.OnAdParamsReady();
    next.OnDevicePerformanceLow += [&] { ++told; };
    next.LoadMyData(store);
    run(0.01f, 100);
    run(0.05f, 100);
    EXPECT_EQ(told, 1) << "once a day";
    for (const char* name : {"tracking", "grace_period", "rolling_window_time", "percent_threshold"}) set(name, "");
    Clock() = FrameClock();
}

}  // namespace
}  // namespace KRT
