#pragma once

#include "app/singleton.h"
#include "foundation/event.h"
#include "platform/device/screen.h"

namespace KRT {

// The screen that the game is on, and who wants to know when it changes. Updated after timers, before input.
class KRTAppScreenManager : public KRTSingletonManagerBehaviour<KRTAppScreenManager> {
public:
    bool IsPortrait() const { return lastScreenWidth < lastScreenHeight; }
    bool IsLandscape() const { return lastScreenHeight < lastScreenWidth; }
    bool IsTablet() const;  // decided once
    static bool IsDeviceTablet();  // by inches, also before there is a manager
    ScreenOrientation CurrentOrientation() const { return lastScreenOrientation; }

    Rect GetSafeAreaRect() const { return TheScreen().SafeArea(); }  // pixels from the lower left
    bool DeviceHasSafeArea() const;
    static float GetTargetScreenSizeFactor();  // long side by short side

    KRTEvent<int, int> onScreenSizeChanged;  // pixels: width, height; raised for turns as well

    void DoFirstUpdate() override { TriggerScreenChangeEvents(); }
    void DoUpdate(KRTTimeVals argTimeVals) override;
    void LoadMyData(KRTIStorageReader&) override {}
    void SaveMyData(KRTIStorageWriter&) override {}

private:
    void TriggerScreenChangeEvents();

    int lastScreenWidth = -1;
    int lastScreenHeight = -1;
    ScreenOrientation lastScreenOrientation = ScreenOrientation::Portrait;
    mutable bool tabletChecked = false;
    mutable bool isTablet = false;
};

}  // namespace KRT
