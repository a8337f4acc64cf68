#include "app/vibration_manager.h"

#include "app/device.h"

#include <array>
#include <cstdint>

namespace KRT {

namespace {

constexpr int kFirstSystemWithEffects = 26;
constexpr std::array<std::int64_t, 5> kMilliseconds{5, 10, 15, 25, 50};
constexpr std::array<std::int32_t, 5> kStrengths{16, 32, 64, 128, 255};

template <typename Value, typename Choice>
Value Of(const std::array<Value, 5>& argValues, Choice argChoice, Value argOther) {
    const auto index = static_cast<std::size_t>(argChoice);
    return index < argValues.size() ? argValues[index] : argOther;
}

}  // namespace

void KRTVibrationManager::Init() {
    if (vibrator) return;
    try {
        vibrator = bridge::CurrentActivity()->Call("getSystemService", {"vibrator"}).AsObject();
        supportsEffects = KRTUtil::GetAndroidSDKLevel() >= kFirstSystemWithEffects;
    } catch (const BridgeFailure& failure) {
        KRTLogger::LogErrorFormat("The phone cannot vibrate: {0}", failure.what());
    }
}

bool KRTVibrationManager::HasVibrationFeature() {
    Init();
    return vibrator && vibrator->Call("hasVibrator").AsBool();
}

bool KRTVibrationManager::AreCallbacksSet() const {
    const char* missing = !getiOSVibrationStyle           ? "getiOSVibrationStyle"
                          : !getiOSVibrationIntensity     ? "getiOSVibrationIntensity"
                          : !getAndroidVibrationDuration  ? "getAndroidVibrationDuration()"
                          : !getAndroidVibrationAmplitude ? "getAndroidVibrationAmplitude()"
                                                          : nullptr;
    if (missing) KRTLogger::LogErrorFormat("{0} must be set", missing);
    return !missing;
}

void KRTVibrationManager::Vibrate() {
    if (!HasVibrationFeature() || !getVibrationEnabled || !getVibrationEnabled() || !AreCallbacksSet()) return;

    const std::int64_t milliseconds = Of(kMilliseconds, getAndroidVibrationDuration(), kMilliseconds.back());
    if (!supportsEffects) {
        vibrator->Call("vibrate", {milliseconds});
        return;
    }
    constexpr std::int32_t kDefaultAmplitude = -1;
    const std::int32_t strength = Of(kStrengths, getAndroidVibrationAmplitude(), kDefaultAmplitude);
    vibrator->Call("vibrate",
                   {bridge::CallStatic("android.os.VibrationEffect", "createOneShot", {milliseconds, strength})});
}

}  // namespace KRT
