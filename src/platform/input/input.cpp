#include "platform/input/input.h"

#include <algorithm>
#include <utility>

namespace engine {

void Input::AddTouch(int argId, TouchPhase argPhase, Vec2 argPosition, bool argIsRepeatedClick) {
    touchEvents.push_back({argId, argPhase, argPosition, argIsRepeatedClick});
}

void Input::AddKey(Key argKey, bool argDown) {
    keyEvents.push_back({argKey, argDown});
    if (argKey == Key::Backspace && argDown) AddText("\b");
}

void Input::AddText(const std::string& argText) {
    nextTyped += argText;
}

void Input::AddMouse(Vec2 argPosition) {
    nextMouse = argPosition;
}

void Input::AddWheel(Vec2 argNotches) {
    nextWheel += argNotches;
}

void Input::CancelAll() {
    touchEvents.clear();
    keyEvents.clear();
    for (const Touch& touch : touches) {
        if (touch.IsDown()) AddTouch(touch.id, TouchPhase::Cancelled, touch.position);
    }
    for (std::size_t i = 0; i < keys.size(); ++i) {
        if (keys[i].isDown) AddKey(static_cast<Key>(i), false);
    }
}

void Input::Sample() {
    SampleTouches();
    SampleKeys();
    typed = std::exchange(nextTyped, {});
    wheel = std::exchange(nextWheel, {});
    mouse = nextMouse;
}

void Input::SampleTouches() {
    std::erase_if(touches, [](const Touch& argTouch) { return !argTouch.IsDown(); });
    for (Touch& touch : touches) {
        touch.phase = TouchPhase::Still;
        touch.movement = {};
    }

    std::vector<TouchEvent> later;
    for (const TouchEvent& event : touchEvents) {
        const auto isSame = [&](const auto& argOther) { return argOther.id == event.id; };
        const auto touch = std::find_if(touches.begin(), touches.end(), isSame);
        // A movement after a press waits, too, so that the press is reported at the right position.
        const bool hasChanged = touch != touches.end() && (touch->phase == TouchPhase::Began || !touch->IsDown());
        // Without multi-touch, the next touch begins after the end of the last one has been reported.
        const Touch* other = isMultiTouchEnabled || touch != touches.end() || touches.empty() ? nullptr : &touches[0];
        const bool isBehind = std::any_of(later.begin(), later.end(), [&](const TouchEvent& argEarlier) {
            return !isMultiTouchEnabled || isSame(argEarlier);
        });
        if (hasChanged || isBehind || (other && !other->IsDown())) {
            later.push_back(event);
        } else if (event.phase == TouchPhase::Began) {
            // If the finger is already down, its end event was lost, and the touch continues.
            if (touch == touches.end() && !other) {
                touches.push_back({event.id, event.phase, event.position, {}, event.isRepeatedClick});
            }
        } else if (touch != touches.end()) {
            touch->phase = event.phase;
            touch->movement += event.position - touch->position;
            touch->position = event.position;
        }
    }
    touchEvents = std::move(later);
}

void Input::SampleKeys() {
    for (KeyState& key : keys) key.wentDown = key.wentUp = false;

    std::vector<KeyEvent> later;
    for (const KeyEvent& event : keyEvents) {
        KeyState& key = keys[Index(event.key)];
        const bool waits = std::any_of(later.begin(), later.end(),
                                       [&](const KeyEvent& argOther) { return argOther.key == event.key; });
        if (waits || key.wentDown || key.wentUp) {
            later.push_back(event);
        } else {
            (event.down ? key.wentDown : key.wentUp) = event.down || key.isDown;
            key.isDown = event.down;
        }
    }
    keyEvents = std::move(later);
}

Input& TheInput() {
    static Input input;
    return input;
}

}  // namespace engine
