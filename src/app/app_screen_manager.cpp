#include "app/app_screen_manager.h"

#include "platform/device/profile.h"

#include <algorithm>
#include <cmath>

namespace KRT {

namespace {

constexpr float kSquarishRatio = 1.4f;
constexpr float kSquarishTabletInches = 5.0f;
constexpr float kTabletInches = 7.0f;

bool AreSame(float argA, float argB) {
    return std::abs(argA - argB) < 0.0001f;
}

}  // namespace

// By the device, not by its window, which a player may pull to any size.
bool KRTAppScreenManager::IsDeviceTablet() {
    const DeviceProfile& device = TheDevice();
    if (device.density <= 0.0f) return false;
    const auto [shorter, longer] = std::minmax({static_cast<float>(device.width), static_cast<float>(device.height)});
    const float inches = Vec2{shorter, longer}.Length() / device.density;
    return inches >= (longer / shorter < kSquarishRatio ? kSquarishTabletInches : kTabletInches);
}

bool KRTAppScreenManager::IsTablet() const {
    if (!tabletChecked) {
        isTablet = IsDeviceTablet();
        tabletChecked = true;
    }
    return isTablet;
}

bool KRTAppScreenManager::DeviceHasSafeArea() const {
    const Rect safe = GetSafeAreaRect();
    return !(AreSame(safe.x, 0.0f) && AreSame(safe.y, 0.0f) &&
             AreSame(safe.width, static_cast<float>(TheScreen().Width())) &&
             AreSame(safe.height, static_cast<float>(TheScreen().Height())));
}

float KRTAppScreenManager::GetTargetScreenSizeFactor() {
    const auto [shorter, longer] = std::minmax({TheScreen().Width(), TheScreen().Height()});
    return static_cast<float>(longer) / static_cast<float>(shorter);
}

void KRTAppScreenManager::DoUpdate(KRTTimeVals) {
    const Screen& screen = TheScreen();
    if (screen.Width() == lastScreenWidth && screen.Height() == lastScreenHeight &&
        screen.Orientation() == lastScreenOrientation) {
        return;
    }
    TriggerScreenChangeEvents();
}

void KRTAppScreenManager::TriggerScreenChangeEvents() {
    lastScreenWidth = TheScreen().Width();
    lastScreenHeight = TheScreen().Height();
    lastScreenOrientation = TheScreen().Orientation();
    onScreenSizeChanged.Trigger(lastScreenWidth, lastScreenHeight);
}

}  // namespace KRT
