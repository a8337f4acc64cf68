#include "platform/device/desktop_phone.h"

#include "platform/base/log_sink.h"
#include "platform/base/plain_text.h"
#include "platform/device/bridge.h"
#include "platform/device/profile.h"
#include "platform/files/files.h"
#include "platform/files/preferences.h"
#include "platform/files/settings.h"

#include <nettle/base64.h>

#include <algorithm>
#include <cctype>
#include <cstdint>
#include <cstdlib>
#include <string_view>

namespace engine {

namespace {

const Setting kInstalledPackages{"device.installedPackages"};
const Setting kHasVibrator{"device.hasVibrator", true};
const Setting kGrantsPermissions{"device.grantsPermissions", true};
const Setting kAsksForPermissions{"device.asksForPermissions", false};
const Setting kHasSoftNavigationBar{"device.hasSoftNavigationBar", false};
const Setting kKeepsNoActivities{"device.keepsNoActivities", false};
const Setting kIsLowEnd{"device.isLowEnd", false};
const Setting kIsChromeOS{"device.isChromeOS", false};
const PrefixedSettings kLaunchTexts{"launch."};  // of the intent that started the program
const PrefixedSettings kDatabases{"database."};  // by name: the numbers that every query returns, such as "1 20 2 35"

using Arguments = BridgeArguments;
using Object = std::shared_ptr<BridgeObject>;

Object Make(const char* argClass) {
    return std::make_shared<BridgeObject>(argClass);
}

const BridgeValue& At(const Arguments& argArguments, std::size_t argIndex) {
    if (argIndex >= argArguments.size()) throw BridgeFailure("an argument is missing");
    return argArguments[argIndex];
}

BridgeObject::Method LogShowing(const std::string& argWhat) {
    return [argWhat](const Arguments&) {
        phone::LogAction("shows " + argWhat);
        return BridgeValue();
    };
}

BridgeObject::Method AnswerWith(const Setting<bool>& argSetting) {
    return [&argSetting](const Arguments&) { return BridgeValue(argSetting.Get()); };
}

bool IsInstalled(const std::string& argPackage) {
    const std::string list = " " + kInstalledPackages.Get() + " ";
    return !argPackage.empty() && list.find(" " + argPackage + " ") != std::string::npos;
}

// Returns the system's version as a number, or as text if it is not a number.
BridgeValue SystemVersion() {
    const std::string& text = TheDevice().systemVersion;
    std::int32_t number = 0;
    return plain_text::ReadNumber(text, number) ? BridgeValue(number) : BridgeValue(text);
}

// Returns the preferences that are shared with other libraries. The name is checked, so that it cannot refer to another
// folder.
Preferences SharedPreferences(const std::string& argName) {
    const auto isPlain = [](unsigned char argLetter) { return std::isalnum(argLetter) || argLetter == '_'; };
    if (argName.empty() || !std::all_of(argName.begin(), argName.end(), isPlain)) {
        throw BridgeFailure("no name of preferences: " + argName);
    }
    return Preferences(files::Join(files::DataDirectory(), "shared_" + argName + ".txt"));
}

void Flush(Preferences& argPreferences) {
    if (const FileResult result = argPreferences.Flush(); !result) throw BridgeFailure(result.message);
}

Object MakeLaunchIntent(const std::string& argPackage) {
    Object intent = Make("Intent");
    intent->On("addFlags", [intent = std::weak_ptr(intent)](const Arguments&) { return BridgeValue(intent.lock()); });
    intent->On("getPackage", [argPackage](const Arguments&) { return BridgeValue(argPackage); });
    return intent;
}

// The intent that started the program.
Object MakeStartIntent() {
    Object intent = Make("Intent");
    const auto setting = [](const Arguments& argArguments) { return kLaunchTexts.Name(At(argArguments, 0).AsText()); };
    intent->On("hasExtra",
               [=](const Arguments& argArguments) { return !TheSettings().Text(setting(argArguments)).empty(); });
    intent->On("getStringExtra", [=](const Arguments& argArguments) {
        const std::string text = TheSettings().Text(setting(argArguments));
        return text.empty() ? BridgeValue() : BridgeValue(text);
    });
    intent->On("removeExtra", [=](const Arguments& argArguments) {
        TheSettings().Set(setting(argArguments), "");
        return BridgeValue();
    });
    return intent;
}

Object MakePackageManager() {
    Object manager = Make("PackageManager");
    manager->On("getPackageInfo", [](const Arguments& argArguments) {
        if (At(argArguments, 0).AsText() != TheDevice().package) throw BridgeFailure("no such package");
        Object info = Make("PackageInfo");
        info->Has("versionCode", [] { return BridgeValue(TheDevice().versionCode); });
        info->Has("versionName", [] { return BridgeValue(TheDevice().appVersion); });
        return BridgeValue(info);
    });
    manager->On("getLaunchIntentForPackage", [](const Arguments& argArguments) {
        const std::string package = At(argArguments, 0).AsText();
        return IsInstalled(package) ? BridgeValue(MakeLaunchIntent(package)) : BridgeValue();
    });
    return manager;
}

Object MakeVibrator() {
    Object vibrator = Make("Vibrator");
    vibrator->On("hasVibrator", AnswerWith(kHasVibrator));
    vibrator->On("vibrate", [](const Arguments&) {
        phone::LogAction("vibrates");
        return BridgeValue();
    });
    return vibrator;
}

Object MakeActivity() {
    Object activity = Make("Activity");
    activity->On("getPackageName", [](const Arguments&) { return BridgeValue(TheDevice().package); });
    activity->On("getPackageManager", [](const Arguments&) { return BridgeValue(MakePackageManager()); });
    activity->On("getContentResolver", [](const Arguments&) { return BridgeValue(Make("ContentResolver")); });
    activity->On("getIntent", [](const Arguments&) { return BridgeValue(MakeStartIntent()); });
    activity->On("getFilesDir", [](const Arguments&) {
        Object folder = Make("File");
        folder->On("toString", [](const Arguments&) { return BridgeValue(files::DataDirectory()); });
        return BridgeValue(folder);
    });
    activity->On("startActivity", [](const Arguments& argArguments) {
        phone::LogAction("starts the app " + At(argArguments, 0).AsObject()->Call("getPackage").AsText());
        return BridgeValue();
    });
    // Only logged, because a window that disappears when a key is pressed would surprise the player.
    activity->On("moveTaskToBack", [](const Arguments&) {
        phone::LogAction("shows its home screen");
        return BridgeValue(true);
    });
    activity->On("getSystemService", [](const Arguments& argArguments) {
        const std::string name = At(argArguments, 0).AsText();
        return name == "vibrator" ? BridgeValue(MakeVibrator()) : BridgeValue(Make("SystemService"));
    });
    return activity;
}

// Adds the classes of the phone's system.
void AddSystem(std::vector<Object>& argClasses) {
    Object player = Make("EnginePlayer");
    player->Has("currentActivity", [activity = MakeActivity()] { return BridgeValue(activity); });

    Object build = Make("android.os.Build");
    build->Has("MODEL", [] { return BridgeValue(TheDevice().model); });
    build->Has("BRAND", [] { return BridgeValue(TheDevice().brand); });
    build->Has("MANUFACTURER", [] { return BridgeValue(TheDevice().brand); });
    build->Has("DEVICE", [] { return BridgeValue(TheDevice().device); });

    Object version = Make("android.os.Build$VERSION");
    version->Has("SDK_INT", SystemVersion);
    version->Has("RELEASE", [] { return BridgeValue(TheDevice().systemRelease); });

    Object effect = Make("android.os.VibrationEffect");
    effect->On("createOneShot", [](const Arguments&) { return BridgeValue(Make("VibrationEffect")); });

    Object settings = Make("android.provider.Settings$Secure");
    settings->Has("ANDROID_ID", [] { return BridgeValue("android_id"); });
    settings->On("getString", [](const Arguments& argArguments) {
        return At(argArguments, 1).AsText() == "android_id" ? BridgeValue(TheDevice().deviceId) : BridgeValue();
    });
    argClasses.insert(argClasses.end(), {player, build, version, effect, settings});
}

BridgeValue SharedText(const std::string& argPreferences, const std::string& argKey) {
    const Preferences preferences = SharedPreferences(argPreferences);
    return preferences.Has(argKey) ? BridgeValue(preferences.GetText(argKey)) : BridgeValue();
}

// Texts of other libraries may contain any bytes, so they are passed as Base64.
std::string ToBase64(std::string_view argBytes) {
    std::string text(BASE64_ENCODE_RAW_LENGTH(argBytes.size()), '\0');
    base64_encode_raw(text.data(), argBytes.size(), reinterpret_cast<const std::uint8_t*>(argBytes.data()));
    return text;
}

BridgeValue ClearShared(const std::string& argPreferences) {
    Preferences preferences = SharedPreferences(argPreferences);
    preferences.DeleteAll();
    Flush(preferences);
    return BridgeValue();
}

void AddSharedPreferences(BridgeObject& argUtils) {
    argUtils.On("SetDefaultSharedPreferencesString", [](const Arguments& argArguments) {
        Preferences preferences = SharedPreferences("default");
        preferences.SetText(At(argArguments, 0).AsText(), At(argArguments, 1).AsText());
        Flush(preferences);
        return BridgeValue();
    });
    argUtils.On("ClearDefaultSharedPreferences", [](const Arguments&) { return ClearShared("default"); });
    argUtils.On("ClearSharedPreferences",
                [](const Arguments& argArguments) { return ClearShared(At(argArguments, 0).AsText()); });
    argUtils.On("GetSharedPreferences", [](const Arguments& argArguments) {
        const std::string name = At(argArguments, 0).AsText();
        Object preferences = Make("SharedPreferences");
        preferences->On("getString", [name](const Arguments& argKeyAndDefault) {
            const BridgeValue text = SharedText(name, At(argKeyAndDefault, 0).AsText());
            return text.IsNull() ? At(argKeyAndDefault, 1) : text;
        });
        return BridgeValue(preferences);
    });
    argUtils.On("GetSharedPreferencesStringSanitized", [](const Arguments& argArguments) {
        const BridgeValue text = SharedText(At(argArguments, 0).AsText(), At(argArguments, 1).AsText());
        return text.IsNull() ? text : BridgeValue(ToBase64(text.AsText()));
    });
}

// The game's own native library.
Object MakeUtils() {
    Object utils = Make("KRTUtils");
    utils->On("HasPermission", AnswerWith(kGrantsPermissions));
    utils->On("ShouldAskForPermission", AnswerWith(kAsksForPermissions));
    utils->On("IsSoftNavigationBar", AnswerWith(kHasSoftNavigationBar));
    utils->On("IsDontKeepActivitiesOn", AnswerWith(kKeepsNoActivities));
    utils->On("isDeviceGo", AnswerWith(kIsLowEnd));
    utils->On("IsRunningOnChromeOS", AnswerWith(kIsChromeOS));
    utils->On("OpenAppSettingsPage", LogShowing("the app's settings"));
    utils->On("OpenAppNotificationsPage", LogShowing("the app's notification settings"));
    utils->On("OpenDeveloperOptionsScreen", LogShowing("the developer options"));
    utils->On("GetWindowInsets", [](const Arguments&) { return BridgeValue(""); });
    utils->On("GetUserCountryCode", [](const Arguments&) { return BridgeValue(TheDevice().country); });
    utils->On("GetUserAgentString", [](const Arguments&) { return BridgeValue("Tessaron/" + TheDevice().appVersion); });
    utils->On("IsLimitAdTrackingEnabled", [](const Arguments&) { return BridgeValue(TheDevice().limitsAdTracking); });
    utils->On("RequestDeviceAdvertisingId", [](const Arguments&) {
        bridge::SendMessage("OnDeviceAdvertisingId", TheDevice().advertisingId);
        return BridgeValue();
    });
    utils->On("DebugCrashApp", [](const Arguments&) -> BridgeValue { std::abort(); });
    AddSharedPreferences(*utils);
    return utils;
}

Object MakeDatabaseQuery() {
    Object query = Make("KRTDatabaseQuery");
    query->On("GetDatabaseQueryData",
              [](const Arguments& argArguments) { return BridgeValue(kDatabases.Text(At(argArguments, 0).AsText())); });
    query->On("DeleteDatabase", [](const Arguments& argArguments) {
        TheSettings().Set(kDatabases.Name(At(argArguments, 0).AsText()), "");
        return BridgeValue();
    });
    return query;
}

}  // namespace

void phone::LogAction(const std::string& argWhat) {
    log_sink::Write(LogLevel::Info, "[phone] " + argWhat);
}

std::vector<Object> MakeDesktopPhone() {
    std::vector<Object> classes;
    AddSystem(classes);
    classes.push_back(MakeUtils());
    classes.push_back(MakeDatabaseQuery());
    Object launch = Make("KRTLaunchActivity");
    launch->On("GetLaunchURL", [](const Arguments&) { return BridgeValue(kLaunchTexts.Text("address")); });
    classes.push_back(launch);
    Object killer = Make("KRTProcessKiller");
    killer->On("new", [](const Arguments& argArguments) {
        phone::LogAction("ends the program in " + At(argArguments, 1).AsText() + " seconds");
        return BridgeValue(Make("KRTProcessKiller"));
    });
    classes.push_back(killer);
    return classes;
}

}  // namespace engine
