#include "app/app_session_info.h"

#include "app/device.h"
#include "foundation/date_functions.h"

namespace KRT {

KRTAppSessionInfo KRTAppSessionInfo::instance;

namespace {

using DateTimeExtensions::ToCalendarDay;

constexpr const char* kCurrVersionInstallTime = "CurrVersionInstallTime";
constexpr const char* kGameLastRanTime = "GameLastRanTime";
constexpr const char* kLastAppVersionRan = "LastAppVersionRan";
constexpr const char* kOldestAppVersionRan = "OldestAppVersionRan";
constexpr const char* kRealDaysPlayed = "RealDaysPlayedSinceLastUpdate";
constexpr const char* kLastRealDayPlayed = "LastRealDayPlayed";
constexpr const char* kIsExistingUser = "IsExistingUser";

}  // namespace

void KRTAppSessionInfo::Begin() {
    instance = KRTAppSessionInfo();
    instance.gameBootDateTime = KRTDateTime::Now();
}

void KRTAppSessionInfo::SaveMyData(KRTIStorageWriter& argWriter) const {
    argWriter.SetDateTime(FRESH_INSTALL_TIME_KEY, freshInstallDateTime);
    argWriter.SetDateTime(kCurrVersionInstallTime, currVersionInstallDateTime);
    argWriter.SetDateTime(kGameLastRanTime, gameBootDateTime);  // read by the next session
    argWriter.SetString(kLastAppVersionRan, KRTUtil::VersionFull());
    argWriter.SetString(kOldestAppVersionRan, oldestAppVersionRan);
    argWriter.SetInt(kRealDaysPlayed, realDaysPlayedSinceLastUpdate);
    argWriter.SetDateTime(kLastRealDayPlayed, lastRealDayPlayed);
    argWriter.SetBool(kIsExistingUser, isExistingUser);
}

void KRTAppSessionInfo::LoadMyData(KRTIStorageReader& argReader, const Action& argFreshInstallCallback,
                                   const Action& argNewVersionCallback) {
    const std::string version = KRTUtil::VersionFull();
    if (!argReader.HasKey(FRESH_INSTALL_TIME_KEY)) {
        isFreshInstall = true;
        freshInstallDateTime = gameLastRanDateTime = currVersionInstallDateTime = KRTDateTime::Now();
        oldestAppVersionRan = version;
        argFreshInstallCallback();
        return;
    }

    freshInstallDateTime = argReader.GetDateTime(FRESH_INSTALL_TIME_KEY, DateTime::kMinValue);
    currVersionInstallDateTime = argReader.GetDateTime(kCurrVersionInstallTime, DateTime::kMinValue);
    gameLastRanDateTime = argReader.GetDateTime(kGameLastRanTime, gameBootDateTime);
    lastAppVersionRan = argReader.GetString(kLastAppVersionRan, "");
    oldestAppVersionRan =
        argReader.GetString(kOldestAppVersionRan, lastAppVersionRan.empty() ? version : lastAppVersionRan);
    realDaysPlayedSinceLastUpdate = argReader.GetInt(kRealDaysPlayed, 0);
    lastRealDayPlayed = ToCalendarDay(argReader.GetDateTime(kLastRealDayPlayed, DateTime::kMinValue));
    isExistingUser = argReader.GetBool(kIsExistingUser, false);

    const DateTime today = ToCalendarDay(KRTDateTime::Today());
    if (lastAppVersionRan != version) {
        isExistingUser = true;
        currVersionInstallDateTime = KRTDateTime::Now();
        realDaysPlayedSinceLastUpdate = 1;
        lastRealDayPlayed = today;
        argNewVersionCallback();
    } else if (today > lastRealDayPlayed) {
        ++realDaysPlayedSinceLastUpdate;
        lastRealDayPlayed = today;
    }
}

}  // namespace KRT
