#include "app/frame_rate_limiter.h"

#include "app/ad_services.h"
#include "platform/program/program.h"
#include "support/fresh_stage.h"

namespace KRT {
namespace {

using FrameRateLimiterTest = FreshStage;

class FixedParameters : public Component, public KRTIAdServices {
public:
    explicit FixedParameters(int argNumber) : number(argNumber) {}
    std::string GetAdParamString(const std::string&, const std::string& argDefault) const override {
        return argDefault;
    }
    int GetAdParamInt(const std::string&, int) const override { return number; }
    bool GetAdParamBool(const std::string&, bool argDefault) const override { return argDefault; }
    void RegisterOnAdParamsReadyCB(const Action& argCallback) override { argCallback(); }
    bool IsShowingAd() const override { return false; }
    std::string GetBVXID() override { return "player"; }

private:
    int number;
};

TEST_F(FrameRateLimiterTest, LowersTheFrameRateInStepsUnlessSomethingMoves) {
    KRTFrameRateLimiter limiter(KRTFrameRateLimiter::Steps{{0, 60}, {0, 30}, {5, 15}});
    bool isMoving = true;
    const KRTFrameRateLimiter::Blocker blocker([&] { return isMoving; });
    limiter.AddFrameRateLimiterBlocker(blocker);
    limiter.AddFrameRateLimiterBlocker(blocker);
    const auto rateAfter = [&](float argSeconds) {
        limiter.DoUpdate({argSeconds, argSeconds});
        return TheProgram().TargetFrameRate();
    };
    EXPECT_EQ(rateAfter(1.0f), 60);
    isMoving = false;
    EXPECT_EQ(rateAfter(0.1f), 30);
    EXPECT_EQ(rateAfter(3.0f), 30);
    EXPECT_EQ(rateAfter(1.0f), 15);
    limiter.ResetTimer(30.0f);  // limited to ten seconds
    limiter.ResetTimer(1.0f);   // does not shorten the time
    EXPECT_EQ(rateAfter(9.9f), 60);
    EXPECT_EQ(rateAfter(0.2f), 30);
    limiter.RemoveFrameRateLimiterBlocker(blocker);
    isMoving = true;
    EXPECT_FALSE(limiter.ShouldBeBlocked());
}

TEST_F(FrameRateLimiterTest, ReadsItsLowerFrameRateFromRemoteParameters) {
    struct Case {
        int wanted, rate;
    };
    for (const Case& row : {Case{24, 24}, Case{5, 30}, Case{75, 30}}) {
        Node& node = root.AddChild("parameters");
        KRTIAdServices::instance = &node.Add<FixedParameters>(row.wanted);
        KRTFrameRateLimiter limiter;
        limiter.DoFirstUpdate();
        limiter.DoUpdate({0.1f, 0.1f});
        EXPECT_EQ(TheProgram().TargetFrameRate(), row.rate);
        node.Destroy();
    }
    TheProgram().SetTargetFrameRate(60);
}

}  // namespace
}  // namespace KRT
