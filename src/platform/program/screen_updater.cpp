#include "platform/program/screen_updater.h"

#include "platform/device/profile.h"

#include <algorithm>

namespace engine {

namespace {

bool IsPortrait(Surface::Size argSize) {
    return argSize.width <= argSize.height;
}

// The orientation after the player has turned the screen to portrait or landscape.
ScreenOrientation OrientationOfShape(bool argPortrait) {
    const ScreenOrientation usual = argPortrait ? ScreenOrientation::Portrait : ScreenOrientation::LandscapeLeft;
    const ScreenOrientation other =
        argPortrait ? ScreenOrientation::PortraitUpsideDown : ScreenOrientation::LandscapeRight;
    return !TheScreen().IsOrientationAllowed(usual) && TheScreen().IsOrientationAllowed(other) ? other : usual;
}

// The orientation for a surface of this size. It matches the shape of the surface if the player may turn the screen
// that way.
ScreenOrientation OrientationFor(Surface::Size argSize) {
    const ScreenOrientation next = TheScreen().NextOrientation();
    const bool portrait = IsPortrait(argSize);
    if (!TheScreen().HasAutoRotation() || portrait == engine::IsPortrait(next)) return next;
    const ScreenOrientation side = OrientationOfShape(portrait);
    return TheScreen().IsOrientationAllowed(side) ? side : next;
}

}  // namespace

ScreenUpdater::ScreenUpdater(Surface& argSurface, bool argLandscape, bool argIsShapeChosen)
    : surface(argSurface), isShapeChosen(argIsShapeChosen), shown(ShapeOfDevice(argLandscape)) {
    Show(argLandscape ? ScreenOrientation::LandscapeLeft : ScreenOrientation::Portrait);
}

Surface::Size ScreenUpdater::ShapeOfDevice(bool argLandscape) {
    const auto [shorter, longer] = std::minmax({TheDevice().width, TheDevice().height});
    return argLandscape ? Surface::Size{longer, shorter} : Surface::Size{shorter, longer};
}

bool ScreenUpdater::Update(double argSeconds) {
    if (UpdateOrientation()) return true;

    const Surface::Size size = SizeToShow();
    if (size == shown || argSeconds - resizedAt < kResizeInterval) return false;
    resizedAt = argSeconds;
    Show(OrientationFor(size));
    return true;
}

bool ScreenUpdater::UpdateOrientation() {
    const bool byPlayer = TheScreen().TakeWindowTurn();
    const ScreenOrientation side = OrientationFor(shown);
    if (!byPlayer && side == TheScreen().Orientation()) return false;
    const bool fits = engine::IsPortrait(side) == IsPortrait(surface.PixelSize());
    const bool isChosen = isShapeChosen || !surface.HasRequestedSize();
    if (!fits && (byPlayer || !isChosen)) {
        const auto [width, height] = ShapeOfDevice(!engine::IsPortrait(side));
        surface.SetShape(width, height);
        isShapeChosen = false;
    }
    Show(side);
    return true;
}

void ScreenUpdater::Show(ScreenOrientation argOrientation) {
    shown = SizeToShow();
    TheScreen().Show(argOrientation, shown.width, shown.height, TheDevice());
}

Surface::Size ScreenUpdater::SizeToShow() const {
    constexpr int kMaxAspectRatio = 10;
    const Surface::Size size = surface.PixelSize();
    const auto [shorter, longer] = std::minmax({size.width, size.height});
    return longer > kMaxAspectRatio * shorter ? shown : size;
}

}  // namespace engine
