#pragma once

#include "ui/kit.h"

// The frame that the calendar and the trophy room share, in the units of a phone: what lies on it is measured from the
// middle of a phone's width, 2048.
namespace QDZ::rails {

inline constexpr float kWidth = 2048.0f;

// The middle of something, from the upper left of a phone's width, in a place of this height.
inline Place At(Vec2 argMiddle, Vec2 argSize, float argHeight) {
    return Center(argSize, {argMiddle.x - kWidth / 2.0f, argHeight / 2.0f - argMiddle.y});
}

// A column for everything, from the foot upwards: what comes first is drawn first and stands last.
Build FrameTemplate(const Build& argScreen, const KRTLayout& argLayout);

struct Header {
    Build rail;
    Ref<KRTTMPButton> help, close;
};
Header HeaderTemplate(const Build& argColumn);

// A name between two arrows: a month, a year.
struct Turner {
    Ref<Label> name;
    Ref<KRTTMPButton> previous, next;
};
inline constexpr float kTurnerHeight = 240.0f;
Turner TurnerTemplate(const Build& argColumn, bool argTakesSpareRoom = false);

// A sheet's place between the margins of a phone's width.
inline constexpr float kSheetWidth = 1830.0f, kSheetLeft = 96.0f;
inline Place Sheet(float argFromTop = 0.0f, float argFromBottom = 0.0f) {
    return Fill(
        {.left = kSheetLeft, .bottom = argFromBottom, .right = kWidth - kSheetLeft - kSheetWidth, .top = argFromTop});
}

// One of two sheets side by side.
enum class Side { Left, Right };
Place Half(Side argSide);

}  // namespace QDZ::rails
