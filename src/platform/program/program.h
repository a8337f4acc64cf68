#pragma once

#include "platform/base/callback.h"
#include "platform/program/application.h"

#include <string>

namespace engine {

// What code above asks of the running program, and what it may ask for. The main loop acts on it.
class Program {
public:
    // --- The application ---
    void SetApplication(Application* argApplication);  // a tracked object
    Application* GetApplication() const { return application.Get(); }

    // --- Frames ---
    int TargetFrameRate() const { return targetFrameRate; }
    void SetTargetFrameRate(int argFramesPerSecond);  // kept between 10 and 60
    bool HasSplashScreenFinished() const { return splashFinished; }  // once a frame has been shown

    // --- Links ---
    // The address that the program was opened with; empty for none.
    const std::string& LaunchAddress() const { return launchAddress; }
    // Shows a web or store page outside; false for any other kind of address.
    bool OpenAddress(const std::string& argAddress);

    // --- Ending ---
    void Quit() { quitting = true; }        // after this frame
    void MoveToBackground() { minimizing = true; }
    // Frees what nobody holds any more. Listeners drop their caches.
    void UnloadUnusedAssets();
    Callback<void()> onUnloadUnusedAssets;

private:
    friend class MainLoop;

    Ref<Application> application;
    int targetFrameRate = 60;
    bool splashFinished = false;
    bool quitting = false;
    bool minimizing = false;
    std::string launchAddress;
};

Program& TheProgram();

}  // namespace engine
