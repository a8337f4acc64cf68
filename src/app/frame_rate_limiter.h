#pragma once

#include "app/storage.h"
#include "app/updatable.h"
#include "foundation/event.h"
#include "foundation/tuple.h"

#include <array>
#include <vector>

namespace KRT {

// Runs the game at its full frame rate while something happens and slower when nothing does. Touches keep the full rate
// for a second; whoever moves something without a tween adds a blocker for as long:
//
//   limiter.AddFrameRateLimiterBlocker({this, &Tray::IsScrolling});
//
// The application manager has the one in use.
class KRTFrameRateLimiter : public Tracked, public KRTIUpdatable {
public:
    using Steps = std::vector<KRTIntTuple>;  // seconds of rest, frames a second; the first is the full rate
    using Blocker = Callback<bool()>;

    static constexpr float MAX_TIMER_DURATION = 10.0f;
    static constexpr int FPS_TARGET_MIN = 10;
    static constexpr int FPS_TARGET_MAX = 60;

    static inline const Steps defaultFramerateSteps{{0, 60}, {0, 30}};

    explicit KRTFrameRateLimiter(Steps argTimeFrameRateSteps = defaultFramerateSteps);

    void ResetTimer(float argSeconds);  // the full rate, for at least so long

    void AddFrameRateLimiterBlocker(const Blocker& argBlocker);  // an equal one counts once
    void RemoveFrameRateLimiterBlocker(const Blocker& argBlocker);
    bool ShouldBeBlocked() const;
    bool IsBlocked() const { return frameRateLimiterBlocked || timerCount > 0.0f; }
    bool IsAtFullRate() const { return currentFramerateIndex == 0; }

    void Pause() { isPaused = true; }
    void ResetAndPause();
    void Resume() { isPaused = false; }

    static void SetFrameRate(int argNewFrameRate);

    static inline KRTEvent<> OnFrameRateLimiterStarted;  // the new rate is below the full one
    static inline KRTEvent<> OnFrameRateLimiterStopped;
    KRTEvent<KRTTimeVals> OnFrameRateLimiterUpdateStart;
    KRTEvent<> OnFrameRateLimiterStepDown;

    void DoFirstUpdate() override;
    void DoUpdate(KRTTimeVals argTimeVals) override;

private:
    void HandleAdParamsReady();
    void StepDown();

    Steps timeFramerateSteps;
    std::size_t currentFramerateIndex = 0;
    float timerCount = 0.0f;  // goes on below 0, and then says how long nothing has happened
    bool isPaused = false;
    bool frameRateLimiterBlocked = false;
    std::vector<Blocker> frameRateLimiterBlockers;
};

}  // namespace KRT
