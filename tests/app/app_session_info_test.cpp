#include "app/app_session_info.h"

#include "app/dictionary_storage.h"
#include "platform/device/profile.h"
#include "support/fixed_time.h"
#include "support/time_zone.h"

#include <gtest/gtest.h>

namespace KRT {
namespace {

TEST(SessionInfo, CountsTheDaysOnWhichTheGameIsPlayed) {
    FixedTime clock(DateTime(2024, 3, 7, 12));
    KRTDictionaryStorage store;
    const auto startOn = [&](int argDay, const char* argVersion) {
        clock.now = DateTime(2024, 3, argDay, 12);
        TheDevice().appVersion = argVersion;
        std::string news;
        KRTAppSessionInfo::Begin();
        KRTAppSessionInfo::instance.LoadMyData(
            store, [&] { news = "install"; }, [&] { news = "update"; });
        KRTAppSessionInfo::instance.SaveMyData(store);
        return news;
    };
    struct Case {
        const char* what;
        int day;
        const char* version;
        const char* news;
        int days;
        bool existing;
    };
    for (const Case& row : {
             Case{"first start", 7, "1.0", "install", 0, false},
             Case{"again on that day", 7, "1.0", "", 1, false},
             Case{"next day", 8, "1.0", "", 2, false},
             Case{"clock put back", 6, "1.0", "", 2, false},
             Case{"update", 9, "1.1", "update", 1, true},
             Case{"again on that day", 9, "1.1", "", 1, true},
             Case{"days later", 20, "1.1", "", 2, true},
         }) {
        EXPECT_EQ(startOn(row.day, row.version), row.news) << row.what;
        const KRTAppSessionInfo& session = KRTAppSessionInfo::instance;
        EXPECT_EQ(session.RealDaysPlayedSinceLastUpdate(), row.days) << row.what;
        EXPECT_EQ(session.IsExistingUser(), row.existing) << row.what;
        EXPECT_EQ(session.OldestAppVersionRan(), "1.0") << row.what;
    }
    EXPECT_EQ(KRTAppSessionInfo::instance.FreshInstallDateTime().Day(), 7);
    EXPECT_EQ(KRTAppSessionInfo::instance.GameLastRanDateTime().Day(), 9);
    TheDevice() = DeviceProfile();
}

TEST(SessionInfo, CountsADayOnceOnAJourneyWest) {
    const FixedTime clock(DateTime(2024, 3, 7, 12, 0, 0, DateTime::Kind::Utc));
    KRTDictionaryStorage store;
    const auto startIn = [&](const char* argZone) {
        const Zone zone(argZone);
        KRTAppSessionInfo::Begin();
        KRTAppSessionInfo::instance.LoadMyData(store, nullptr, nullptr);
        KRTAppSessionInfo::instance.SaveMyData(store);
        return KRTAppSessionInfo::instance.RealDaysPlayedSinceLastUpdate();
    };
    startIn("CET-1");
    EXPECT_EQ(startIn("CET-1"), 1);
    EXPECT_EQ(startIn("EST5"), 1);
    {
        const Zone zone("CET-1");
        store.SetDateTime("LastRealDayPlayed", KRTDateTime::Today());  // as earlier versions did
    }
    EXPECT_EQ(startIn("EST5"), 1);
    EXPECT_EQ(startIn("PST8"), 1);
}

}  // namespace
}  // namespace KRT
