#pragma once

#include "platform/base/families.h"

#include <string>

namespace engine {

// What the main loop tells the program that runs in it. One component of the main scene implements this and hands
// itself over when it wakes: TheProgram().SetApplication(this).
//
// Everything wakes before the start, and the start comes before the first frame and the first gain of focus. An
// exception ends the notification that threw it, is logged, and the loop goes on.
class Application {
public:
    virtual ~Application() = default;

    virtual void StartApplication() {}
    virtual void RunFrame() {}  // once a frame, after pointer events and before layout
    virtual void HandleAppPause(bool /*argPaused*/) {}
    virtual void HandleAppFocus(bool /*argHasFocus*/) {}
    virtual void HandleAppQuit() {}
    virtual void OnDeepLinkActivated(const std::string& /*argLink*/) {}  // those that come while it runs
    // Called by the application itself, in the frame in which it finds TheProgram().HasSplashScreenFinished().
    virtual void OnEngineSplashScreenDismissed() {}
};

}  // namespace engine
