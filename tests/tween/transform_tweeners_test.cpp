#include "tween/transform_tweeners.h"
#include "tween/curve_tweeners.h"
#include "tween/tween_fixture.h"

namespace KRT {

namespace {

class TransformTweenersTest : public TweenTest {
protected:
    Node& target = TheStage().Root().AddChild("target");

    void ExpectPosition(Vec3 argExpected) {
        EXPECT_NEAR((target.LocalPosition() - argExpected).Length(), 0.0f, 1e-3f)
            << target.LocalPosition().x << ", " << target.LocalPosition().y;
    }
};

TEST_F(TransformTweenersTest, OvershootAndInterpolateAnglesDirectly) {
    const auto position =
        KRTPositionTweener::Create(Vec3(0, 0), Vec3(10, 0), &target, false, 1.0f, 0.0f, KRTTweenEasing::BackOut);
    position->SampleTween(0.58f, false);
    EXPECT_GT(target.LocalPosition().x, 10.9f);
    const auto rotation = KRTRotationTweener::Create(Vec3(0, 0, 350), Vec3(0, 0, 10), &target, false, 1.0f);
    rotation->SampleTween(0.5f, false);
    EXPECT_NEAR(target.LocalEuler().z, 180.0f, 0.01f);
}

TEST_F(TransformTweenersTest, ShakeAroundTheStartAndReturnToIt) {
    target.SetLocalPosition({100, 0});
    const auto shake = KRTShakeTween::Create(2, Vec3(5, 0), &target, 1.0f);
    const float places[] = {95, 105, 95, 105, 95};
    for (int i = 0; i < 5; ++i) {
        shake->SampleTween(static_cast<float>(i) * 0.25f, false);
        ExpectPosition({places[i], 0});
    }
    shake->EndTween(true, false);
    ExpectPosition({100, 0});
}

TEST_F(TransformTweenersTest, BounceBackToTheOriginalScale) {
    target.SetLocalScale({2, 2, 2});
    const auto bounce = KRTBounceTweener::Create(&target, 1.0f);
    bounce->SampleTween(0.35f, false);
    EXPECT_NEAR(target.LocalScale().x, 1.8f, 1e-4f);
    bounce->SampleTween(1.2f, true);
    EXPECT_NEAR(target.LocalScale().x, 2.0f, 1e-4f);
}

TEST_F(TransformTweenersTest, StayOnABezierCurveDespiteOvershoot) {
    const auto tweener = KRTBezierCurvePositionTweener::Create(KRTBezierCurve({0, 0}, {0, 10}, {10, 0}), &target, false,
                                                               1.0f, 0.0f, KRTTweenEasing::BackOut);
    tweener->SampleTween(0.58f, false);
    ExpectPosition({10, 0});
    tweener->easing = KRTTweenEasing::Linear;
    tweener->SampleTween(0.5f, false);
    ExpectPosition({2.5f, 5});
}

TEST_F(TransformTweenersTest, DeviateFromAStraightLineByACurve) {
    struct Case {
        Vec3 to;
        float factor;
        Vec3 expected;
    };
    for (const Case& row : {Case{{4, 0}, 0.5f, {2, 0.5f}}, Case{{4, 0}, 1.0f, {4, 1}}, Case{{0, 4}, 0.5f, {-0.5f, 2}},
                            Case{{-4, 0}, 0.5f, {-2, -0.5f}}, Case{{0, 0}, 0.5f, {0, 0.5f}}}) {
        const auto tweener = KRTPositionAlongCurveTweener::Create(Vec3(), row.to, &target, nullptr, false, 1.0f);
        tweener->SampleTween(row.factor, false);
        ExpectPosition(row.expected);
    }
}

TEST_F(TransformTweenersTest, CompleteEvenIfTheirTargetIsDestroyed) {
    const auto tweener = KRTPositionTweener::GetPooledTween(Vec3(), Vec3(1, 1), &target, true, 0.5f, 0.0f,
                                                            KRTTweenEasing::Linear, [this] { ++completions; });
    tweener->Start();
    Step(0.25f, 2);
    target.Destroy();
    TheStage().FreeDestroyed();
    Step(0.25f, 3);
    EXPECT_EQ(completions, 1);
}

TEST_F(TransformTweenersTest, AreFoundByTheirTarget) {
    KRTTweenManager& manager = *KRTTweenManager::instance;
    KRTScaleTweener::GetPooledTween(Vec3(1, 1, 1), Vec3(3, 3, 3), &target, false, 1.0f)->Start();
    KRTShakeTween::GetPooledTween(2, Vec3(5, 0), &target, 1.0f)->Start();
    Step(0.1f);
    EXPECT_EQ(manager.GetTweenersForTarget(&target).size(), 2u);
    EXPECT_EQ(manager.GetTweenersForTarget(static_cast<const Tracked*>(&target)).size(), 2u);
    manager.RemoveTweenersForTarget(&target, true, true);
    Step(0.1f);
    EXPECT_FALSE(manager.HasTweenersForTarget(&target));
    ExpectPosition({0, 0});
    EXPECT_FLOAT_EQ(target.LocalScale().x, 3.0f);
}

}  // namespace

}  // namespace KRT
