#include "features/challenge/screens/rails.h"

#include <algorithm>

namespace QDZ::rails {

namespace {

// About the size of a phone at 16:9, and of a tablet at 4:3, in phone units.
constexpr Vec2 kMinPortrait{kWidth, 3600.0f}, kMinLandscape{3900.0f, 2900.0f};

// Scales the screen down in windows that are smaller than any device.
class SmallWindowScaler : public Component {
public:
    struct Parts {
        float scale;  // used if there is enough room
        Vec2 least;   // in phone units
    };
    explicit SmallWindowScaler(const Parts& argParts) : parts(argParts) {}

protected:
    void Enable() override { RectChanged(); }
    void RectChanged() override {
        RectNode& units = GetRect();
        const Vec2 room = units.ParentRect()->Size();
        const float scale = std::min({parts.scale, room.x / parts.least.x, room.y / parts.least.y});
        const float beyond = (1.0f / scale - 1.0f) / 2.0f;
        units.SetAnchors({-beyond, -beyond}, {1.0f + beyond, 1.0f + beyond});
        units.SetLocalScale({scale, scale, 1.0f});
    }

private:
    const Parts parts;
};

}  // namespace

Build FrameTemplate(const Build& argScreen, const KRTLayout& argLayout) {
    const float scale = kit::BarScaleFor(argLayout);
    const Vec2 least = argLayout.orientation == KRTLayout::Portrait ? kMinPortrait : kMinLandscape;
    const Build units = kit::PhoneUnits(argScreen, scale);
    units.Attach<SmallWindowScaler>({.scale = scale, .least = least});
    return units.AsGroup(Flow::Column, {.stretch = true, .backwards = true});
}

Header HeaderTemplate(const Build& argColumn) {
    constexpr float kHeight = 300.0f, kInwards = 40.0f;
    constexpr Vec2 kDisc{kit::kDiscSize, kit::kDiscSize};
    const Build header = argColumn.Add("header", FlowingWide(kHeight));
    header.Picture("rail",
                   Fill({.left = -kit::kBeyondScreen, .right = -kit::kBeyondScreen, .top = -kit::kBeyondScreen}),
                   {.sprite = "header"});
    const Ref<KRTTMPButton> help =
        kit::DiscButton(header, "help", Pinned(Pin::Left, kDisc, {kInwards, 2.0f}), "disc_help");
    const Ref<KRTTMPButton> close =
        kit::DiscButton(header, "close", Pinned(Pin::Right, kDisc, {kInwards, 2.0f}), "disc_close");
    return {header, help, close};
}

Stepper StepperTemplate(const Build& argColumn, bool argTakesSpareRoom) {
    constexpr float kScale = 0.86f, kFromMiddle = 830.0f, kRoom = 1300.0f;
    constexpr Vec2 kDisc{kit::kDiscSize, kit::kDiscSize};
    constexpr Vec2 kSize{kWidth, kStepperHeight};
    const Build row = argColumn.Add(
        "stepper", Flowing({.min = kSize, .preferred = kSize, .flexible = {-1.0f, argTakesSpareRoom ? 1.0f : 0.0f}}));
    const auto arrow = [&](const char* name, const char* picture, float across) {
        const auto button = kit::DiscButton(row, name, Center(kDisc, {across, 0.0f}), picture);
        button.GetNode().SetLocalScale({kScale, kScale, 1.0f});
        button->SetColors({.disabled = Color().WithAlpha(0.4f)});
        return button;
    };
    const auto name = row.Text("name", Center({kRoom, 200.0f}),
                               {.size = kit::kTitleSize,
                                .color = kit::kIvory,
                                .font = Font::Title(),
                                .wraps = false,
                                .smallestSize = kit::kTitleSize * 0.7f});
    return {name, arrow("previous", "disc_back", -kFromMiddle - 9.0f), arrow("next", "disc_next", kFromMiddle - 9.0f)};
}

Place Half(Side argSide) {
    constexpr float kBetween = 86.0f;
    Place place = Strip(Edge::Left, kWidth);
    place.anchorMin.x = place.anchorMax.x = place.pivot.x = 0.5f;
    place.position.x = (argSide == Side::Left ? -0.5f : 0.5f) * (kSheetWidth + kBetween);
    return place;
}

}  // namespace QDZ::rails
