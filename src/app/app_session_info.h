#pragma once

#include "app/storage.h"
#include "platform/base/callback.h"

#include <string>

namespace KRT {

// How long this player has had the game, and whether this start is something new. Known once the saved state is loaded.
//
//   if (KRTAppSessionInfo::instance.IsFreshInstall()) ...
class KRTAppSessionInfo {
public:
    static KRTAppSessionInfo instance;

    static constexpr const char* FRESH_INSTALL_TIME_KEY = "FreshInstallTime";  // tells players apart

    // A new session starts now.
    static void Begin();

    bool IsFreshInstall() const { return isFreshInstall; }  // there was nothing saved; true for the whole session
    DateTime FreshInstallDateTime() const { return freshInstallDateTime; }
    DateTime CurrVersionInstallDateTime() const { return currVersionInstallDateTime; }
    DateTime GameLastRanDateTime() const { return gameLastRanDateTime; }  // start of the session before
    DateTime GameBootDateTime() const { return gameBootDateTime; }
    const std::string& OldestAppVersionRan() const { return oldestAppVersionRan; }
    const std::string& LastAppVersionRan() const { return lastAppVersionRan; }  // before this session; empty for none
    int RealDaysPlayedSinceLastUpdate() const { return realDaysPlayedSinceLastUpdate; }  // the day of the update is 1
    bool IsExistingUser() const { return isExistingUser; }                               // has had an update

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
