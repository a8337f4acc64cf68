#pragma once

#include "platform/base/listeners.h"
#include "platform/base/vectors.h"

#include <array>
#include <utility>

namespace engine {

struct DeviceProfile;

// Saved games store these numbers.
enum class ScreenOrientation { Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight, AutoRotation };

// The screen of the game, in pixels from the lower left. The main loop updates it at the start of a frame.
class Screen {
public:
    int Width() const { return width; }
    int Height() const { return height; }
    float Density() const { return density; }  // pixels per inch
    Rect SafeArea() const { return safeArea; }
    ScreenOrientation Orientation() const { return orientation; }  // never AutoRotation

    // Turns the screen in the next frame and keeps it there. With AutoRotation the player can turn it to all allowed
    // sides instead; if the current side is not allowed, the screen turns to the first allowed one.
    void SetOrientation(ScreenOrientation argOrientation);
    void AllowOrientation(ScreenOrientation argOrientation, bool argAllowed);
    bool IsOrientationAllowed(ScreenOrientation argOrientation) const;

    // Called when the player turns the game. The window then turns with it, even if the player has resized it before,
    // unless the desktop refuses. When the screen turns for other reasons, a resized window keeps its shape.
    void TurnWindow() { turnsWindow = true; }

    bool fullScreen = false;

    // Called at the end of Show, so that canvases take their new size.
    Listeners<> onShown;

    // --- For the main loop ---
    ScreenOrientation NextOrientation() const;  // the orientation that the screen should have now
    bool HasAutoRotation() const { return automatic; }
    bool TakeWindowTurn() { return std::exchange(turnsWindow, false); }
    // Sets the orientation and the size in pixels. Density and safe area are scaled from those of the device.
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

constexpr bool IsPortrait(ScreenOrientation argOrientation) {
    return argOrientation == ScreenOrientation::Portrait || argOrientation == ScreenOrientation::PortraitUpsideDown;
}

// The program's one screen.
Screen& TheScreen();

}  // namespace engine
