#include "platform/device/profile.h"

#include "platform/base/log_sink.h"
#include "platform/files/settings.h"

namespace engine {

DeviceProfile ReadDeviceProfile(const Settings& argSettings) {
    DeviceProfile device;
    device.kind = argSettings.Text("device.kind", device.kind);
    if (device.kind == "tablet") {
        device.width = 1536;
        device.height = 2048;
        device.density = 264.0f;
        device.model = "Example Tablet";
        device.device = "tablet";
    }

    const std::string prefix = "device.";
    const auto text = [&](const char* argName, std::string& argValue) { argValue = argSettings.Text(prefix + argName, argValue); };
    const auto whole = [&](const char* argName, int& argValue) { argValue = argSettings.Int(prefix + argName, argValue); };
    const auto real = [&](const char* argName, float& argValue) { argValue = argSettings.Float(prefix + argName, argValue); };
    const auto flag = [&](const char* argName, bool& argValue) { argValue = argSettings.Flag(prefix + argName, argValue); };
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
        log_sink::Write(LogLevel::Warning, "The settings describe a device without a screen; taking a phone's");
        const DeviceProfile phone;
        device.width = phone.width;
        device.height = phone.height;
        device.density = phone.density;
    }
    return device;
}

DeviceProfile& TheDevice() {
    static DeviceProfile device = ReadDeviceProfile(TheSettings());
    return device;
}

}  // namespace engine
