#pragma once

#include "platform/base/families.h"

#include <string>

namespace engine {

// Receives the notifications of the main loop. One component of the main scene implements it and registers itself when
// it wakes: TheProgram().SetApplication(this).
//
// All components have woken before StartApplication, which is called before the first RunFrame and HandleAppFocus.
// Exceptions are logged, and the loop continues.
class Application {
public:
    virtual ~Application() = default;

    virtual void StartApplication() {}
    virtual void RunFrame() {}  // once per frame, after pointer events and before layout
    virtual void HandleAppPause(bool /*argPaused*/) {}
    virtual void HandleAppFocus(bool /*argHasFocus*/) {}
    virtual void HandleAppQuit() {}
    virtual void OnDeepLinkActivated(const std::string& /*argLink*/) {}  // not for the link that starts the program
    // Called by the application itself, in the first frame in which TheProgram().HasSplashScreenFinished().
    virtual void OnEngineSplashScreenDismissed() {}
};

}  // namespace engine
