#pragma once

#include "platform/base/tracked.h"
#include "platform/base/vectors.h"
#include "platform/draw/bitmap.h"

#include <memory>
#include <string>
#include <vector>

namespace engine {

class Application;
class AudioKeeper;
class MemorySurface;
class OnlyCopy;
class Renderer;
class ScreenKeeper;
class Surface;
class Window;

// Somebody who plays from a list: what happens just before which frame.
struct ScriptedInput {
    enum class Kind { Down, Move, Up, Back };
    int frame = 1;  // the first one is 1
    Kind kind = Kind::Down;
    Vec2 position;  // pixels from the upper left, as one reads them off a picture
};

struct RunOptions {
    std::string title = "Tessaron";
    bool offscreen = false;               // no display: the device's own size, a clock that is stepped, no sound device
    bool landscape = false;               // the screen lies on its side at first
    int width = 0, height = 0;            // a window of that shape at first, whatever the device's own; 0 for that one
    double secondsPerFrame = 1.0 / 60.0;  // of the stepped clock
    std::vector<ScriptedInput> script;
    OnlyCopy* copy = nullptr;  // answers what later copies of the program call
    bool endsProgram = false;  // nothing is drawn after this loop
};

// Runs frames: input, replies of other threads, pointer events, the application, layout, drawing, freeing.
// Nothing that throws in one of them ends the loop.
class MainLoop {
public:
    // Opens the window in the shape of TheDevice(). Throws where there is no display for it.
    explicit MainLoop(RunOptions argOptions);
    ~MainLoop();  // ends the application, if Run hasn't

    // Frame after frame at the target rate, until the player or the program quits.
    void Run();

    // One frame. False once it is time to end. Offscreen nothing is drawn before somebody wants the picture.
    bool RunFrame();

    // The stage as it stands now, with so many times the screen's pixels along each side; no time goes on.
    Bitmap TakePicture(int argScale = 1);

    double secondsPerFrame;                                 // of the stepped clock
    MemorySurface* Memory() const { return memory.get(); }  // what offscreen runs have in place of a window

private:
    void AdvanceClock();
    void CollectInput();
    void AnswerCalls();
    void Play(const ScriptedInput& argStep);
    void FollowSurface();
    void SetFocus(bool argHasFocus);
    void SetPaused(bool argPaused);
    void RunStage();
    void StartApplication();
    void Notify(const char* argWhat, void (Application::*argMethod)());
    void Notify(const char* argWhat, void (Application::*argMethod)(bool), bool argValue);
    void Show();
    void End();

    RunOptions options;
    std::unique_ptr<Window> window;      // offscreen only once there is a picture to take
    std::unique_ptr<Renderer> renderer;  // likewise
    std::unique_ptr<AudioKeeper> audio;  // none offscreen
    std::unique_ptr<MemorySurface> memory;
    Surface* surface = nullptr;  // the window or the memory
    std::unique_ptr<ScreenKeeper> keeper;
    Ref<Application> started;
    int frame = 0;
    bool hasFocus = false;
    bool paused = false;
    bool fullScreen = false;
    bool ended = false;
    double frameBegan = 0.0;
};

}  // namespace engine
