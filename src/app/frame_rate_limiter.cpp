#include "app/frame_rate_limiter.h"

#include "app/ad_services.h"
#include "platform/program/program.h"

#include <algorithm>
#include <cmath>

namespace KRT {

namespace {

constexpr const char* MIN_FPS_TARGET_KEY = "minFpsTarget";  // a remote parameter

}  // namespace

KRTFrameRateLimiter::KRTFrameRateLimiter(Steps argTimeFrameRateSteps)
    : timeFramerateSteps(std::move(argTimeFrameRateSteps)) {
    if (timeFramerateSteps.size() < 2) timeFramerateSteps = defaultFramerateSteps;
    ResetTimer(0.0f);
}

void KRTFrameRateLimiter::SetFrameRate(int argNewFrameRate) {
    if (argNewFrameRate == TheProgram().TargetFrameRate()) return;
    (argNewFrameRate >= 1 && argNewFrameRate < FPS_TARGET_MAX ? OnFrameRateLimiterStarted : OnFrameRateLimiterStopped)
        .Trigger();
    TheProgram().SetTargetFrameRate(argNewFrameRate);
}

void KRTFrameRateLimiter::ResetTimer(float argSeconds) {
    currentFramerateIndex = 0;
    SetFrameRate(timeFramerateSteps.front().item2);
    timerCount = std::max(std::min(argSeconds, MAX_TIMER_DURATION), timerCount);
}

void KRTFrameRateLimiter::ResetAndPause() {
    ResetTimer(0.0f);
    Pause();
}

void KRTFrameRateLimiter::AddFrameRateLimiterBlocker(const Blocker& argBlocker) {
    const auto found = std::find(frameRateLimiterBlockers.begin(), frameRateLimiterBlockers.end(), argBlocker);
    if (found == frameRateLimiterBlockers.end()) frameRateLimiterBlockers.push_back(argBlocker);
}

void KRTFrameRateLimiter::RemoveFrameRateLimiterBlocker(const Blocker& argBlocker) {
    std::erase(frameRateLimiterBlockers, argBlocker);
}

// A blocker whose owner was destroyed returns false.
bool KRTFrameRateLimiter::ShouldBeBlocked() const {
    return std::any_of(frameRateLimiterBlockers.begin(), frameRateLimiterBlockers.end(),
                       [](const Blocker& argBlocker) { return argBlocker(); });
}

void KRTFrameRateLimiter::DoFirstUpdate() {
    KRTIAdServices::WhenParamsReady({this, &KRTFrameRateLimiter::HandleAdParamsReady});
}

void KRTFrameRateLimiter::HandleAdParamsReady() {
    int& target = timeFramerateSteps[1].item2;
    const int wanted = KRTIAdServices::ParamInt(MIN_FPS_TARGET_KEY, target);
    if (wanted >= FPS_TARGET_MIN && wanted <= FPS_TARGET_MAX) target = wanted;
}

void KRTFrameRateLimiter::DoUpdate(KRTTimeVals argTimeVals) {
    if (isPaused) return;
    timerCount -= argTimeVals.deltaGameTime;
    OnFrameRateLimiterUpdateStart.Trigger(argTimeVals);
    if (timerCount > 0.0f) return;

    if (!ShouldBeBlocked()) {
        frameRateLimiterBlocked = false;
        StepDown();
    } else if (!frameRateLimiterBlocked) {
        frameRateLimiterBlocked = true;
        currentFramerateIndex = 0;
        SetFrameRate(timeFramerateSteps.front().item2);
    }
}

void KRTFrameRateLimiter::StepDown() {
    if (currentFramerateIndex == 0) {
        currentFramerateIndex = 1;
        SetFrameRate(timeFramerateSteps[1].item2);
        OnFrameRateLimiterStepDown.Trigger();
        return;
    }
    const float idleSeconds = std::abs(timerCount);
    while (currentFramerateIndex + 1 < timeFramerateSteps.size() &&
           idleSeconds >= static_cast<float>(timeFramerateSteps[currentFramerateIndex + 1].item1)) {
        ++currentFramerateIndex;
    }
    SetFrameRate(timeFramerateSteps[currentFramerateIndex].item2);
}

}  // namespace KRT
