#pragma once

#include "platform/base/vectors.h"

#include <string>

namespace engine {

class Settings;

// The simulated device. Each value can be changed by the setting device.NAME.
struct DeviceProfile {
    std::string kind = "phone";  // or "tablet"; determines the default values

    // In pixels, in portrait orientation; the density in pixels per inch.
    int width = 1080, height = 1920;
    float density = 480.0f;
    float insetLeft = 0.0f, insetTop = 0.0f, insetRight = 0.0f, insetBottom = 0.0f;  // outside the safe area

    std::string country = "US";
    std::string language = "en";  // empty for the desktop's language
    std::string systemVersion = "33";
    std::string systemRelease = "13";
    std::string brand = "Example";
    std::string model = "Example Phone";
    std::string device = "phone";
    std::string processor;  // the machine's own by default
    std::string graphics = "OpenGL ES 3";
    int memoryInMegabytes = 4096;
    bool hasNetwork = true;
    bool usesMobileData = false;  // instead of Wi-Fi

    std::string deviceId = "0123456789abcdef";
    std::string advertisingId;  // empty if the player does not allow one
    bool limitsAdTracking = false;

    std::string productName = "Tessaron";
    std::string package = "com.example.tessaron";
    std::string appVersion = "1.0.0";
    int versionCode = 1;
};

DeviceProfile ReadDeviceProfile(const Settings& argSettings);

// Adds the desktop's language and country to the settings, unless these contain others.
void UseDesktopLocale(Settings& argSettings);

// The simulated device. The program sets it before anything else starts; tests may change it.
DeviceProfile& TheDevice();

}  // namespace engine
