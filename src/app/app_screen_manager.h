#pragma once

#include "app/singleton.h"
#include "foundation/event.h"
#include "platform/device/screen.h"

#include <string>

namespace KRT {

// Size, orientation and safe area of the screen, with events for their changes. Updated after timers, before input.
class KRTAppScreenManager : public KRTStatelessManagerBehaviour<KRTAppScreenManager> {
public:
    // The orientations that the player allows. Saved as a number in the settings.
    enum class ScreenOrientationLock { Portrait = 0, Landscape = 1, Auto = 2 };

    bool IsPortrait() const { return lastScreenWidth < lastScreenHeight; }
    bool IsLandscape() const { return lastScreenHeight < lastScreenWidth; }
    bool IsTablet() const { return IsDeviceTablet(); }
    static bool IsDeviceTablet();  // by the size in inches; also works without a manager
    ScreenOrientation CurrentOrientation() const { return lastScreenOrientation; }

    Rect GetSafeAreaRect() const { return TheScreen().SafeArea(); }  // in pixels from the lower left
    bool DeviceHasSafeArea() const;
    static float GetTargetScreenSizeFactor();  // long side divided by short side
    static Vec2 GetScreenDimensionsInInches();

    void LockScreenOrientation(ScreenOrientationLock argLockOption);
    void LockOrientationAndTurnWindow(ScreenOrientationLock argLockOption);  // for the player's own choice
    void RememberScreenOrientationAndUnlock();  // the next lock returns to this orientation if it can

    void SetApplicationFullscreen(bool argFullscreen);
    bool ShouldShowAndroidFullscreenSetting() const;

    KRTEvent<int, int> onScreenSizeChanged;  // width and height in pixels; also triggered by rotation
    KRTEvent<ScreenOrientation> onOrientationChanged;

    void TriggerScreenChangeEvents();
    // The phone's description of its system bars and notches, as raw text.
    void AndroidWindowInsetsChanged(const std::string& argWindowInsets);
    const std::string& AndroidWindowInsets() const { return androidWindowInsets; }

    void DoFirstUpdate() override;
    void DoUpdate(KRTTimeVals argTimeVals) override;

protected:
    void RegisterInstance() override;

private:
    void RecordScreenState();

    int lastScreenWidth = -1;
    int lastScreenHeight = -1;
    Rect lastSafeArea;
    ScreenOrientation lastScreenOrientation = ScreenOrientation::Portrait;
    ScreenOrientation rememberedScreenOrientation = ScreenOrientation::Portrait;
    std::string androidWindowInsets;
};

}  // namespace KRT
