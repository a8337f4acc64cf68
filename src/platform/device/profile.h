#pragma once

#include "platform/base/vectors.h"

#include <string>

namespace engine {

class Settings;

// The device that the program takes itself to be running on. All of it may be set in the settings, as device.NAME.
struct DeviceProfile {
    std::string kind = "phone";  // or "tablet"; gives the values that the settings leave out

    // Held upright, in pixels.
    int width = 1080, height = 1920;
    float density = 480.0f;
    float insetLeft = 0.0f, insetTop = 0.0f, insetRight = 0.0f, insetBottom = 0.0f;  // outside the safe area

    std::string country = "US";
    std::string language = "en";  // empty: the desktop's own
    std::string systemVersion = "33";
    std::string systemRelease = "13";
    std::string brand = "Example";
    std::string model = "Example Phone";
    std::string device = "phone";
    std::string processor;  // the machine's own, unless set
    std::string graphics = "OpenGL ES 3";
    int memoryInMegabytes = 4096;
    bool hasNetwork = true;
    bool usesMobileData = false;  // and no Wi-Fi

    std::string deviceId = "0123456789abcdef";
    std::string advertisingId;  // empty where the player allows none
    bool limitsAdTracking = false;

    std::string productName = "Tessaron";
    std::string package = "com.example.tessaron";
    std::string appVersion = "1.0.0";
    int versionCode = 1;
};

DeviceProfile ReadDeviceProfile(const Settings& argSettings);

// Speaks the desktop's language and lives in its country, where the settings leave that open.
void FollowDesktopLocale(Settings& argSettings);

// Who we run as. The program fills it before anything else starts; tests may change it.
DeviceProfile& TheDevice();

}  // namespace engine
