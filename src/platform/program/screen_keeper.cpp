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

// The side that is up on a surface of this size: the one that its shape has, where the player may turn to it.
ScreenOrientation SideOn(Surface::Size argSize) {
    const ScreenOrientation next = TheScreen().NextOrientation();
    const bool portrait = IsPortrait(argSize);
    if (!TheScreen().TurnsWithPlayer() || portrait == engine::IsPortrait(next)) return next;
    const ScreenOrientation side = SideOfShape(portrait);
    return TheScreen().IsSideAllowed(side) ? side : next;
}

}  // namespace

ScreenKeeper::ScreenKeeper(Surface& argSurface, bool argLandscape, bool argIsShapeChosen)
    : surface(argSurface), isShapeChosen(argIsShapeChosen), shown(ShapeOfDevice(argLandscape)) {
    Show(argLandscape ? ScreenOrientation::LandscapeLeft : ScreenOrientation::Portrait);
}

Surface::Size ScreenKeeper::ShapeOfDevice(bool argLandscape) {
    const auto [shorter, longer] = std::minmax({TheDevice().width, TheDevice().height});
    return argLandscape ? Surface::Size{longer, shorter} : Surface::Size{shorter, longer};
}

bool ScreenKeeper::Update(double argSeconds) {
    if (FollowTurn()) return true;

    const Surface::Size size = SizeToShow();
    if (size == shown || argSeconds - followedAt < kRestSeconds) return false;
    followedAt = argSeconds;
    Show(SideOn(size));
    return true;
}

bool ScreenKeeper::FollowTurn() {
    const bool byPlayer = TheScreen().TakeWindowTurn();
    const ScreenOrientation side = SideOn(shown);
    if (!byPlayer && side == TheScreen().Orientation()) return false;
    const bool fits = engine::IsPortrait(side) == IsPortrait(surface.PixelSize());
    const bool isChosen = isShapeChosen || !surface.HasAskedSize();
    if (!fits && (byPlayer || !isChosen)) {
        const auto [width, height] = ShapeOfDevice(!engine::IsPortrait(side));
        surface.SetShape(width, height);
        isShapeChosen = false;
    }
    Show(side);
    return true;
}

void ScreenKeeper::Show(ScreenOrientation argSide) {
    shown = SizeToShow();
    TheScreen().Show(argSide, shown.width, shown.height, TheDevice());
}

Surface::Size ScreenKeeper::SizeToShow() const {
    constexpr int kLongest = 10;  // times as long as wide
    const Surface::Size size = surface.PixelSize();
    const auto [shorter, longer] = std::minmax({size.width, size.height});
    return longer > kLongest * shorter ? shown : size;
}

}  // namespace engine
