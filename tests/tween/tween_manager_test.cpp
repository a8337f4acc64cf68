#include "support/expected_log.h"
#include "tween/tween_fixture.h"

#include <stdexcept>

namespace KRT {

namespace {

using Style = KRTTweenerBase::PlayStyle;

void ExpectFactors(const std::vector<float>& argApplied, const std::vector<float>& argExpected) {
    ASSERT_EQ(argApplied.size(), argExpected.size());
    for (std::size_t i = 0; i < argApplied.size(); ++i)
        EXPECT_NEAR(argApplied[i], argExpected[i], 1e-5f) << "step " << i;
}

TEST_F(TweenTest, AppliesTheFactorsOfEachPlayStyle) {
    struct Case {
        const char* name;
        float duration, delay, step;
        int steps;
        Style style;
        float runtimeLimit;
        std::vector<float> factors;  // the first factor is applied at the start
        int completions;
    };
    const float forever = KRTTweenerBase::kForever;
    for (const Case& row : {
             Case{"once", 1, 0, 0.25f, 6, Style::Once, forever, {0, 0, 0.25f, 0.5f, 0.75f, 1, 1}, 1},
             Case{"no time at all", 0, 0, 0, 1, Style::Once, forever, {0, 1}, 1},
             Case{"hardly any", 0.00005f, 0, 0.1f, 2, Style::Once, forever, {0, 1, 1}, 1},
             Case{"after a delay", 1, 0.5f, 0.2f, 4, Style::Once, forever, {0.1f}, 0},
             Case{"there and back",
                  1,
                  0,
                  0.3f,
                  9,
                  Style::PingPongOnce,
                  forever,
                  {0, 0, 0.3f, 0.6f, 0.9f, 0.8f, 0.5f, 0.2f, 0},
                  1},
             Case{"again and again", 1, 0, 0.3f, 5, Style::Loop, forever, {0, 0, 0.3f, 0.6f, 0.9f, 0.2f}, 0},
             Case{"for a while", 1, 0, 0.4f, 9, Style::PingPong, 2, {0, 0, 0.4f, 0.8f, 0.8f, 0.4f, 0}, 1},
         }) {
        SCOPED_TRACE(row.name);
        applied.clear();
        completions = 0;
        const auto tweener = Recorder(row.duration, row.delay, row.style, row.runtimeLimit);
        tweener->Start();
        Step(row.step, row.steps);
        ExpectFactors(applied, row.factors);
        EXPECT_EQ(completions, row.completions);
        tweener->Remove(false, false);
    }
}

TEST_F(TweenTest, CallsTheCreatorFirstAndCleansUpInTheNextUpdate) {
    std::string log;
    auto tweener = KRTGenericTweener::GetPooledTween(KRTGenericTweener::OnTween(), 0.0f, 0.0f, KRTTweenEasing::Linear,
                                                     [&log] { log += "creator "; });
    tweener->onTweenBegan.Add([&log] { log += "began "; });
    tweener->onTweenCompleted.Add([&log] { log += "other "; });
    tweener->onTweenCleanup.Add([&log](KRTTweenerBase&) { log += "cleanup "; });
    tweener->Start();
    EXPECT_TRUE(tweener->TweenRunning());
    Step(0.1f);
    EXPECT_EQ(log, "began creator other ");
    EXPECT_FALSE(tweener->TweenRunning());
    Step(0.1f, 3);
    EXPECT_EQ(log, "began creator other cleanup ");
}

TEST_F(TweenTest, StopsRemovedTweenersInPlaceOrAtTheirEnd) {
    for (const bool toEnd : {false, true}) {
        applied.clear();
        completions = 0;
        const auto tweener = Recorder(1);
        tweener->Start();
        Step(0.25f, 2);
        tweener->Remove(toEnd, toEnd);
        tweener->Remove(true, true);  // too late, ignored
        Step(0.25f, 3);
        EXPECT_EQ(applied.back(), toEnd ? 1.0f : 0.25f);
        EXPECT_EQ(completions, toEnd ? 1 : 0);
    }
}

TEST_F(TweenTest, StopsTweenersReturnedToThePool) {
    const auto tweener = KRTFloatValueTweener::GetPooledTween(
        0.0f, 10.0f, [this](float argValue) { applied.push_back(argValue); }, 1.0f, 0.0f, KRTTweenEasing::Linear,
        [this] { ++completions; });
    tweener->Start();
    Step(0.25f, 2);
    tweener->ReturnToPool();
    Step(0.25f, 8);
    EXPECT_EQ(applied.back(), 2.5f);
    EXPECT_EQ(completions, 0);
    EXPECT_FALSE(tweener->TweenRunning());
}

TEST_F(TweenTest, UpdatesOtherTweenersIfOneThrows) {
    expected_log::Expect("Exception during tween's DoUpdate function");
    auto broken = KRTGenericTweener::Create(
        [](float, bool argFinished) {
            if (argFinished) throw std::runtime_error("broken");
        },
        0.0f);
    broken->Start();
    Recorder(0)->Start();
    Step(0.1f);
    EXPECT_EQ(completions, 1);
    broken->Remove(false, false);
}

TEST_F(TweenTest, StartsTweenersAddedDuringAnUpdateInTheNextOne) {
    auto second = Recorder(0);
    auto first = KRTGenericTweener::CreateTimer(0.0f, [&] { second->Start(); });
    first->Start();
    Step(0.1f);
    EXPECT_EQ(completions, 0);
    EXPECT_TRUE(KRTTweenManager::instance->IsTweenerWaitingToStart(second));
    Step(0.1f);
    EXPECT_EQ(completions, 1);
}

TEST_F(TweenTest, ReportsWhetherATweenerNeedsTheFullFrameRate) {
    KRTTweenManager& manager = *KRTTweenManager::instance;
    const auto tweener = Recorder(1);
    tweener->Start();
    EXPECT_TRUE(manager.AreBlockFrameRateTweenersActive());
    tweener->blockFrameRateLimiter = false;
    Step(0.1f);
    EXPECT_FALSE(manager.AreBlockFrameRateTweenersActive());
}

}  // namespace

}  // namespace KRT
