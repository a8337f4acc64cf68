#pragma once

#include "app/singleton.h"
#include "platform/base/callback.h"
#include "platform/device/bridge.h"

namespace KRT {

// How long and how strongly the device shakes, as settings hold it.
enum class AndroidVibrationDuration { _5, _10, _15, _25, _50 };      // milliseconds
enum class AndroidVibrationAmplitude { _16, _32, _64, _128, _255 };  // 255 is the strongest
enum class iOSVibrationStyle { Heavy, Medium, Light, Rigid, Soft };
enum class iOSVibrationIntensity { _20, _40, _60, _80, _100 };  // of a hundred

// Lets the device shake once, as the player likes it. A game that wants it says where the player's wishes are, for
// every kind of phone, whichever it runs on.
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
    bool KnowsThePlayersWishes() const;

    BridgeValue::Object vibrator;
    bool knowsEffects = false;  // systems that shake as strongly as they are told
};

}  // namespace KRT
