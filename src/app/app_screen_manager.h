#pragma once

#include "app/singleton.h"
#include "foundation/event.h"
#include "platform/device/screen.h"

#include <string>

namespace KRT {

// The screen that the game is on, and who wants to know when it changes. Updated after timers, before input.
class KRTAppScreenManager : public KRTStatelessManagerBehaviour<KRTAppScreenManager> {
public:
    // How the player may turn the screen. Settings hold these by value.
    enum class ScreenOrientationLock { Portrait = 0, Landscape = 1, Auto = 2 };

    bool IsPortrait() const { return lastScreenWidth < lastScreenHeight; }
    bool IsLandscape() const { return lastScreenHeight < lastScreenWidth; }
    bool IsTablet() const { return IsDeviceTablet(); }
    static bool IsDeviceTablet();  // by inches, also before there is a manager
    ScreenOrientation CurrentOrientation() const { return lastScreenOrientation; }

    Rect GetSafeAreaRect() const { return TheScreen().SafeArea(); }  // pixels from the lower left
    bool DeviceHasSafeArea() const;
    static float GetTargetScreenSizeFactor();  // long side by short side
    static Vec2 GetScreenDimensionsInInches();

    void LockScreenOrientation(ScreenOrientationLock argLockOption);
    void TurnByPlayer(ScreenOrientationLock argLockOption);  // locks it, and the game's window turns as well
    void RememberScreenOrientationAndUnlock();               // the next lock comes back to the side that is up now

    void SetApplicationFullscreen(bool argFullscreen);
    bool ShouldShowAndroidFullscreenSetting() const;

    KRTEvent<int, int> onScreenSizeChanged;  // pixels: width, height; raised for turns as well
    KRTEvent<ScreenOrientation> onOrientationChanged;

    void TriggerScreenChangeEvents();
    // What the phone says about its bars and notches, in its own words.
    void AndroidWindowInsetsChanged(const std::string& argWindowInsets);
    const std::string& AndroidWindowInsets() const { return androidWindowInsets; }

    void DoFirstUpdate() override;
    void DoUpdate(KRTTimeVals argTimeVals) override;

protected:
    void RegisterInstance() override;

private:
    void Record();

    int lastScreenWidth = -1;
    int lastScreenHeight = -1;
    Rect lastSafeArea;
    ScreenOrientation lastScreenOrientation = ScreenOrientation::Portrait;
    ScreenOrientation rememberedScreenOrientation = ScreenOrientation::Portrait;
    std::string androidWindowInsets;
};

}  // namespace KRT
