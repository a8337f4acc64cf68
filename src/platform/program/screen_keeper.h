#pragma once

#include "platform/device/screen.h"
#include "platform/program/surface.h"

namespace engine {

// Keeps TheScreen() true to its surface. The surface belongs to the player, who may pull it to any size, also to one
// that lies where the game stands. It is asked for another shape only when the player turns the game, or when the game
// turns by itself and nobody has chosen another size than it was opened in.
class ScreenKeeper {
public:
    // Somebody may have chosen a shape already, other than the device's.
    ScreenKeeper(Surface& argSurface, bool argLandscape, bool argIsShapeChosen);

    static Surface::Size ShapeOfDevice(bool argLandscape);

    // Once a frame. True when the screen has changed. Another size counts at once, but while a window is being pulled
    // only now and then: everything would be laid out anew with every pixel.
    bool Update(double argSeconds);

    static constexpr double kRestSeconds = 0.2;

private:
    bool FollowTurn();
    void Show(ScreenOrientation argSide);
    // The surface's own, but for a thin strip, as desktops that tile their windows may leave: no game has room in it,
    // so it has the last picture, squeezed.
    Surface::Size SizeToShow() const;

    Surface& surface;
    bool isShapeChosen;
    Surface::Size shown;
    double followedAt = -kRestSeconds;
};

}  // namespace engine
