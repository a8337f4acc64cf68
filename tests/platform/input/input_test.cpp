#include "platform/input/input.h"

#include <gtest/gtest.h>

namespace engine {

namespace {

// Returns the touches of the next frames, each as a letter for its phase and its x position.
std::string Frames(Input& argInput, int argCount) {
    std::string frames;
    for (int i = 0; i < argCount; ++i) {
        argInput.Sample();
        for (const Touch& touch : argInput.Touches()) {
            frames += "BMSEC"[static_cast<int>(touch.phase)] + std::to_string(static_cast<int>(touch.position.x));
        }
        frames += ' ';
    }
    return frames;
}

TEST(Input, KeyPressedBetweenTwoFramesIsDownForOneFrame) {
    Input input;
    input.AddKey(Key::Back, true);
    input.AddKey(Key::Back, false);
    input.Sample();
    EXPECT_TRUE(input.WentDown(Key::Back) && !input.WentUp(Key::Back) && input.IsDown(Key::Back));
    input.Sample();
    EXPECT_TRUE(!input.WentDown(Key::Back) && input.WentUp(Key::Back) && !input.IsDown(Key::Back));
    input.Sample();
    EXPECT_FALSE(input.WentUp(Key::Back));
}

// Two taps between two frames, each with a small movement. Each tap begins at the position where the finger was
// pressed.
TEST(Input, TapsInASlowFrameAreReportedInSequence) {
    Input input;
    for (const float x : {10.0f, 20.0f}) {
        input.AddTouch(0, TouchPhase::Began, {x, 0});
        input.AddTouch(0, TouchPhase::Moved, {x + 3, 0});
        input.AddTouch(0, TouchPhase::Ended, {x + 5, 0});
    }
    EXPECT_EQ(Frames(input, 5), "B10 E15 B20 E25  ");
}

TEST(Input, FingersAreIndependentAndCanAllBeCancelled) {
    Input input;
    input.AddTouch(1, TouchPhase::Began, {1, 0});
    input.AddTouch(2, TouchPhase::Began, {2, 0});
    input.AddTouch(1, TouchPhase::Ended, {1, 0});
    EXPECT_EQ(Frames(input, 3), "B1B2 E1S2 S2 ");
    input.AddTouch(2, TouchPhase::Moved, {5, 0});
    input.CancelAll();
    EXPECT_EQ(Frames(input, 2), "C2  ");
}

// A second finger is ignored until it is lifted and pressed again, even after the first one is lifted.
TEST(Input, IgnoresOtherFingersWithoutMultiTouch) {
    Input input;
    input.isMultiTouchEnabled = false;
    input.AddTouch(1, TouchPhase::Began, {1, 0});
    input.AddTouch(2, TouchPhase::Began, {2, 0});
    EXPECT_EQ(Frames(input, 1), "B1 ");
    input.AddTouch(2, TouchPhase::Moved, {3, 0});
    input.AddTouch(1, TouchPhase::Ended, {1, 0});
    EXPECT_EQ(Frames(input, 2), "E1  ");
    input.AddTouch(2, TouchPhase::Moved, {4, 0});
    input.AddTouch(2, TouchPhase::Ended, {4, 0});
    input.AddTouch(2, TouchPhase::Began, {5, 0});
    EXPECT_EQ(Frames(input, 1), "B5 ");

    // Between two frames, one finger may follow the other.
    input.AddTouch(2, TouchPhase::Ended, {5, 0});
    input.AddTouch(1, TouchPhase::Began, {6, 0});
    input.AddTouch(1, TouchPhase::Ended, {7, 0});
    EXPECT_EQ(Frames(input, 4), "E5 B6 E7  ");
}

}  // namespace

}  // namespace engine
