#include "foundation/date_time.h"
#include "foundation/date_functions.h"
#include "foundation/event_period.h"

#include "support/expected_log.h"
#include "support/fixed_time.h"
#include "support/time_zone.h"

#include <gtest/gtest.h>

#include <string>

namespace KRT {

namespace {

using Kind = DateTime::Kind;

TEST(DateTime, ConvertsToAndFromTheNumbersOfOlderSaves) {
    const Zone zone("XXX-1");  // an hour ahead of universal time
    struct Case {
        DateTime date;
        std::int64_t packed;
    };
    for (const Case& row :
         {Case{DateTime(2024, 3, 7), 638453664000000000},
          Case{DateTime(2024, 3, 7, 0, 0, 0, Kind::Utc), 5250139682427387904},
          Case{DateTime(2024, 3, 7, 12, 0, 0, Kind::Local), -8584917976854775808},
          Case{DateTime(1, 1, 1, 0, 0, 0, Kind::Local), DateTime(1, 1, 1, 0, 0, 0, Kind::Local).ToBinary()}}) {
        EXPECT_EQ(row.date.ToBinary(), row.packed);
        EXPECT_EQ(DateTime::FromBinary(row.packed), row.date);
        EXPECT_EQ(DateTime::FromBinary(row.packed)->GetKind(), row.date.GetKind());
    }
    EXPECT_FALSE(DateTime::FromBinary((1ll << 62) - 1));
}

TEST(DateTime, LocalTimeIsTheSameMomentInAnotherZone) {
    std::int64_t packed = 0;
    {
        const Zone berlin("CET-1CEST,M3.5.0,M10.5.0/3");
        for (int hour = 0; hour < 24 * 366; ++hour) {
            const DateTime local = DateTime(2024, 1, 1, 0, 0, 0, Kind::Utc).AddHours(hour).ToLocalTime();
            const bool isRepeated = local.Month() == 10 && local.Day() == 27 && local.Hour() == 2;
            if (isRepeated) continue;
            ASSERT_EQ(local.ToUniversalTime(), DateTime(2024, 1, 1).AddHours(hour));
        }
        packed = DateTime(2024, 7, 1, 12, 0, 0, Kind::Local).ToBinary();
    }
    const Zone tokyo("JST-9");
    EXPECT_EQ(DateTime::FromBinary(packed), DateTime(2024, 7, 1, 19));
}

TEST(DateTime, FollowsTheCalendarAndIsClampedAtItsEnds) {
    const DateTime leap(2024, 2, 29, 23, 59, 58);
    EXPECT_EQ(leap.DayOfYear(), 60);
    EXPECT_EQ(leap.DayOfWeek(), DayOfWeek::Thursday);
    EXPECT_EQ(leap.Second(), 58);
    EXPECT_EQ(leap.AddMonths(12), DateTime(2025, 2, 28, 23, 59, 58));
    EXPECT_EQ(leap.AddMonths(-1), DateTime(2024, 1, 29, 23, 59, 58));
    EXPECT_EQ(leap.AddDays(1e9), DateTime::kMaxValue);
    EXPECT_EQ(leap.AddYears(-3000), DateTime::kMinValue);
    EXPECT_EQ(DateTime::kMaxValue.Year(), 9999);
    EXPECT_FALSE(DateTime::Make(2023, 2, 29));
}

TEST(DateTime, TodayDependsOnTheDevicesTimeZone) {
    const Zone tokyo("JST-9");
    FixedTime clock(DateTime(2024, 1, 1, 14));
    EXPECT_EQ(KRTDateTime::Today(), DateTime(2024, 1, 1));
    clock.now = DateTime(2024, 1, 1, 15);
    EXPECT_EQ(KRTDateTime::Today(), DateTime(2024, 1, 2));
    EXPECT_EQ(KRTDateTime::UtcNow().GetKind(), Kind::Utc);
    EXPECT_EQ(KRTUtil::FindNextDayAfterToday(DayOfWeek::Tuesday), DateTime(2024, 1, 9));
}

TEST(DateFunctions, ParseAndFormatDatesAndTimes) {
    const Zone zone("XXX-1");
    EXPECT_EQ(KRTUtil::DateFromUnixTimestamp(0), DateTime(1970, 1, 1, 1));
    EXPECT_EQ(KRTUtil::DateFromJavaTimestamp(1500), KRTUtil::DateFromUnixTimestamp(1.5));
    EXPECT_EQ(KRTUtil::DateFromMonthDayYearString("2/29/2024"), DateTime(2024, 2, 29));
    EXPECT_EQ(KRTUtil::DateFromMonthDayYearString("1-2-2024-9", '-'), DateTime(2024, 1, 2));
    EXPECT_EQ(KRTUtil::DateFromMonthDayYearString(""), DateTime::kMinValue);
    for (const auto& [text, date] : {std::pair{"2024-02-29", DateTime(2024, 2, 29)},
                                     {"2024-03-07T18:30", DateTime(2024, 3, 7, 18, 30)},
                                     {"2024-03-07 18:30:05", DateTime(2024, 3, 7, 18, 30, 5)},
                                     {"2024-03-07T18:30:05.25Z", DateTime(2024, 3, 7, 19, 30, 5).AddSeconds(0.25)},
                                     {"2024-03-07T23:30:00-0130", DateTime(2024, 3, 8, 2, 0, 0)}}) {
        EXPECT_EQ(KRTUtil::DateFromIso8601(text), date) << text;
    }
    for (const char* wrong : {"", "2024", "2024-02-30", "24-02-03", "2024-+1-01", "2024-02-03T", "2024-02-03T24:00",
                              "2024-02-03T12:00X", "2024-02-03T12:00Z1", "soon"}) {
        EXPECT_EQ(KRTUtil::DateFromIso8601(wrong), std::nullopt) << wrong;
    }
    for (const char* wrong : {"2/30/2024", "13/1/2024", "1/2", "a/b/c", "/"}) {
        expected_log::Expect("Error parsing Date String: ");
        EXPECT_EQ(KRTUtil::DateFromMonthDayYearString(wrong), DateTime::kMinValue);
    }
    for (const auto& [seconds, text] : {std::pair{3725, "1:02:05"}, {3599, "59:59"}, {3600, "1:00:00"}, {5, "0:05"}}) {
        EXPECT_EQ(KRTUtil::GetUserFriendlyTimeString(seconds), text);
    }
    EXPECT_EQ(DateTimeExtensions::SecondsSinceEpoch(DateTime(1970, 1, 1, 0, 0, 1)), 1);
    EXPECT_EQ(DateTimeExtensions::SecondsSinceEpoch(DateTimeExtensions::EPOCH_TIME.AddSeconds(-0.5)), 0);
    EXPECT_EQ(DateTimeExtensions::ToShortDateStringNoLeadingZero(DateTime(2004, 3, 7)), "3/7/04");
}

TEST(DateFunctions, CountMonthsWeeksAndDays) {
    using enum DayOfWeek;
    using KRTUtil::CalendarWeekRule;
    EXPECT_EQ(KRTUtil::GetMonthDifference(DateTime(2024, 5, 1), DateTime(2023, 5, 31)), 12);
    EXPECT_EQ(KRTUtil::GetLastDayOfMonth(DateTime(2024, 2, 3)), DateTime(2024, 2, 29));
    const DateTime monday(2024, 1, 1, 8);
    EXPECT_EQ(KRTUtil::FindNextDayAfterDate(monday, Monday), DateTime(2024, 1, 8, 8));
    EXPECT_EQ(KRTUtil::FindNextDayAfterDate(monday, Sunday), DateTime(2024, 1, 7, 8));
    EXPECT_EQ(KRTUtil::GetDayOfWeekBefore(Sunday), Saturday);
    EXPECT_EQ(KRTUtil::GetStartDateForWeekOfYear(1, 2023), DateTime(2023, 1, 8));
    EXPECT_EQ(KRTUtil::GetStartDateForWeekOfYear(0, 2024), DateTime(2024, 1, 7));

    struct Case {
        DateTime date;
        CalendarWeekRule rule;
        DayOfWeek first;
        int week;
    };
    for (const Case& row : {Case{DateTime(2021, 1, 2), CalendarWeekRule::FirstDay, Sunday, 1},
                            Case{DateTime(2021, 1, 3), CalendarWeekRule::FirstDay, Sunday, 2},
                            Case{DateTime(2021, 1, 3), CalendarWeekRule::FirstFourDayWeek, Monday, 53},
                            Case{DateTime(2021, 1, 4), CalendarWeekRule::FirstFourDayWeek, Monday, 1},
                            Case{DateTime(2020, 1, 1), CalendarWeekRule::FirstFourDayWeek, Monday, 1},
                            Case{DateTime(2020, 1, 1), CalendarWeekRule::FirstFullWeek, Monday, 52},
                            Case{DateTime(2020, 1, 6), CalendarWeekRule::FirstFullWeek, Monday, 1}}) {
        EXPECT_EQ(KRTUtil::GetWeekOfYear(row.date, row.rule, row.first), row.week)
            << row.date.Year() << "/" << row.date.Day();
    }
}

TEST(EventPeriod, SpansTheNewYearAndExcludesEmbeddedPeriods) {
    const KRTEventPeriod winter(KRTMonth::December, 15, KRTMonth::January, 10);
    for (const auto& [day, month, isInside] :
         {std::tuple{31, 12, true}, {15, 12, true}, {1, 1, true}, {10, 1, true}, {11, 1, false}, {14, 12, false}}) {
        EXPECT_EQ(winter.ContainsDayMonth({day, month}), isInside) << day << "." << month;
    }
    EXPECT_EQ(winter.GetStartYearForDate(DateTime(2025, 1, 5)), 2024);
    EXPECT_EQ(winter.GetStartYearForDate(DateTime(2024, 12, 20)), 2024);
    EXPECT_EQ(winter.GetStartYearForDate(DateTime(2024, 6, 1)), 1);

    KRTEventPeriod march(KRTMonth::March, 1, KRTMonth::March, 31);
    const KRTEventPeriod pause(KRTMonth::March, 10, KRTMonth::March, 12);
    march.AddEmbeddedPeriod(pause);
    EXPECT_FALSE(march.ContainsDayMonth({11, 3}));
    EXPECT_TRUE(march.ContainsDayMonth({11, 3}, true));
    EXPECT_TRUE(march.ContainsDayMonth({13, 3}));
    EXPECT_FALSE(march.ContainsEventPeriod(pause));
}

}  // namespace

}  // namespace KRT
