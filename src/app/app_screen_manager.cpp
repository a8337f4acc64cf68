#include "app/app_screen_manager.h"

#include "app/ad_services.h"
#include "app/device.h"
#include "platform/device/bridge.h"
#include "platform/device/profile.h"

#include <algorithm>
#include <cmath>

namespace KRT {

namespace {

constexpr float kSquarishRatio = 1.4f;
constexpr float kSquarishTabletInches = 5.0f;
constexpr float kTabletInches = 7.0f;

constexpr int MIN_ANDROID_SDK_LEVEL_FOR_IMMERSIVE_MODE = 19;  // older versions can't hide the navigation bar

bool AreAlmostEqual(float argA, float argB) {
    return std::abs(argA - argB) < 0.0001f;
}

bool HasPermanentNavigationBar() {
    return KRTUtil::GetAndroidSDKLevel() < MIN_ANDROID_SDK_LEVEL_FOR_IMMERSIVE_MODE &&
           KRTUtil::IsAndroidSoftNavigationBar();
}

void AllowOrientations(bool argPortrait, bool argLandscape) {
    TheScreen().AllowOrientation(ScreenOrientation::Portrait, argPortrait);
    TheScreen().AllowOrientation(ScreenOrientation::PortraitUpsideDown, argPortrait);
    TheScreen().AllowOrientation(ScreenOrientation::LandscapeLeft, argLandscape);
    TheScreen().AllowOrientation(ScreenOrientation::LandscapeRight, argLandscape);
}

}  // namespace

void KRTAppScreenManager::RegisterInstance() {
    KRTSingletonManagerBehaviour::RegisterInstance();
    rememberedScreenOrientation = TheScreen().Orientation();
    if (instance != this) return;
    bridge::ListenForMessage("AndroidWindowInsetsChanged", {this, &KRTAppScreenManager::AndroidWindowInsetsChanged});
}

// Uses the size of the device, not of its window, which the player can resize.
bool KRTAppScreenManager::IsDeviceTablet() {
    const DeviceProfile& device = TheDevice();
    if (device.density <= 0.0f) return false;
    const auto [shorter, longer] = std::minmax({static_cast<float>(device.width), static_cast<float>(device.height)});
    const float inches = Vec2{shorter, longer}.Length() / device.density;
    return inches >= (longer / shorter < kSquarishRatio ? kSquarishTabletInches : kTabletInches);
}

bool KRTAppScreenManager::DeviceHasSafeArea() const {
    const Rect safe = GetSafeAreaRect();
    return !(AreAlmostEqual(safe.x, 0.0f) && AreAlmostEqual(safe.y, 0.0f) &&
             AreAlmostEqual(safe.width, static_cast<float>(TheScreen().Width())) &&
             AreAlmostEqual(safe.height, static_cast<float>(TheScreen().Height())));
}

float KRTAppScreenManager::GetTargetScreenSizeFactor() {
    return KRTUtil::GetScreenAspectRatio();
}

Vec2 KRTAppScreenManager::GetScreenDimensionsInInches() {
    return Vec2{static_cast<float>(TheScreen().Width()), static_cast<float>(TheScreen().Height())} /
           KRTUtil::GetScreenDPI();
}

// --- Turning ---

void KRTAppScreenManager::LockScreenOrientation(ScreenOrientationLock argLockOption) {
    const ScreenOrientation remembered = rememberedScreenOrientation;
    AllowOrientations(argLockOption != ScreenOrientationLock::Landscape,
                      argLockOption != ScreenOrientationLock::Portrait);
    if (argLockOption == ScreenOrientationLock::Landscape &&
        lastScreenOrientation != ScreenOrientation::LandscapeLeft) {
        TheScreen().SetOrientation(engine::IsPortrait(remembered) ? ScreenOrientation::LandscapeLeft : remembered);
    }
    if (argLockOption == ScreenOrientationLock::Portrait && lastScreenOrientation != ScreenOrientation::Portrait) {
        TheScreen().SetOrientation(engine::IsPortrait(remembered) ? remembered : ScreenOrientation::Portrait);
    }
    TheScreen().SetOrientation(ScreenOrientation::AutoRotation);
}

void KRTAppScreenManager::LockOrientationAndTurnWindow(ScreenOrientationLock argLockOption) {
    LockScreenOrientation(argLockOption);
    TheScreen().TurnWindow();
}

void KRTAppScreenManager::RememberScreenOrientationAndUnlock() {
    rememberedScreenOrientation = lastScreenOrientation;
    LockScreenOrientation(ScreenOrientationLock::Auto);
}

void KRTAppScreenManager::SetApplicationFullscreen(bool argFullscreen) {
    TheScreen().fullScreen = argFullscreen;
}

bool KRTAppScreenManager::ShouldShowAndroidFullscreenSetting() const {
    return KRTUtil::GetAndroidSDKLevel() >= MIN_ANDROID_SDK_LEVEL_FOR_IMMERSIVE_MODE &&
           KRTUtil::IsAndroidSoftNavigationBar();
}

// --- Changes ---

void KRTAppScreenManager::DoFirstUpdate() {
    if (HasPermanentNavigationBar()) SetApplicationFullscreen(false);
    RecordScreenState();
    onScreenSizeChanged.Trigger(lastScreenWidth, lastScreenHeight);
    onOrientationChanged.Trigger(lastScreenOrientation);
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
    const ScreenOrientation before = lastScreenOrientation;
    RecordScreenState();
    onScreenSizeChanged.Trigger(lastScreenWidth, lastScreenHeight);
    if (lastScreenOrientation != before) onOrientationChanged.Trigger(lastScreenOrientation);
}

void KRTAppScreenManager::RecordScreenState() {
    lastScreenWidth = TheScreen().Width();
    lastScreenHeight = TheScreen().Height();
    lastScreenOrientation = TheScreen().Orientation();
    lastSafeArea = GetSafeAreaRect();
}

void KRTAppScreenManager::AndroidWindowInsetsChanged(const std::string& argWindowInsets) {
    // Changes during an ad are ignored, since ads have their own system bars.
    if (KRTIAdServices::IsAdShowing() || argWindowInsets == androidWindowInsets) return;
    androidWindowInsets = argWindowInsets;
    if (GetSafeAreaRect() != lastSafeArea) TriggerScreenChangeEvents();
}

}  // namespace KRT
