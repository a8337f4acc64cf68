#pragma once

#include "platform/base/tracked.h"
#include "platform/base/vectors.h"
#include "platform/draw/bitmap.h"

#include <memory>
#include <string>
#include <vector>

namespace engine {

class Application;
class AudioOutputSwitch;
class MemorySurface;
class SingleInstance;
class Renderer;
class ScreenUpdater;
class Surface;
class Window;

// An input event that is simulated just before a frame.
struct ScriptedInput {
    enum class Kind { Down, Move, Up, Back };
    int frame = 1;  // counted from 1
    Kind kind = Kind::Down;
    Vec2 position;  // in pixels from the upper left, as in image viewers
};

struct RunOptions {
    std::string title = "Tessaron";
    bool offscreen = false;               // without display and sound, with a simulated clock
    bool landscape = false;               // starts in landscape orientation
    int width = 0, height = 0;            // initial shape of the window, or the size offscreen; 0 for the device's
    double secondsPerFrame = 1.0 / 60.0;  // of the simulated clock
    std::vector<ScriptedInput> script;
    SingleInstance* copy = nullptr;  // receives the calls of later copies of the program
    bool endsProgram = false;        // no other loop follows, so textures need not be kept
};

// Runs the frames of the program: input, replies of other threads, pointer events, the application, layout, drawing,
// and freeing of destroyed nodes. Exceptions are logged, and the loop continues.
class MainLoop {
public:
    // Opens the window, by default in the shape of TheDevice(). Throws if there is no display.
    explicit MainLoop(RunOptions argOptions);
    ~MainLoop();  // ends the application, unless Run has done so

    // Runs frames at the target rate until the player or the program quits.
    void Run();

    // Runs one frame. Returns false once the program should end. Offscreen, nothing is drawn until TakePicture.
    bool RunFrame();

    // Draws the current stage with argScale times the screen's width and height. No time passes.
    Bitmap TakePicture(int argScale = 1);

    double secondsPerFrame;                                 // of the simulated clock
    MemorySurface* Memory() const { return memory.get(); }  // replaces the window offscreen, otherwise null

private:
    void AdvanceClock();
    void CollectInput();
    void HandleLaterInstances();
    void Play(const ScriptedInput& argStep);
    void HandleSurfaceChanges();
    void SetFocus(bool argHasFocus);
    void SetPaused(bool argPaused);
    void RunStage();
    void StartApplication();
    void Notify(const char* argWhat, void (Application::*argMethod)());
    void Notify(const char* argWhat, void (Application::*argMethod)(bool), bool argValue);
    void Show();
    void End();

    RunOptions options;
    std::unique_ptr<Window> window;            // in offscreen runs null until a picture is taken
    std::unique_ptr<Renderer> renderer;        // likewise
    std::unique_ptr<AudioOutputSwitch> audio;  // null offscreen
    std::unique_ptr<MemorySurface> memory;
    Surface* surface = nullptr;  // points to window or memory
    std::unique_ptr<ScreenUpdater> screenUpdater;
    Ref<Application> started;
    int frame = 0;
    bool hasFocus = false;
    bool paused = false;
    bool fullScreen = false;
    bool ended = false;
    double frameBegan = 0.0;
};

}  // namespace engine
