#pragma once

#include "platform/base/families.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace engine {
class BridgeObject;
}

namespace KRT::KRTUtil {

// Functions of the phone, its operating system and the app's native library. If a call fails, this is logged once, and
// the function returns the caller's default value or, if it takes none, an empty value, false or 0.

// --- The device ---
float GetScreenDPI();                                                   // 240 if the device does not report it
float GetOverrideScreenDPI();                                           // fixed for a few models; otherwise -1
float GetScreenAspectRatio();                                           // long side divided by short side
float GetScreenDiagonal();                                              // in inches
float GetScreenVectorLengthInches(float argScreenX, float argScreenY);  // converts pixels to inches
std::string GetEngineDeviceModel();
std::string GetCPUArchitecture();
std::string GetGraphicsDeviceType();
int GetDeviceRAMSize();  // in megabytes
bool IsInternetAvailable();
std::string GetAndroidDeviceModel();
std::string GetAndroidDeviceType();  // brand and device
bool IsAndroidGoDevice();            // Android Go is the edition for low-end phones
bool IsRunningOnChromeOS();

// --- The operating system and its settings ---
std::string GetAndroidSDKVersion();  // "33"
int GetAndroidSDKLevel();            // the same as a number, or 0
std::string GetAndroidOSVersionString();
std::string GetCountryCode(bool argUseLocaleOnly);
bool IsCountryInEU(bool argUseLocaleOnly, bool argDefaultReturn);
std::string GetUserAgentString();
bool IsAndroidSoftNavigationBar();
std::string GetAndroidWindowInsets();  // as raw text
bool IsDontKeepActivitiesEnabled();    // a developer option that destroys screens once they are left
bool HasAndroidPermission(const std::string& argPermission);
bool ShouldAskForAndroidPermission(const std::string& argPermission);
void OpenAppSettingsPage();
void OpenAppNotificationsPage();
void OpenAndroidDeveloperOptionsScreen();

// --- This app ---
std::string VersionFull();  // "1.0.0"
int AndroidGetVersionCode();
std::string GetPersistentDataPath();  // for save files and caches; the program's data directory if the call fails
std::string GetLaunchUrl();           // the last link that opened the app
void AndroidMoveTaskToBack();

// --- Shared preferences: small values that other libraries on the phone read, too ---
void SetAndroidDefaultSharedPreferencesString(const std::string& argKeyName, const std::string& argKeyValue);
bool ClearAndroidDefaultSharedPreferences();  // false if the phone could not delete them
std::shared_ptr<BridgeObject> GetAndroidSharedPreferences(const std::string& argPreferencesName);
// Returns null if the value exists but can't be decoded.
std::optional<std::string> GetAndroidSharedPreferencesStringSanitized(const std::string& argPreferencesName,
                                                                      const std::string& argKeyName,
                                                                      const std::string& argDefaultValue);
void ClearAndroidSharedPreferences(const std::string& argPreferencesName);

// --- Databases of the app ---
// Returns the rows that an SQL query selects. Each must consist of argExpectedColumnCount whole numbers.
std::vector<std::vector<int>> GetAndroidDatabaseQueryData(const std::string& argDatabaseName,
                                                          const std::string& argQueryString,
                                                          int argExpectedColumnCount);
void DeleteAndroidDatabase(const std::string& argDatabaseName);

// --- Other apps and the store ---
bool ApplicationInstalled(const std::string& argPackage);
bool LaunchAndroidAppFromBundleId(const std::string& argPackage);  // false if it can't be started
std::string GetAppStoreLaunchUrlFormatString();                    // {0} is the package name
void LaunchAppStorePage(const std::string& argPackage);

// --- For developers, to test what happens after a sudden end of the program ---
void DebugCrashApp();
void DebugKillApplication();
void AndroidCreateProcessKiller(int argTimeInSeconds, bool argEnableLogging);

}  // namespace KRT::KRTUtil
