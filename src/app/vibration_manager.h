#pragma once

#include "app/singleton.h"
#include "platform/base/callback.h"
#include "platform/device/bridge.h"

namespace KRT {

// Durations and strengths of a vibration from which a game can choose.
enum class AndroidVibrationDuration { _5, _10, _15, _25, _50 };      // in milliseconds
enum class AndroidVibrationAmplitude { _16, _32, _64, _128, _255 };  // 255 is the strongest
enum class iOSVibrationStyle { Heavy, Medium, Light, Rigid, Soft };
enum class iOSVibrationIntensity { _20, _40, _60, _80, _100 };  // in percent

// Makes the device vibrate once, as set by the player. A game that uses this sets all of the callbacks, including those
// for other platforms.
class KRTVibrationManager : public KRTStatelessManagerBehaviour<KRTVibrationManager> {
public:
    Callback<bool()> getVibrationEnabled;
    Callback<iOSVibrationStyle()> getiOSVibrationStyle;
    Callback<iOSVibrationIntensity()> getiOSVibrationIntensity;
    Callback<AndroidVibrationDuration()> getAndroidVibrationDuration;
    Callback<AndroidVibrationAmplitude()> getAndroidVibrationAmplitude;

    bool HasVibrationFeature();
    void Vibrate();

    void DoFirstUpdate() override { Init(); }

private:
    void Init();
    bool AreCallbacksSet() const;

    BridgeValue::Object vibrator;
    bool supportsEffects = false;  // the system supports a strength
};

}  // namespace KRT
