#include "platform/program/screen_keeper.h"

#include "platform/device/profile.h"

#include <algorithm>

namespace engine {

namespace {

bool IsPortrait(Surface::Size argSize) {
    return argSize.width <= argSize.height;
}

// The side that comes up when the player turns the screen to this shape.
ScreenOrientation SideOfShape(bool argPortrait) {
    const ScreenOrientation usual = argPortrait ? ScreenOrientation::Portrait : ScreenOrientation::LandscapeLeft;
    const ScreenOrientation other =
        argPortrait ? ScreenOrientation::PortraitUpsideDown : ScreenOrientation::LandscapeRight;
    return !TheScreen().IsSideAllowed(usual) && TheScreen().IsSideAllowed(other) ? other : usual;
}

}  // namespace

ScreenKeeper::ScreenKeeper(Surface& argSurface, bool argLandscape, Surface::Size argShape) : surface(argSurface) {
    if (argShape.width > 0) {
        surface.SetShape(argShape.width, argShape.height);
    } else {
        Shape(!argLandscape);
    }
    Show(argLandscape ? ScreenOrientation::LandscapeLeft : ScreenOrientation::Portrait);
}

bool ScreenKeeper::Update(double argSeconds) {
    const ScreenOrientation next = TheScreen().NextOrientation();
    if (next != TheScreen().Orientation()) {
        TurnTo(next);
        return true;
    }

    const Surface::Size size = surface.PixelSize();
    if (size != pulled) {
        pulled = size;
        pulledAt = argSeconds;
    }
    if (size == shown || argSeconds - pulledAt < kStillSeconds) return false;

    const bool turned = IsPortrait(size) != engine::IsPortrait(next);
    const ScreenOrientation side = turned ? SideOfShape(IsPortrait(size)) : next;
    Show(TheScreen().TurnsWithPlayer() && TheScreen().IsSideAllowed(side) ? side : next);
    return true;
}

void ScreenKeeper::TurnTo(ScreenOrientation argSide) {
    const bool portrait = engine::IsPortrait(argSide);
    if (portrait != IsPortrait(surface.PixelSize())) Shape(portrait);
    Show(argSide);
}

void ScreenKeeper::Shape(bool argPortrait) {
    const auto [shorter, longer] = std::minmax({TheDevice().width, TheDevice().height});
    surface.SetShape(argPortrait ? shorter : longer, argPortrait ? longer : shorter);
}

void ScreenKeeper::Show(ScreenOrientation argSide) {
    shown = pulled = surface.PixelSize();
    TheScreen().Show(argSide, shown.width, shown.height, TheDevice());
}

}  // namespace engine
