#include "platform/device/profile.h"

#include "platform/base/log_sink.h"
#include "platform/files/settings.h"

#include <sys/utsname.h>

#include <cstdlib>

namespace engine {

DeviceProfile ReadDeviceProfile(const Settings& argSettings) {
    DeviceProfile device;
    utsname machine{};
    if (uname(&machine) == 0) device.processor = machine.machine;
    device.kind = argSettings.Text("device.kind", device.kind);
    if (device.kind == "tablet") {
        device.width = 1536;
        device.height = 2048;
        device.density = 264.0f;
        device.model = "Example Tablet";
        device.device = "tablet";
    }

    const std::string prefix = "device.";
    const auto text = [&](const char* argName, std::string& argValue) {
        argValue = argSettings.Text(prefix + argName, argValue);
    };
    const auto whole = [&](const char* argName, int& argValue) {
        argValue = argSettings.Int(prefix + argName, argValue);
    };
    const auto real = [&](const char* argName, float& argValue) {
        argValue = argSettings.Float(prefix + argName, argValue);
    };
    const auto flag = [&](const char* argName, bool& argValue) {
        argValue = argSettings.Flag(prefix + argName, argValue);
    };
    whole("width", device.width);
    whole("height", device.height);
    real("density", device.density);
    real("insetLeft", device.insetLeft);
    real("insetTop", device.insetTop);
    real("insetRight", device.insetRight);
    real("insetBottom", device.insetBottom);
    text("country", device.country);
    text("language", device.language);
    text("systemVersion", device.systemVersion);
    text("systemRelease", device.systemRelease);
    text("brand", device.brand);
    text("model", device.model);
    text("device", device.device);
    text("processor", device.processor);
    text("graphics", device.graphics);
    whole("memoryInMegabytes", device.memoryInMegabytes);
    flag("hasNetwork", device.hasNetwork);
    text("deviceId", device.deviceId);
    text("advertisingId", device.advertisingId);
    flag("limitsAdTracking", device.limitsAdTracking);
    text("productName", device.productName);
    text("package", device.package);
    text("appVersion", device.appVersion);
    whole("versionCode", device.versionCode);
    if (device.width < 1 || device.height < 1 || device.density <= 0.0f) {
        Warn("The settings describe a device without a screen; taking a phone's");
        const DeviceProfile phone;
        device.width = phone.width;
        device.height = phone.height;
        device.density = phone.density;
    }
    return device;
}

void FollowDesktopLocale(Settings& argSettings) {
    std::string locale;
    for (const char* name : {"LANG", "LC_MESSAGES", "LC_ALL"}) {
        const char* value = std::getenv(name);
        if (value && *value) locale = value;
    }
    // "de_AT.UTF-8"; one without a country, such as "C", says nothing.
    if (locale.size() < 5 || locale[2] != '_') return;
    if (!argSettings.Has("device.language")) argSettings.Set("device.language", locale.substr(0, 5));
    if (!argSettings.Has("device.country")) argSettings.Set("device.country", locale.substr(3, 2));
}

DeviceProfile& TheDevice() {
    static DeviceProfile device = ReadDeviceProfile(TheSettings());
    return device;
}

}  // namespace engine
