#pragma once

#include "platform/device/screen.h"
#include "platform/program/surface.h"

namespace engine {

// Keeps TheScreen() true to its surface. The surface belongs to the player, who may pull it to any size, also to one
// that lies where the game stands. It is asked for another shape at the start and when the player turns the game; and
// when the game turns by itself, as long as nobody has chosen another size.
class ScreenKeeper {
public:
    // Asks for a surface of the device's shape, or of this one if it has a size.
    ScreenKeeper(Surface& argSurface, bool argLandscape, Surface::Size argShape = {});

    // Once a frame. True when the screen has changed. Another size counts at once, but while a window is being pulled
    // only now and then: everything would be laid out anew with every pixel.
    bool Update(double argSeconds);

    static constexpr double kRestSeconds = 0.2;

private:
    bool FollowTurn();
    void Shape(bool argPortrait);
    void Show(ScreenOrientation argSide);

    Surface& surface;
    bool isShapedByUs = false;
    Surface::Size shown;
    double followedAt = -kRestSeconds;
};

}  // namespace engine
