#pragma once

#include "app/storage.h"
#include "foundation/date_time.h"

#include <cstdint>
#include <span>
#include <string>

namespace QDZ {

// Determines when to offer reminders to a player whose reminders are disabled: at most three times, at least a week
// apart.
class QDZReminderPromptSchedule : public KRTISaveable {
public:
    static constexpr int MAX_NUM_TIMES_SHOWN = 3;
    static constexpr double MIN_DAYS_BETWEEN_PROMPTS = 7.0;

    static bool ShouldShow(int argNumTimesDisplayed, bool argAreRemindersEnabled, DateTime argNow,
                           DateTime argEarliestDisplayDate, DateTime argLastTimeDisplayed);
    bool ShouldShow(bool argAreRemindersEnabled, DateTime argNow) const {
        return ShouldShow(numTimesDisplayed, argAreRemindersEnabled, argNow, earliestDisplayDate, lastTimeDisplayed);
    }
    void CountShowing(DateTime argNow);
    void ForbidPromptUntilDate(DateTime argDate);  // never moves it to an earlier date
    int NumTimesDisplayed() const { return numTimesDisplayed; }

    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;

private:
    int numTimesDisplayed = 0;
    DateTime lastTimeDisplayed;
    DateTime earliestDisplayDate;
};

// Reminders of new content for players who have been away for one, two, three, seven and thirty days.
namespace daily_reminders {

inline constexpr int kDays[] = {1, 2, 3, 7, 30};

struct Texts {
    std::string channelID;
    std::string bodies[std::size(kDays)];
    std::string largeIconName;
    std::string flag;  // key in userInfo that is set to true
};

// Schedules a reminder for each of kDays, counted from argFirstDay, unless that time has passed. Returns false and
// schedules nothing if there is not exactly one request code for each day, or if there is no notification manager.
bool Schedule(DateTime argFirstDay, std::span<const std::int32_t> argRequestCodes, const Texts& argTexts);

}  // namespace daily_reminders

}  // namespace QDZ
