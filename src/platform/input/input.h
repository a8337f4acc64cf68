#pragma once

#include "platform/base/vectors.h"

#include <array>
#include <cstdint>
#include <string>
#include <utility>
#include <vector>

namespace engine {

enum class TouchPhase { Began, Moved, Still, Ended, Cancelled };

// One finger in this frame; pixels from the lower left. The mouse is a finger while its main button is held. One that
// ended may have moved as well.
struct Touch {
    static constexpr int kMouse = -1;

    int id = 0;
    TouchPhase phase = TouchPhase::Began;
    Vec2 position;
    Vec2 movement;                 // since the frame before
    bool isRepeatedClick = false;  // the second half of the mouse's double click, which clicks nothing

    bool IsDown() const { return phase != TouchPhase::Ended && phase != TouchPhase::Cancelled; }
};

enum class Key { Back, Enter, Backspace, Delete, Left, Right, Up, Down, Home, End, Tab, Count };

// What the player did, sampled once a frame. A finger or key changes at most once between two frames: what came faster
// waits, so that a short tap in a slow frame is seen down in one frame and up in the next.
class Input {
public:
    // Those that ended in this frame included; in the order in which they began.
    const std::vector<Touch>& Touches() const { return touches; }
    // Off, there is one touch at a time: fingers that land beside it count only when they are set down anew.
    bool isMultiTouchEnabled = true;
    // When the mouse's last click came that may have a second half, in milliseconds of the window; 0 for none.
    std::uint32_t clickedAt = 0;

    bool IsDown(Key argKey) const { return keys[Index(argKey)].isDown; }
    bool WentDown(Key argKey) const { return keys[Index(argKey)].wentDown; }  // also for each repeat of a held key
    bool WentUp(Key argKey) const { return keys[Index(argKey)].wentUp; }
    const std::string& TypedText() const { return typed; }  // with a '\b' wherever Backspace came in between

    // Whether it went down, which nobody who asks later in this frame hears of: for whatever lies over everything else.
    bool TakePress(Key argKey) { return std::exchange(keys[Index(argKey)].wentDown, false); }

    // Where a mouse is, also with no button held; far outside without one.
    Vec2 MousePosition() const { return mouse; }
    Vec2 WheelMovement() const { return wheel; }  // notches; y is positive away from the player

    // --- What happened, from the window or from a script; it shows with the next sample ---
    void AddTouch(int argId, TouchPhase argPhase, Vec2 argPosition, bool argIsRepeatedClick = false);
    void AddKey(Key argKey, bool argDown);
    void AddText(const std::string& argText);
    void AddMouse(Vec2 argPosition);
    void AddWheel(Vec2 argNotches);
    // Ends every touch and key, when the window loses them.
    void CancelAll();

    // Begins a frame.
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
    std::vector<TouchEvent> touchEvents;  // in order, since the last sample or waiting for the next
    std::array<KeyState, static_cast<std::size_t>(Key::Count)> keys;
    std::vector<KeyEvent> keyEvents;
    std::string typed, nextTyped;
    Vec2 mouse{-1e6f, -1e6f}, nextMouse{-1e6f, -1e6f};
    Vec2 wheel, nextWheel;
};

// The program's one source of input.
Input& TheInput();

}  // namespace engine
