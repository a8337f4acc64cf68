#include "tween/easing.h"

#include <gtest/gtest.h>

namespace KRT {

namespace {

TEST(Easing, StartsAtZeroAndEndsAtOne) {
    for (int i = 0; i <= static_cast<int>(KRTTweenEasing::BounceInOut); ++i) {
        const auto easing = static_cast<KRTTweenEasing>(i);
        // The exponential easings deviate by up to a thousandth.
        EXPECT_NEAR(easing::EaseValue(easing, 0.0f), 0.0f, 1.1f / 1024.0f) << i;
        EXPECT_NEAR(easing::EaseValue(easing, 1.0f), 1.0f, 1.1f / 1024.0f) << i;
    }
    EXPECT_EQ(easing::EaseValue(static_cast<KRTTweenEasing>(28), 0.3f), 0.3f);
}

TEST(Easing, HasTheExpectedValuesBetweenItsEnds) {
    struct Case {
        KRTTweenEasing easing;
        float factor, result;
    };
    for (const Case& row :
         {Case{KRTTweenEasing::ElasticOut, 0.5f, 1.015625f}, Case{KRTTweenEasing::BounceOut, 0.5f, 0.765625f},
          Case{KRTTweenEasing::BackIn, 0.42f, -0.1f}, Case{KRTTweenEasing::BackOut, 0.58f, 1.1f},
          Case{KRTTweenEasing::BackInOut, 0.5f, 0.5f}, Case{KRTTweenEasing::ExpoOut, 1.0f, 1023.0f / 1024.0f},
          Case{KRTTweenEasing::QuadInOut, 0.25f, 0.125f}, Case{KRTTweenEasing::SineInOut, 0.5f, 0.5f},
          Case{KRTTweenEasing::QuarticOut, 0.5f, 0.9375f}, Case{KRTTweenEasing::CubeIn, 0.5f, 0.125f}}) {
        EXPECT_NEAR(easing::EaseValue(row.easing, row.factor), row.result, 1e-3f) << static_cast<int>(row.easing);
    }
}

TEST(Easing, BlendsTwoEasingsInTheMiddle) {
    const KRTBlendedTweenEasingCurve curve{KRTTweenEasing::QuadIn, KRTTweenEasing::QuadOut};
    EXPECT_FLOAT_EQ(curve.Evaluate(0.4f), easing::QuadIn(0.4f));
    EXPECT_NEAR(curve.Evaluate(0.475f), (easing::QuadIn(0.475f) + easing::QuadOut(0.475f)) / 2.0f, 1e-5f);
    EXPECT_FLOAT_EQ(curve.Evaluate(0.6f), easing::QuadOut(0.6f));
}

}  // namespace

}  // namespace KRT
