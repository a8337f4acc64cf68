#include "platform/base/vectors.h"

#include <gtest/gtest.h>

namespace engine {

namespace {

void ExpectNear(Vec3 argActual, Vec3 argExpected) {
    EXPECT_NEAR(argActual.x, argExpected.x, 1e-3f);
    EXPECT_NEAR(argActual.y, argExpected.y, 1e-3f);
    EXPECT_NEAR(argActual.z, argExpected.z, 1e-3f);
}

TEST(Quaternion, ReturnsEulerAnglesFrom0ToBelow360Degrees) {
    for (const Vec3 angles : {Vec3{0, 0, 0}, Vec3{0, 0, 90}, Vec3{0, 0, 270}, Vec3{30, 200, 310}, Vec3{0, 180, 0}}) {
        ExpectNear(Quaternion::Euler(angles).ToEuler(), angles);
    }
    ExpectNear(Quaternion::Euler({0, 0, 90}) * Vec3(1, 0, 0), {0, 1, 0});
    ExpectNear(Quaternion::Euler({0, 0, -90}).ToEuler(), {0, 0, 270});
}

TEST(Transform, InverseRestoresPoints) {
    const Transform outer = Transform::From({1, 2, 3}, Quaternion::Euler({10, 20, 30}), {2, 3, 4});
    const Transform inner = Transform::From({-5, 0, 1}, Quaternion::Euler({0, 0, 75}), {1, -1, 1});
    const Transform both = outer * inner;
    ExpectNear(both.Point({1, 1, 1}), outer.Point(inner.Point({1, 1, 1})));
    ExpectNear(both.Inverse().Point(both.Point({4, 5, 6})), {4, 5, 6});
}

}  // namespace

}  // namespace engine
