#include "app/timer.h"
#include "app/timer_manager.h"

#include "support/expected_log.h"

#include <gtest/gtest.h>

#include <memory>

namespace KRT {

namespace {

struct Manager : KRTTimerManager {
    Manager() { RegisterInstance(); }
};

struct TimerTest : testing::Test {
    void Pass(float argSeconds, int argFrames = 1) {
        for (int i = 0; i < argFrames; ++i) manager.DoUpdate({argSeconds, argSeconds});
    }
    template <typename Timer, typename... Args>
    std::shared_ptr<Timer> Start(Args... argArgs) {
        auto timer = std::make_shared<Timer>(argArgs..., [this](KRTTimerBase&) { ++calls; });
        timer->Start();
        return timer;
    }

    Manager manager;
    int calls = 0;
};

TEST_F(TimerTest, CompletesOnceInTheUpdateThatReachesItsEnd) {
    const auto countdown = Start<KRTCountdownTimer>(1.0f);
    countdown->Start();
    Pass(0.4f, 2);
    EXPECT_EQ(calls, 0);
    Pass(0.4f, 5);
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(countdown->Time(), 0.0f);
    countdown->Start();
    Pass(0.4f, 5);
    EXPECT_EQ(calls, 1);

    const auto countup = Start<KRTCountupTimer>(1.0f, 0.5f);
    const auto endless = Start<KRTCountupTimer>(KRTCountupTimer::INFINITE_COUNT_UP_TIME, 0.0f);
    Start<KRTFrameTimer>(3);
    Pass(0.25f, 2);
    EXPECT_EQ(calls, 2);
    Pass(0.25f);
    EXPECT_EQ(calls, 3);
    EXPECT_EQ(countup->Time(), 1.0f);
    EXPECT_EQ(endless->Time(), 0.75f);
}

TEST_F(TimerTest, CallsAllMissedIntervalsInOneUpdate) {
    const auto timer = Start<KRTIntervalTimer>(0.5f);
    timer->SetTime(1.6f);
    Pass(0.1f);
    EXPECT_EQ(calls, 3);
    EXPECT_EQ(timer->NextIntervalTime(), 2.0f);

    expected_log::Expect("An interval timer needs an interval above 0, not 0");
    Start<KRTIntervalTimer>(0.0f);
    expected_log::Expect("An interval of -1 does not move this timer on");
    timer->SetTargetTime(-1.0f);
    Pass(1.0f, 2);
    EXPECT_EQ(calls, 3);
}

TEST_F(TimerTest, PausesAndStops) {
    const auto timer = Start<KRTCountdownTimer>(1.0f);
    Pass(0.5f);
    timer->Pause();
    Pass(5.0f);
    timer->Start();
    Pass(0.25f);
    EXPECT_EQ(timer->Time(), 0.25f);
    timer->Stop();
    Pass(5.0f);
    EXPECT_EQ(calls, 0);
    std::make_shared<KRTCountdownTimer>(9.0f, [this](KRTTimerBase&) { ++calls; })->StopAndCallCompleteDelegate();
    EXPECT_EQ(calls, 1);
}

TEST_F(TimerTest, CallbacksMayStartAndReplaceTimers) {
    std::shared_ptr<KRTTimerBase> timer;
    const KRTTimerBase::OnTimerCompleteCallback again = [&](KRTTimerBase&) {
        timer = std::make_shared<KRTCountdownTimer>(0.0f, [this](KRTTimerBase&) { ++calls; });
        timer->Start();
    };
    timer = std::make_shared<KRTCountdownTimer>(0.0f, again);
    timer->Start();
    Pass(0.1f);
    EXPECT_EQ(calls, 0);
    Pass(0.1f);
    EXPECT_EQ(calls, 1);
}

TEST_F(TimerTest, EndsWhenTheOwnerOfItsCallbackIsDestroyed) {
    struct Owner : Tracked {
        void Hear(KRTTimerBase&) {}
    };
    auto owner = std::make_unique<Owner>();
    const std::weak_ptr<KRTTimerBase> timer =
        std::make_shared<KRTIntervalTimer>(1.0f, KRTTimerBase::OnTimerCompleteCallback(owner.get(), &Owner::Hear))
            ->Start();
    Pass(1.0f);
    EXPECT_FALSE(timer.expired());
    owner.reset();
    Pass(1.0f, 3);
    EXPECT_TRUE(timer.expired());
}

}  // namespace

}  // namespace KRT
