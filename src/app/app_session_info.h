#pragma once

#include "app/storage.h"
#include "platform/base/callback.h"

#include <string>

namespace KRT {

// When the game was installed, updated and last run, and whether this is the first session. Valid once the saved state
// is loaded.
//
//   if (KRTAppSessionInfo::instance.IsFreshInstall()) ...
class KRTAppSessionInfo {
public:
    static KRTAppSessionInfo instance;

    static constexpr const char* FRESH_INSTALL_TIME_KEY = "FreshInstallTime";  // also identifies the player

    static void Begin();

    bool IsFreshInstall() const { return isFreshInstall; }  // there was no saved state; true for the whole session
    DateTime FreshInstallDateTime() const { return freshInstallDateTime; }
    DateTime CurrVersionInstallDateTime() const { return currVersionInstallDateTime; }
    DateTime GameLastRanDateTime() const { return gameLastRanDateTime; }  // start of the previous session
    DateTime GameBootDateTime() const { return gameBootDateTime; }
    const std::string& OldestAppVersionRan() const { return oldestAppVersionRan; }
    const std::string& LastAppVersionRan() const { return lastAppVersionRan; }  // previous session; empty if none
    int RealDaysPlayedSinceLastUpdate() const { return realDaysPlayedSinceLastUpdate; }  // the day of the update is 1
    bool IsExistingUser() const { return isExistingUser; }                               // has updated the game

    void SaveMyData(KRTIStorageWriter& argWriter) const;
    void LoadMyData(KRTIStorageReader& argReader, const Action& argFreshInstallCallback,
                    const Action& argNewVersionCallback);

private:
    bool isFreshInstall = false;
    DateTime freshInstallDateTime;
    DateTime currVersionInstallDateTime;
    DateTime gameLastRanDateTime;
    DateTime gameBootDateTime;
    std::string oldestAppVersionRan;
    std::string lastAppVersionRan;
    int realDaysPlayedSinceLastUpdate = 0;
    DateTime lastRealDayPlayed;
    bool isExistingUser = false;
};

}  // namespace KRT
