#pragma once

#include "app/storage.h"
#include "app/updatable.h"
#include "foundation/event.h"
#include "foundation/tuple.h"

#include <array>
#include <vector>

namespace KRT {

// Runs the game at the full frame rate while something moves, and more slowly otherwise. Touches keep the full rate for
// a second. Most tweens, scroll views and bursts of particles keep it while they move. For any other movement, add a
// blocker that returns true while it lasts:
//
//   limiter.AddFrameRateLimiterBlocker({this, &Wheel::IsTurning});
//
// The limiter in use belongs to the application manager.
class KRTFrameRateLimiter : public Tracked, public KRTIUpdatable {
public:
    using Steps = std::vector<KRTIntTuple>;  // idle seconds and frames per second; the first step is the full rate
    using Blocker = Callback<bool()>;

    static constexpr float MAX_TIMER_DURATION = 10.0f;
    static constexpr int FPS_TARGET_MIN = 10;
    static constexpr int FPS_TARGET_MAX = 60;

    static inline const Steps defaultFramerateSteps{{0, 60}, {0, 30}};

    explicit KRTFrameRateLimiter(Steps argTimeFrameRateSteps = defaultFramerateSteps);

    void ResetTimer(float argSeconds);  // uses the full rate for at least this long; limited to MAX_TIMER_DURATION

    void AddFrameRateLimiterBlocker(const Blocker& argBlocker);  // ignored if there is an equal one
    void RemoveFrameRateLimiterBlocker(const Blocker& argBlocker);
    bool ShouldBeBlocked() const;
    bool IsBlocked() const { return frameRateLimiterBlocked || timerCount > 0.0f; }
    bool IsAtFullRate() const { return currentFramerateIndex == 0; }

    void Pause() { isPaused = true; }
    void ResetAndPause();
    void Resume() { isPaused = false; }

    static void SetFrameRate(int argNewFrameRate);

    static inline KRTEvent<> OnFrameRateLimiterStarted;  // the new rate is below the full rate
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
    float timerCount = 0.0f;  // remaining time at the full rate; below 0, the time since its end
    bool isPaused = false;
    bool frameRateLimiterBlocked = false;
    std::vector<Blocker> frameRateLimiterBlockers;
};

}  // namespace KRT
