#pragma once

#include "platform/base/families.h"

#include <string>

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
bool IsDontKeepActivitiesEnabled();  // screens are destroyed as soon as they are left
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
void SetAndroidDefaultSharedPreferencesString(const std::string& argKeyName, const std::string& argKeyValue);
void ClearAndroidDefaultSharedPreferences();

// --- Other apps and the store ---
bool ApplicationInstalled(const std::string& argPackage);
bool LaunchAndroidAppFromBundleId(const std::string& argPackage);  // false where it cannot be started
void LaunchAppStorePage(const std::string& argPackage);

}  // namespace KRT::KRTUtil
