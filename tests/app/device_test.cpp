#include "app/device.h"

#include "app/app_install_checker.h"
#include "app/user_device_info.h"
#include "platform/base/main_thread.h"
#include "platform/device/bridge.h"
#include "platform/device/profile.h"
#include "platform/files/files.h"
#include "platform/files/settings.h"
#include "support/expected_log.h"
#include "support/scratch_folder.h"

#include <gtest/gtest.h>

namespace KRT {
namespace {

TEST(Device, ProvidesAnAdvertisingIdEvenIfThePhoneFails) {
    std::string told;
    const auto tell = [&](const char* argWho) {
        return KRTUserDeviceInfo::IdCallback(
            [&told, argWho](const std::string& argId) { told += argWho + argId + " "; });
    };
    TheDevice().advertisingId = "x";
    KRTUserDeviceInfo::RefreshAdvertisingIDAsync(nullptr);
    KRTUserDeviceInfo::GetAdvertisingIdAsync(tell("a="));
    KRTUserDeviceInfo::GetAdvertisingIdAsync(tell("b="));
    expected_log::Expect(
        "KRTUserDeviceInfo.deviceAdvertisingId - Unable to access advertising ID before it is requested!");
    EXPECT_EQ(KRTUserDeviceInfo::DeviceAdvertisingId(), "");
    main_thread::RunPosted();
    EXPECT_EQ(std::exchange(told, {}), "a=x b=x ");
    KRTUserDeviceInfo::GetAdvertisingIdAsync(tell("c="));
    EXPECT_EQ(std::exchange(told, {}), "c=x ");

    // If the phone fails, the callbacks are called as well. Otherwise their callers would wait for ever.
    TheSettings().Set("fail.KRTUtils.RequestDeviceAdvertisingId", "deliberate");
    expected_log::Expect("The phone gives no advertising id");
    KRTUserDeviceInfo::RefreshAdvertisingIDAsync(nullptr);
    main_thread::RunPosted();
    TheSettings().Set("fail.KRTUtils.RequestDeviceAdvertisingId", "");
    AnalyticsParameters identifiers;
    KRTUserDeviceInfo::AddDeviceIdentifiersToDictionary(identifiers);
    EXPECT_EQ(identifiers,
              (AnalyticsParameters{{"GAID", "00000000-0000-0000-0000-000000000000"}, {"GID", TheDevice().deviceId}}));
    TheDevice() = DeviceProfile();
}

TEST(Device, SharesPreferencesWithOtherLibraries) {
    const ScratchFolder folder;
    files::SetDataDirectory(folder.Path());
    const auto read = [](const char* argName, const char* argKey) {
        return KRTUtil::GetAndroidSharedPreferencesStringSanitized(argName, argKey, "none");
    };
    for (const char* text : {"", "1YNN", "a=\n\u00e9", "1YNNN"}) {
        KRTUtil::SetAndroidDefaultSharedPreferencesString("IABUSPrivacy_String", text);
        EXPECT_EQ(read("default", "IABUSPrivacy_String"), text);
    }
    EXPECT_EQ(KRTUtil::GetAndroidSharedPreferences("default")->Call("getString", {"other", "x"}).AsText(), "x");
    EXPECT_EQ(read("others", "IABUSPrivacy_String"), "none");
    KRTUtil::ClearAndroidSharedPreferences("default");
    EXPECT_EQ(read("default", "IABUSPrivacy_String"), "none");

    expected_log::Expect("no name of preferences: ../KRTPlayerPrefsA");
    KRTUtil::ClearAndroidSharedPreferences("../KRTPlayerPrefsA");
}

TEST(Device, QueriesDatabasesUntilTheyAreDeleted) {
    TheSettings().Set("database.scores", "1 20 2 35 ");
    const auto query = [] { return KRTUtil::GetAndroidDatabaseQueryData("scores", "SELECT day, score FROM days", 2); };
    EXPECT_EQ(query(), (std::vector<std::vector<int>>{{1, 20}, {2, 35}}));
    KRTUtil::DeleteAndroidDatabase("scores");
    EXPECT_TRUE(query().empty());
}

TEST(Device, HasAFixedScreenDensityForSomeModels) {
    EXPECT_EQ(KRTUtil::GetScreenDPI(), 480.0f);
    TheDevice().model = "iPhone12,1";
    EXPECT_EQ(KRTUtil::GetScreenDPI(), 326.0f);
    TheDevice() = DeviceProfile();
}

TEST(Device, RepeatsAQueryUntilThePhoneAnswers) {
    TheSettings().Set("device.isLowEnd", "true");
    TheSettings().Set("fail.KRTUtils.isDeviceGo", "deliberate");
    expected_log::Expect("Continuing without the result of isDeviceGo");
    EXPECT_FALSE(KRTUtil::IsAndroidGoDevice());
    TheSettings().Set("fail.KRTUtils.isDeviceGo", "");
    EXPECT_TRUE(KRTUtil::IsAndroidGoDevice());
    TheSettings().Set("device.isLowEnd", "");
    EXPECT_TRUE(KRTUtil::IsAndroidGoDevice()) << "it is still the same phone";
}

TEST(Device, CrashesOnRequestOfDevelopers) {
    EXPECT_DEATH(KRTUtil::DebugCrashApp(), "");
}

TEST(Device, ReportsWhichOtherGamesAreInstalled) {
    TheSettings().Set("apps.others", "com.example.a com.example.b com.example.c");
    TheSettings().Set("device.installedPackages", "com.example.c com.example.a");
    EXPECT_EQ(KRTAppInstallChecker::GetAppInstallFlags(), 0b1011u);
    TheSettings().Set("device.installedPackages", "");
    EXPECT_EQ(KRTAppInstallChecker::GetAppInstallFlags(), 1u);
    TheSettings().Set("apps.others", "");
}

TEST(Device, OpensStorePagesOnlyForValidApps) {
    TheSettings().Set("program.opensAddressesWith", "");
    KRTUtil::LaunchAppStorePage("com.example.game");
    expected_log::Expect("No app of the store: x&y");
    KRTUtil::LaunchAppStorePage("x&y");
}

}  // namespace
}  // namespace KRT
