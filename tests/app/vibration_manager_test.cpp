#include "app/vibration_manager.h"

#include "support/expected_log.h"
#include "support/fresh_stage.h"

namespace KRT {
namespace {

using VibrationManagerTest = FreshStage;

TEST_F(VibrationManagerTest, VibratesWithTheConfiguredLengthAndStrength) {
    std::string shaken;
    bridge::RegisterClass("android.os.VibrationEffect").On("createOneShot", [&](const BridgeArguments& argArguments) {
        shaken = argArguments[0].AsText() + " ms at " + argArguments[1].AsText();
        return BridgeValue();
    });
    auto& vibration = root.Add<KRTVibrationManager>();
    bool isEnabled = false;
    vibration.getVibrationEnabled = [&] { return isEnabled; };
    vibration.Vibrate();
    isEnabled = true;
    expected_log::Expect("getiOSVibrationStyle must be set");
    vibration.Vibrate();
    vibration.getiOSVibrationStyle = [] { return iOSVibrationStyle::Soft; };
    vibration.getiOSVibrationIntensity = [] { return iOSVibrationIntensity::_20; };
    vibration.getAndroidVibrationDuration = [] { return AndroidVibrationDuration::_25; };
    vibration.getAndroidVibrationAmplitude = [] { return AndroidVibrationAmplitude::_128; };
    EXPECT_EQ(shaken, "");
    vibration.Vibrate();
    EXPECT_EQ(shaken, "25 ms at 128");
}

}  // namespace
}  // namespace KRT
