#pragma once

#include "platform/device/screen.h"
#include "platform/program/surface.h"

namespace engine {

// Adapts TheScreen() to its surface. The player may resize the surface to any shape, even to a landscape one for a game
// in portrait. The surface is only asked for another shape if the player turns the game, or if the game turns by itself
// and its size was not chosen by the player, the desktop or the command line.
class ScreenUpdater {
public:
    // argIsShapeChosen is true if the surface was opened in another shape than the device's.
    ScreenUpdater(Surface& argSurface, bool argLandscape, bool argIsShapeChosen);

    static Surface::Size ShapeOfDevice(bool argLandscape);

    // Called once per frame. Returns true if the screen has changed. A new size takes effect at once, but only every
    // kResizeInterval while a window is being resized, because it renews the whole layout.
    bool Update(double argSeconds);

    static constexpr double kResizeInterval = 0.2;  // in seconds

private:
    bool UpdateOrientation();
    void Show(ScreenOrientation argOrientation);
    // The surface's size. If the surface is a thin strip, in which no game fits, the previous size is kept, and the
    // picture is squeezed. Desktops that tile their windows may leave such strips.
    Surface::Size SizeToShow() const;

    Surface& surface;
    bool isShapeChosen;
    Surface::Size shown;
    double resizedAt = -kResizeInterval;
};

}  // namespace engine
