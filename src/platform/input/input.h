#pragma once

#include "platform/base/vectors.h"

#include <array>
#include <cstdint>
#include <string>
#include <utility>
#include <vector>

namespace engine {

enum class TouchPhase { Began, Moved, Still, Ended, Cancelled };

// One finger in this frame, in pixels from the lower left. The mouse counts as a finger while its main button is held.
// A touch that has ended may have moved, too.
struct Touch {
    static constexpr int kMouse = -1;

    int id = 0;
    TouchPhase phase = TouchPhase::Began;
    Vec2 position;
    Vec2 movement;                 // since the previous frame
    bool isRepeatedClick = false;  // the second press of a mouse's double click, which causes no click

    bool IsDown() const { return phase != TouchPhase::Ended && phase != TouchPhase::Cancelled; }
};

enum class Key { Back, Enter, Backspace, Delete, Left, Right, Up, Down, Home, End, Tab, Count };

// The player's input, sampled once per frame. A finger or key is pressed or released at most once per frame; further
// changes wait. A short tap in a slow frame is therefore down in one frame and up in the next.
class Input {
public:
    // In the order in which they began, including those that ended in this frame.
    const std::vector<Touch>& Touches() const { return touches; }
    // If false, there is only one touch at a time. Fingers that are pressed meanwhile are ignored until they are lifted
    // and pressed again.
    bool isMultiTouchEnabled = true;
    // Time of the mouse click that may be the first half of a double click, in the window's milliseconds; 0 for none.
    std::uint32_t clickedAt = 0;

    bool IsDown(Key argKey) const { return keys[Index(argKey)].isDown; }
    bool WentDown(Key argKey) const { return keys[Index(argKey)].wentDown; }  // also for each repeat of a held key
    bool WentUp(Key argKey) const { return keys[Index(argKey)].wentUp; }
    const std::string& TypedText() const { return typed; }  // contains '\b' for each press of Backspace

    // Like WentDown, but hides the press from later callers in this frame. For screens that cover everything else.
    bool TakePress(Key argKey) { return std::exchange(keys[Index(argKey)].wentDown, false); }

    // Position of the mouse, even while no button is held; far outside the screen if there is no mouse.
    Vec2 MousePosition() const { return mouse; }
    Vec2 WheelMovement() const { return wheel; }  // notches; y is positive away from the player

    // --- Events from the window or from a script; they take effect with the next sample ---
    void AddTouch(int argId, TouchPhase argPhase, Vec2 argPosition, bool argIsRepeatedClick = false);
    void AddKey(Key argKey, bool argDown);
    void AddText(const std::string& argText);
    void AddMouse(Vec2 argPosition);
    void AddWheel(Vec2 argNotches);
    // Ends all touches and key presses. Called when the window loses the focus.
    void CancelAll();

    // Called at the start of each frame.
    void Sample();

private:
    struct TouchEvent {
        int id = 0;
        TouchPhase phase = TouchPhase::Began;
        Vec2 position;
        bool isRepeatedClick = false;
    };
    struct KeyEvent {
        Key key = Key::Back;
        bool down = false;
    };
    struct KeyState {
        bool isDown = false, wentDown = false, wentUp = false;
    };
    static std::size_t Index(Key argKey) { return static_cast<std::size_t>(argKey); }
    void SampleTouches();
    void SampleKeys();

    std::vector<Touch> touches;
    std::vector<TouchEvent> touchEvents;  // in order; new ones, and those that wait for the next sample
    std::array<KeyState, static_cast<std::size_t>(Key::Count)> keys;
    std::vector<KeyEvent> keyEvents;
    std::string typed, nextTyped;
    Vec2 mouse{-1e6f, -1e6f}, nextMouse{-1e6f, -1e6f};
    Vec2 wheel, nextWheel;
};

// Returns the program's only input.
Input& TheInput();

}  // namespace engine
