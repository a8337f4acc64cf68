#pragma once

#include "platform/base/listeners.h"
#include "platform/draw/bitmap.h"
#include "platform/program/application.h"

#include <string>
#include <vector>

namespace engine {

// The state of the running program, and requests to the main loop.
class Program {
public:
    // Called by a component of the main scene when it wakes. May be null.
    void SetApplication(Application* argApplication) { application = argApplication; }

    // --- Frames ---
    int TargetFrameRate() const { return targetFrameRate; }
    void SetTargetFrameRate(int argFramesPerSecond);                 // clamped to the range of 10 to 60
    bool HasSplashScreenFinished() const { return splashFinished; }  // true after the first frame

    // --- Links ---
    // The address with which the program was opened, or the last one that was opened since. Empty if there is none.
    std::string LaunchAddress() const;
    // Called when an address is opened while the program runs. The application is notified before its next RunFrame.
    void ActivateLink(const std::string& argLink);
    // Opens a web or store page outside the program. Returns false for any other address, or if it cannot be opened.
    bool OpenAddress(const std::string& argAddress);
    // Opens a "mailto:" address in the player's mail program. Use it only for addresses that the game itself has
    // written, because others could attach files.
    bool OpenMail(const std::string& argAddress);
    // Opens a page that is shipped with the program: data/pages/NAME.html. Returns false if there is no such page.
    bool OpenPage(const std::string& argName);
    static bool HasPage(const std::string& argName);

    // --- Pictures ---
    // Draws the current stage with argScale times the screen's width and height. Returns an empty picture if no main
    // loop is running.
    Bitmap TakePicture(int argScale = 1) const { return takePicture(argScale); }

    // --- Memory ---
    // Calls all listeners that release assets which are not in use.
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
