#pragma once

#include "platform/base/families.h"

#include <memory>
#include <optional>
#include <string>

namespace engine {
class BridgeObject;
}

namespace KRT::KRTUtil {

// What the phone, its system and the app's own native library know and do. A call that they cannot answer is logged
// once and gives the neutral answer: nothing, false or 0.

// --- The device ---
float GetScreenDPI();                                                   // 240 where the device doesn't say
float GetScreenAspectRatio();                                           // long side by short side
float GetScreenDiagonal();                                              // inches
float GetScreenVectorLengthInches(float argScreenX, float argScreenY);  // of pixels
std::string GetEngineDeviceModel();
std::string GetCPUArchitecture();
std::string GetGraphicsDeviceType();
int GetDeviceRAMSize();  // megabytes
bool IsInternetAvailable();
std::string GetAndroidDeviceModel();
std::string GetAndroidDeviceType();  // brand and device
bool IsAndroidGoDevice();            // of the low-end edition
bool IsRunningOnChromeOS();

// --- Its system and the player's choices there ---
std::string GetAndroidSDKVersion();  // "33"
int GetAndroidSDKLevel();            // the same as a number; 0 for none
std::string GetAndroidOSVersionString();
std::string GetCountryCode(bool argUseLocaleOnly);
bool IsCountryInEU(bool argUseLocaleOnly, bool argDefaultReturn);
std::string GetUserAgentString();
bool IsAndroidSoftNavigationBar();
std::string GetAndroidWindowInsets();  // in the phone's own words
bool IsDontKeepActivitiesEnabled();    // screens are destroyed as soon as they are left
bool HasAndroidPermission(const std::string& argPermission);
bool ShouldAskForAndroidPermission(const std::string& argPermission);
void OpenAppSettingsPage();
void OpenAppNotificationsPage();
void OpenAndroidDeveloperOptionsScreen();

// --- This app ---
std::string VersionFull();  // "1.0.0"
int AndroidGetVersionCode();
std::string GetPersistentDataPath();  // the folder for save files and caches
std::string GetLaunchUrl();           // the link that opened the app, or the last one since
void AndroidMoveTaskToBack();

// --- Small values that other libraries on the phone read as well; the default ones, or those of a name ---
void SetAndroidDefaultSharedPreferencesString(const std::string& argKeyName, const std::string& argKeyValue);
bool ClearAndroidDefaultSharedPreferences();  // false where the phone keeps them
std::shared_ptr<BridgeObject> GetAndroidSharedPreferences(const std::string& argPreferencesName);
// None for what is there but cannot be read.
std::optional<std::string> GetAndroidSharedPreferencesStringSanitized(const std::string& argPreferencesName,
                                                                      const std::string& argKeyName,
                                                                      const std::string& argDefaultValue);
void ClearAndroidSharedPreferences(const std::string& argPreferencesName);

// --- Other apps and the store ---
bool ApplicationInstalled(const std::string& argPackage);
bool LaunchAndroidAppFromBundleId(const std::string& argPackage);  // false where it cannot be started
std::string GetAppStoreLaunchUrlFormatString();                    // {0} is the package
void LaunchAppStorePage(const std::string& argPackage);

// --- For developers, who want to see what an end without warning leaves behind ---
void DebugCrashApp();
void DebugKillApplication();
void AndroidCreateProcessKiller(int argTimeInSeconds, bool argEnableLogging);

}  // namespace KRT::KRTUtil
