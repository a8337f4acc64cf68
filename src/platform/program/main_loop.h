#pragma once

#include "platform/base/vectors.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace engine {

class Window;

// Somebody who plays from a list: what happens before which frame.
struct ScriptedInput {
    enum class Kind { Down, Move, Up, Back };
    int frame = 0;  // the first frame is 1
    Kind kind = Kind::Down;
    Vec2 position;  // pixels from the lower left
    int finger = 0;
};

struct RunOptions {
    std::string title = "Tessaron";
    bool offscreen = false;         // no display: a fixed size, a stepped clock and no sound device
    int frames = 0;                 // ends after so many; 0 runs until someone quits
    double secondsPerFrame = 1.0 / 60.0;  // of the stepped clock
    std::string png;                // where the last frame goes
    std::vector<ScriptedInput> script;
    std::string launchAddress;
};

// Runs frames: input, replies of other threads, pointer events, the application, layout, drawing, freeing.
// Nothing that throws in one of them ends the loop.
class MainLoop {
public:
    // Opens the window in the shape of TheDevice(), or none in offscreen runs.
    explicit MainLoop(RunOptions argOptions);
    ~MainLoop();

    // Until the player or the program quits; the exit code.
    int Run();

    // One frame; offscreen it is drawn only when argDrawn. False once it is time to end.
    bool RunFrame(bool argDrawn = true);

    // The last frame that was drawn.
    bool SavePng(const std::string& argPath);

private:
    void ApplyScript();
    void CollectEvents();
    void FollowOrientation();
    void FollowSize();
    void Notify(const char* argWhat, const std::function<void()>& argCall);
    void Sleep();

    RunOptions options;
    std::unique_ptr<Window> window;
    bool started = false;
    bool hasFocus = false;
    bool toldFocus = false;
    bool paused = false;
    int frame = 0;
    double frameBegan = 0.0;
};

}  // namespace engine
