#include "platform/device/desktop_phone.h"

#include "platform/device/bridge.h"
#include "platform/device/profile.h"
#include "platform/files/files.h"
#include "platform/files/settings.h"

#include <gtest/gtest.h>

namespace engine {

namespace {

// All calls that the program makes at its start. If one of them threw, the application would never start.
TEST(DesktopPhone, AnswersAllCallsMadeAtTheStart) {
    const TemporaryDirectory data;
    files::SetDataDirectory(data.Path());
    const auto activity = bridge::CurrentActivity();
    EXPECT_EQ(activity->Call("getFilesDir").AsObject()->Call("toString").AsText(), data.Path());
    const auto manager = activity->Call("getPackageManager").AsObject();
    const auto info = manager->Call("getPackageInfo", {activity->Call("getPackageName"), 0}).AsObject();
    EXPECT_EQ(info->Field("versionCode").AsInt(), TheDevice().versionCode);
    EXPECT_TRUE(manager->Call("getLaunchIntentForPackage", {"com.example.other"}).IsNull());
    EXPECT_EQ(bridge::StaticField("android.os.Build$VERSION", "SDK_INT").AsInt(), 33);
    EXPECT_EQ(bridge::StaticField("android.os.Build$VERSION", "RELEASE").AsText(), "13");
    EXPECT_EQ(bridge::StaticField("android.os.Build", "MODEL").AsText(), TheDevice().model);
    const BridgeValue idName = bridge::StaticField("android.provider.Settings$Secure", "ANDROID_ID");
    const BridgeValue resolver = activity->Call("getContentResolver");
    EXPECT_EQ(bridge::CallStatic("android.provider.Settings$Secure", "getString", {resolver, idName}).AsText(),
              TheDevice().deviceId);
    EXPECT_TRUE(bridge::CallStatic("KRTLaunchActivity", "GetLaunchURL").AsText().empty());
    for (const char* question :
         {"IsSoftNavigationBar", "IsDontKeepActivitiesOn", "isDeviceGo", "IsLimitAdTrackingEnabled"}) {
        EXPECT_FALSE(bridge::CallStatic("KRTUtils", question).AsBool()) << question;
    }
    bridge::CallStatic("KRTUtils", "SetDefaultSharedPreferencesString", {"IABUSPrivacy_String", "1YNN"});
    bridge::CallStatic("KRTUtils", "ClearDefaultSharedPreferences");
}

TEST(DesktopPhone, ReportsLaunchDataUntilItIsRemoved) {
    TheSettings().Set("launch.data", "{\"comeBackNotificationDay\":2}");
    const auto intent = bridge::CurrentActivity()->Call("getIntent").AsObject();
    EXPECT_EQ(intent->Call("getStringExtra", {"data"}).AsText(), "{\"comeBackNotificationDay\":2}");
    intent->Call("removeExtra", {"data"});
    EXPECT_TRUE(bridge::CurrentActivity()->Call("getIntent").AsObject()->Call("getStringExtra", {"data"}).IsNull());
}

}  // namespace

}  // namespace engine
