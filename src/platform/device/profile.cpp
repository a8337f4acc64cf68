#include "platform/device/profile.h"

#include "platform/base/log_sink.h"
#include "platform/files/settings.h"

#include <sys/utsname.h>

#include <cstdlib>

namespace engine {

namespace {

// Calls argCall with each value and the name of its setting.
template <typename Call>
void ForEachValue(DeviceProfile& argDevice, Call argCall) {
    argCall("device.kind", argDevice.kind);
    argCall("device.width", argDevice.width);
    argCall("device.height", argDevice.height);
    argCall("device.density", argDevice.density);
    argCall("device.insetLeft", argDevice.insetLeft);
    argCall("device.insetTop", argDevice.insetTop);
    argCall("device.insetRight", argDevice.insetRight);
    argCall("device.insetBottom", argDevice.insetBottom);
    argCall("device.country", argDevice.country);
    argCall("device.language", argDevice.language);
    argCall("device.systemVersion", argDevice.systemVersion);
    argCall("device.systemRelease", argDevice.systemRelease);
    argCall("device.brand", argDevice.brand);
    argCall("device.model", argDevice.model);
    argCall("device.device", argDevice.device);
    argCall("device.processor", argDevice.processor);
    argCall("device.graphics", argDevice.graphics);
    argCall("device.memoryInMegabytes", argDevice.memoryInMegabytes);
    argCall("device.hasNetwork", argDevice.hasNetwork);
    argCall("device.usesMobileData", argDevice.usesMobileData);
    argCall("device.deviceId", argDevice.deviceId);
    argCall("device.advertisingId", argDevice.advertisingId);
    argCall("device.limitsAdTracking", argDevice.limitsAdTracking);
    argCall("device.productName", argDevice.productName);
    argCall("device.package", argDevice.package);
    argCall("device.appVersion", argDevice.appVersion);
    argCall("device.versionCode", argDevice.versionCode);
}

[[maybe_unused]] const bool kAreDeclared = [] {
    DeviceProfile device;
    ForEachValue(device, [](const char* argName, auto&) { DeclareSetting(argName); });
    return true;
}();

}  // namespace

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
    ForEachValue(device, [&](const char* argName, auto& argValue) { argValue = argSettings.Get(argName, argValue); });
    if (device.width < 1 || device.height < 1 || device.density <= 0.0f) {
        Warn("The settings describe a device without a screen; using that of a phone");
        const DeviceProfile phone;
        device.width = phone.width;
        device.height = phone.height;
        device.density = phone.density;
    }
    return device;
}

void UseDesktopLocale(Settings& argSettings) {
    std::string locale;
    for (const char* name : {"LANG", "LC_MESSAGES", "LC_ALL"}) {
        const char* value = std::getenv(name);
        if (value && *value) locale = value;
    }
    // For example "de_AT.UTF-8". A locale without a country, such as "C", is ignored.
    if (locale.size() < 5 || locale[2] != '_') return;
    if (!argSettings.Has("device.language")) argSettings.Set("device.language", locale.substr(0, 5));
    if (!argSettings.Has("device.country")) argSettings.Set("device.country", locale.substr(3, 2));
}

DeviceProfile& TheDevice() {
    static DeviceProfile device = ReadDeviceProfile(TheSettings());
    return device;
}

}  // namespace engine
