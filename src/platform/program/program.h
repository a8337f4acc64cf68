#pragma once

#include "platform/base/listeners.h"
#include "platform/draw/bitmap.h"
#include "platform/program/application.h"

#include <string>
#include <vector>

namespace engine {

// What code above asks of the running program, and what it may ask for. The main loop acts on it.
class Program {
public:
    // A component that wakes in the main scene hands itself over; null where there is none.
    void SetApplication(Application* argApplication) { application = argApplication; }

    // --- Frames ---
    int TargetFrameRate() const { return targetFrameRate; }
    void SetTargetFrameRate(int argFramesPerSecond);                 // kept between 10 and 60
    bool HasSplashScreenFinished() const { return splashFinished; }  // once a frame has been shown

    // --- Links ---
    // The address that the program was opened with; empty for none.
    std::string LaunchAddress() const;
    // One that arrives while it runs; the application hears of it in the next frame.
    void ActivateLink(const std::string& argLink);
    // Shows a page of the web or the store outside. False for any other kind of address, and where nothing opens it.
    bool OpenAddress(const std::string& argAddress);
    // Begins a letter outside, to a "mailto:" address. Only for those that the game itself writes: they can attach
    // files.
    bool OpenLetter(const std::string& argAddress);
    // The same for a page that the program came with: data/pages/NAME.html. False where there is none of that name.
    bool OpenPage(const std::string& argName);
    static bool HasPage(const std::string& argName);

    // --- Pictures ---
    // The stage as it stands now, with so many times the screen's pixels along each side. Empty where no loop runs.
    Bitmap TakePicture(int argScale = 1) const { return takePicture(argScale); }

    // --- Memory ---
    // Whoever keeps things that nobody needs now drops them.
    void UnloadUnusedAssets() { onUnloadUnusedAssets.Trigger(); }
    Listeners<> onUnloadUnusedAssets;

    void Quit() { quitting = true; }  // after this frame

private:
    friend class MainLoop;

    Ref<Application> application;
    int targetFrameRate = 60;
    bool splashFinished = false;
    bool quitting = false;
    Callback<Bitmap(int)> takePicture;
    std::vector<std::string> links;
};

Program& TheProgram();

}  // namespace engine
