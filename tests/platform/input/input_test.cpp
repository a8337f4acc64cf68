#include "platform/input/input.h"

#include <gtest/gtest.h>

namespace engine {

namespace {

// What fingers show in the next frames: a letter for the phase, and where each is.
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

TEST(Input, AKeyPressedBetweenTwoFramesIsSeenDownAndThenUp) {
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

// Two whole taps, each wandering a little, between two frames: nothing is lost, and a landing shows where it happened.
TEST(Input, TapsInASlowFrameAreSeenOneAfterTheOther) {
    Input input;
    for (const float x : {10.0f, 20.0f}) {
        input.AddTouch(0, TouchPhase::Began, {x, 0});
        input.AddTouch(0, TouchPhase::Moved, {x + 3, 0});
        input.AddTouch(0, TouchPhase::Ended, {x + 5, 0});
    }
    EXPECT_EQ(Frames(input, 5), "B10 E15 B20 E25  ");
}

TEST(Input, FingersAreApartAndAllCanBeCancelled) {
    Input input;
    input.AddTouch(1, TouchPhase::Began, {1, 0});
    input.AddTouch(2, TouchPhase::Began, {2, 0});
    input.AddTouch(1, TouchPhase::Ended, {1, 0});
    EXPECT_EQ(Frames(input, 3), "B1B2 E1S2 S2 ");
    input.AddTouch(2, TouchPhase::Moved, {5, 0});
    input.CancelAll();
    EXPECT_EQ(Frames(input, 2), "C2  ");
}

// Whoever lands beside the one that counts is nobody until set down anew, also once that one has gone.
TEST(Input, OneTouchAtATime) {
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

    // In a slow frame one finger may follow the other.
    input.AddTouch(2, TouchPhase::Ended, {5, 0});
    input.AddTouch(1, TouchPhase::Began, {6, 0});
    input.AddTouch(1, TouchPhase::Ended, {7, 0});
    EXPECT_EQ(Frames(input, 4), "E5 B6 E7  ");
}

}  // namespace

}  // namespace engine
