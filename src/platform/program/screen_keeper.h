#pragma once

#include "platform/device/screen.h"
#include "platform/program/surface.h"

namespace engine {

// Keeps TheScreen() true to its surface. The surface belongs to the player, who may pull it to any size, also to one that
// lies where the game stands: it is asked for another shape at the start and when the game turns, and else left alone.
class ScreenKeeper {
public:
    // Asks for a surface of the device's shape, or of this one if it has a size.
    ScreenKeeper(Surface& argSurface, bool argLandscape, Surface::Size argShape = {});

    // Once a frame. True when the screen has changed. A size counts once it has been still for a moment: a window that
    // is being pulled larger would lay everything out anew with every pixel.
    bool Update(double argSeconds);

    static constexpr double kStillSeconds = 0.2;

private:
    void TurnTo(ScreenOrientation argSide);
    void Shape(bool argPortrait);
    void Show(ScreenOrientation argSide);

    Surface& surface;
    Surface::Size shown;
    Surface::Size pulled;  // the size that the surface has had since pulledAt
    double pulledAt = 0.0;
};

}  // namespace engine
