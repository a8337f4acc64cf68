#pragma once

#include "platform/base/listeners.h"
#include "platform/base/vectors.h"

#include <array>
#include <utility>

namespace engine {

struct DeviceProfile;

// Saved games store these numbers.
enum class ScreenOrientation { Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight, AutoRotation };

// What the game is shown on, in pixels from the lower left. The main loop keeps it up to date; a change reaches it at
// the start of a frame.
class Screen {
public:
    int Width() const { return width; }
    int Height() const { return height; }
    float Density() const { return density; }  // pixels an inch; 0 where unknown
    Rect SafeArea() const { return safeArea; }
    ScreenOrientation Orientation() const { return orientation; }  // the side that is up; never AutoRotation

    // Turns to a side in the next frame and stays there. With AutoRotation the player turns the screen, among the sides
    // that are allowed; where the side that is up isn't, the first allowed one comes up.
    void SetOrientation(ScreenOrientation argOrientation);
    void AllowSide(ScreenOrientation argSide, bool argAllowed);
    bool IsSideAllowed(ScreenOrientation argSide) const;

    // The player has turned the game: its window follows, also one that was pulled to another shape, unless the desktop
    // decides on it. Whatever else turns the screen leaves such a window as it is.
    void TurnWindow() { turnsWindow = true; }

    bool fullScreen = false;

    // At the end of every Show: canvases take their new size in it.
    Listeners<> onShown;

    // --- For the main loop ---
    ScreenOrientation NextOrientation() const;  // the side that should be up now
    bool TurnsWithPlayer() const { return automatic; }
    bool TakeWindowTurn() { return std::exchange(turnsWindow, false); }
    // This side is up on a screen of so many pixels. Density and safe area are the device's, in proportion.
    void Show(ScreenOrientation argOrientation, int argWidth, int argHeight, const DeviceProfile& argDevice);

private:
    int width = 1080, height = 1920;
    float density = 480.0f;
    Rect safeArea{0.0f, 0.0f, 1080.0f, 1920.0f};
    ScreenOrientation orientation = ScreenOrientation::Portrait;
    ScreenOrientation wanted = ScreenOrientation::Portrait;
    bool automatic = true;
    bool turnsWindow = false;
    std::array<bool, 4> allowed{true, true, true, true};
};

constexpr bool IsPortrait(ScreenOrientation argSide) {
    return argSide == ScreenOrientation::Portrait || argSide == ScreenOrientation::PortraitUpsideDown;
}

// The program's one screen.
Screen& TheScreen();

}  // namespace engine
