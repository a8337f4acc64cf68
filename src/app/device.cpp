#include "app/device.h"

#include "app/firebase_crashlytics.h"
#include "foundation/country.h"
#include "foundation/encoding.h"
#include "foundation/list_text.h"
#include "foundation/logger.h"
#include "foundation/text_format.h"
#include "foundation/text_functions.h"
#include "platform/device/bridge.h"
#include "platform/device/profile.h"
#include "platform/device/screen.h"
#include "platform/files/files.h"
#include "platform/program/program.h"

#include <sys/utsname.h>

#include <algorithm>
#include <optional>
#include <set>

namespace KRT::KRTUtil {

namespace {

constexpr float kUsualDensity = 240.0f;
constexpr std::int32_t kNewTask = 0x10000000;

constexpr const char* kUtils = "KRTUtils";
constexpr const char* kDatabaseQuery = "KRTDatabaseQuery";
constexpr const char* kBuild = "android.os.Build";
constexpr const char* kVersion = "android.os.Build$VERSION";

// Returns the result of argCall, or null if it fails, which is logged the first time for each name.
template <typename Call>
auto TryCall(const char* argName, Call argCall) -> std::optional<decltype(argCall())> {
    try {
        return argCall();
    } catch (const BridgeFailure& failure) {
        static std::set<std::string> logged;
        if (logged.insert(argName).second) {
            KRTLogger::LogErrorFormat("Continuing without the result of {0}: {1}", argName, failure.what());
        }
        return std::nullopt;
    }
}

BridgeValue CallUtils(const char* argMethod, const BridgeArguments& argArguments = {}) {
    return TryCall(argMethod, [&] { return bridge::CallStatic(kUtils, argMethod, argArguments); })
        .value_or(BridgeValue());
}

std::string ReadUtils(const char* argMethod, const BridgeArguments& argArguments = {}) {
    return TryCall(argMethod, [&] { return bridge::CallStatic(kUtils, argMethod, argArguments).AsText(); })
        .value_or("");
}

bool TestUtils(const char* argMethod, const BridgeArguments& argArguments = {}) {
    return TryCall(argMethod, [&] { return bridge::CallStatic(kUtils, argMethod, argArguments).AsBool(); })
        .value_or(false);
}

// The same for a result that never changes while the program runs. argAnswer caches it after the first success.
bool TestUtilsOnce(const char* argMethod, std::optional<bool>& argAnswer) {
    if (!argAnswer) argAnswer = TryCall(argMethod, [&] { return bridge::CallStatic(kUtils, argMethod).AsBool(); });
    return argAnswer.value_or(false);
}

std::string ReadText(const char* argClass, const char* argField) {
    return TryCall(argField, [&] { return bridge::StaticField(argClass, argField).AsText(); }).value_or("");
}

BridgeValue::Object LaunchIntent(const std::string& argPackage) {
    const BridgeValue::Object manager = bridge::CurrentActivity()->Call("getPackageManager").AsObject();
    return manager->Call("getLaunchIntentForPackage", {argPackage}).AsObject();
}

// Accepts only letters, digits, dots and underscores, so that the name can't redirect the address that contains it.
bool IsPackageName(const std::string& argText) {
    return !argText.empty() && std::all_of(argText.begin(), argText.end(), [](char argLetter) {
        return (argLetter >= 'a' && argLetter <= 'z') || (argLetter >= 'A' && argLetter <= 'Z') ||
               (argLetter >= '0' && argLetter <= '9') || argLetter == '.' || argLetter == '_';
    });
}

}  // namespace

// --- The device ---

float GetScreenDPI() {
    for (const float density : {GetOverrideScreenDPI(), TheScreen().Density()}) {
        if (density > 0.0f) return density;
    }
    return kUsualDensity;
}

float GetOverrideScreenDPI() {
    const std::string& model = TheDevice().model;
    if (model == "iPhone12,1") return 326.0f;
    if (model == "iPhone12,3" || model == "iPhone12,5") return 458.0f;
    return -1.0f;
}

float GetScreenAspectRatio() {
    const auto [shorter, longer] = std::minmax({TheScreen().Width(), TheScreen().Height()});
    return static_cast<float>(longer) / static_cast<float>(shorter);
}

float GetScreenDiagonal() {
    return GetScreenVectorLengthInches(static_cast<float>(TheScreen().Width()),
                                       static_cast<float>(TheScreen().Height()));
}

float GetScreenVectorLengthInches(float argScreenX, float argScreenY) {
    return Vec2{argScreenX, argScreenY}.Length() / GetScreenDPI();
}

std::string GetEngineDeviceModel() {
    return TheDevice().brand + " " + TheDevice().model;
}

std::string GetCPUArchitecture() {
    if (!TheDevice().processor.empty()) return TheDevice().processor;
    utsname machine{};
    return uname(&machine) == 0 ? machine.machine : "";
}

std::string GetGraphicsDeviceType() {
    return "OpenGLES3";
}
int GetDeviceRAMSize() {
    return TheDevice().memoryInMegabytes;
}
bool IsInternetAvailable() {
    return TheDevice().hasNetwork;
}
std::string GetAndroidDeviceModel() {
    return ReadText(kBuild, "MODEL");
}
std::string GetAndroidDeviceType() {
    return ReadText(kBuild, "BRAND") + " " + ReadText(kBuild, "DEVICE");
}
bool IsAndroidGoDevice() {
    static std::optional<bool> answer;
    return TestUtilsOnce("isDeviceGo", answer);
}
bool IsRunningOnChromeOS() {
    static std::optional<bool> answer;
    return TestUtilsOnce("IsRunningOnChromeOS", answer);
}

// --- The operating system ---

std::string GetAndroidSDKVersion() {
    return ReadText(kVersion, "SDK_INT");
}

int GetAndroidSDKLevel() {
    return StringExtensions::ToInt32(GetAndroidSDKVersion(), 0);
}

std::string GetAndroidOSVersionString() {
    return ReadText(kVersion, "RELEASE");
}

std::string GetCountryCode(bool argUseLocaleOnly) {
    return ReadUtils("GetUserCountryCode", {argUseLocaleOnly});
}

bool IsCountryInEU(bool argUseLocaleOnly, bool argDefaultReturn) {
    return IsCountryInEU(std::string_view(GetCountryCode(argUseLocaleOnly)), argDefaultReturn);
}

std::string GetUserAgentString() {
    return ReadUtils("GetUserAgentString");
}

bool IsAndroidSoftNavigationBar() {
    return TestUtils("IsSoftNavigationBar");
}
std::string GetAndroidWindowInsets() {
    return ReadUtils("GetWindowInsets");
}
bool IsDontKeepActivitiesEnabled() {
    return TestUtils("IsDontKeepActivitiesOn");
}
bool HasAndroidPermission(const std::string& argPermission) {
    return TestUtils("HasPermission", {argPermission});
}
bool ShouldAskForAndroidPermission(const std::string& argPermission) {
    return TestUtils("ShouldAskForPermission", {argPermission});
}
void OpenAppSettingsPage() {
    CallUtils("OpenAppSettingsPage");
}
void OpenAppNotificationsPage() {
    CallUtils("OpenAppNotificationsPage");
    OpenAppSettingsPage();
}
void OpenAndroidDeveloperOptionsScreen() {
    CallUtils("OpenDeveloperOptionsScreen");
}

// --- This app ---

std::string VersionFull() {
    return TheDevice().appVersion == "0" ? "0.0.0" : TheDevice().appVersion;
}

int AndroidGetVersionCode() {
    return TryCall("getPackageInfo",
                   [] {
                       const BridgeValue::Object activity = bridge::CurrentActivity();
                       const BridgeValue::Object manager = activity->Call("getPackageManager").AsObject();
                       const BridgeValue package = activity->Call("getPackageName");
                       return manager->Call("getPackageInfo", {package, 0}).AsObject()->Field("versionCode").AsInt();
                   })
        .value_or(0);
}

std::string GetPersistentDataPath() {
    const std::string folder =
        TryCall("getFilesDir", [] {
            return bridge::CurrentActivity()->Call("getFilesDir").AsObject()->Call("toString").AsText();
        }).value_or("");
    return folder.empty() ? files::DataDirectory() : folder;
}

std::string GetLaunchUrl() {
    return TryCall("GetLaunchURL", [] { return bridge::CallStatic("KRTLaunchActivity", "GetLaunchURL").AsText(); })
        .value_or("");
}

void AndroidMoveTaskToBack() {
    TryCall("moveTaskToBack", [] { return bridge::CurrentActivity()->Call("moveTaskToBack", {true}); });
}

// --- Shared preferences ---

void SetAndroidDefaultSharedPreferencesString(const std::string& argKeyName, const std::string& argKeyValue) {
    CallUtils("SetDefaultSharedPreferencesString", {argKeyName, argKeyValue});
}

bool ClearAndroidDefaultSharedPreferences() {
    constexpr const char* kMethod = "ClearDefaultSharedPreferences";
    return TryCall(kMethod, [&] { return bridge::CallStatic(kUtils, kMethod); }).has_value();
}

std::shared_ptr<BridgeObject> GetAndroidSharedPreferences(const std::string& argPreferencesName) {
    return TryCall("GetSharedPreferences",
                   [&] { return bridge::CallStatic(kUtils, "GetSharedPreferences", {argPreferencesName}).AsObject(); })
        .value_or(nullptr);
}

std::optional<std::string> GetAndroidSharedPreferencesStringSanitized(const std::string& argPreferencesName,
                                                                      const std::string& argKeyName,
                                                                      const std::string& argDefaultValue) {
    const BridgeValue text = CallUtils("GetSharedPreferencesStringSanitized", {argPreferencesName, argKeyName});
    return text.IsNull() ? argDefaultValue : DecodeStringFromAndroidJava(text.AsText());
}

void ClearAndroidSharedPreferences(const std::string& argPreferencesName) {
    CallUtils("ClearSharedPreferences", {argPreferencesName});
}

// --- Databases ---

std::vector<std::vector<int>> GetAndroidDatabaseQueryData(const std::string& argDatabaseName,
                                                          const std::string& argQueryString,
                                                          int argExpectedColumnCount) {
    constexpr const char* kMethod = "GetDatabaseQueryData";
    const auto numbers = TryCall(kMethod, [&] {
        return bridge::CallStatic(kDatabaseQuery, kMethod, {argDatabaseName, argQueryString}).AsText();
    });
    return ParseListOfIntArraysFromString(numbers.value_or(""), argExpectedColumnCount, ' ');
}

void DeleteAndroidDatabase(const std::string& argDatabaseName) {
    constexpr const char* kMethod = "DeleteDatabase";
    TryCall(kMethod, [&] { return bridge::CallStatic(kDatabaseQuery, kMethod, {argDatabaseName}); });
}

// --- Other apps and the store ---

bool ApplicationInstalled(const std::string& argPackage) {
    return TryCall("getLaunchIntentForPackage", [&] { return LaunchIntent(argPackage) != nullptr; }).value_or(false);
}

bool LaunchAndroidAppFromBundleId(const std::string& argPackage) {
    return TryCall("startActivity",
                   [&] {
                       const BridgeValue::Object intent = LaunchIntent(argPackage);
                       if (!intent) return false;
                       intent->Call("addFlags", {kNewTask});
                       bridge::CurrentActivity()->Call("startActivity", {intent});
                       return true;
                   })
        .value_or(false);
}

std::string GetAppStoreLaunchUrlFormatString() {
    return "market://details?id={0}";
}

void LaunchAppStorePage(const std::string& argPackage) {
    if (!IsPackageName(argPackage)) return KRTLogger::LogError("No app of the store: " + argPackage);
    TheProgram().OpenAddress(text::Format(GetAppStoreLaunchUrlFormatString(), argPackage));
}

// --- For developers ---

void DebugCrashApp() {
    KRTFirebaseCrashlytics::Log("[Debug]: KRTUtil DebugCrashApp() called.");
    CallUtils("DebugCrashApp");
}

void DebugKillApplication() {
    KRTFirebaseCrashlytics::Log("[Debug]: KRTUtil DebugKillApplication() called.");
    TheProgram().Quit();
}

void AndroidCreateProcessKiller(int argTimeInSeconds, bool argEnableLogging) {
    TryCall("KRTProcessKiller", [&] {
        return bridge::Construct("KRTProcessKiller", {bridge::CurrentActivity(), argTimeInSeconds, argEnableLogging});
    });
}

}  // namespace KRT::KRTUtil
