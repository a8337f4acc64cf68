#pragma once

#include "platform/device/screen.h"
#include "platform/program/surface.h"

namespace engine {

// Keeps TheScreen() true to its surface. The surface belongs to the player, who may pull it to any size, also to one that
// lies where the game stands. It is asked for another shape at the start and when the player turns the game; and when the
// game turns by itself, as long as nobody has chosen another size.
class ScreenKeeper {
public:
    // Asks for a surface of the device's shape, or of this one if it has a size.
    ScreenKeeper(Surface& argSurface, bool argLandscape, Surface::Size argShape = {});

    // Once a frame. True when the screen has changed. The first of several sizes counts at once, and then the one that
    // has been still for a moment: a window that is being pulled would lay everything out anew with every pixel.
    bool Update(double argSeconds);

    static constexpr double kStillSeconds = 0.2;

private:
    bool FollowTurn();
    void Shape(bool argPortrait);
    void Show(ScreenOrientation argSide);

    Surface& surface;
    bool isShapedByUs = false;
    Surface::Size shown;
    Surface::Size pulled;  // the size that the surface has had since pulledAt
    double pulledAt = -kStillSeconds;
};

}  // namespace engine
