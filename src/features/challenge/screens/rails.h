#pragma once

#include "ui/kit.h"

// The frame of the calendar and the trophy room, in phone units.
namespace QDZ::rails {

inline constexpr float kWidth = 2048.0f;  // of an upright phone

// Places a node by its centre, measured from the upper left corner of an area that is kWidth wide and argHeight high.
inline Place At(Vec2 argMiddle, Vec2 argSize, float argHeight) {
    return Center(argSize, {argMiddle.x - kWidth / 2.0f, argHeight / 2.0f - argMiddle.y});
}

// A column for the whole screen. Its children are laid out from the bottom up, and drawn in the same order.
Build FrameTemplate(const Build& argScreen, const KRTLayout& argLayout);

struct Header {
    Build rail;
    Ref<KRTTMPButton> help, close;
};
Header HeaderTemplate(const Build& argColumn);

// A month or year, between two arrow buttons that change it.
struct Stepper {
    Ref<Label> name;
    Ref<KRTTMPButton> previous, next;
};
inline constexpr float kStepperHeight = 240.0f;
Stepper StepperTemplate(const Build& argColumn, bool argTakesSpareRoom = false);

// The place of a sheet, between the margins of a phone's width.
inline constexpr float kSheetWidth = 1830.0f, kSheetLeft = 96.0f;
inline Place Sheet(float argFromTop = 0.0f, float argFromBottom = 0.0f) {
    return Fill(
        {.left = kSheetLeft, .bottom = argFromBottom, .right = kWidth - kSheetLeft - kSheetWidth, .top = argFromTop});
}

// The place of one of two sheets side by side.
enum class Side { Left, Right };
Place Half(Side argSide);

}  // namespace QDZ::rails
