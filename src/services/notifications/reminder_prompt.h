#pragma once

#include "app/storage.h"
#include "foundation/date_time.h"

#include <cstdint>
#include <span>
#include <string>

namespace QDZ {

// When to offer reminders to a player who has none: three times at most, a week apart.
class QDZReminderPromptSchedule : public KRTISaveable {
public:
    static constexpr int MAX_NUM_TIMES_SHOWN = 3;
    static constexpr double MIN_DAYS_BETWEEN_PROMPTS = 7.0;

    bool ShouldShow(bool argAreRemindersEnabled, DateTime argNow) const;
    void CountShowing(DateTime argNow);
    void ForbidPromptUntilDate(DateTime argDate);  // never makes it earlier
    int NumTimesDisplayed() const { return numTimesDisplayed; }

    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;

private:
    int numTimesDisplayed = 0;
    DateTime lastTimeDisplayed;
    DateTime earliestDisplayDate;
};

// Reminders that something new waits: after one, two, three, seven and thirty days without the player.
namespace daily_reminders {

inline constexpr int kDays[] = {1, 2, 3, 7, 30};

struct Texts {
    std::string channelID;
    std::string bodies[std::size(kDays)];
    std::string largeIconName;
    std::string flag;  // set in what the game is told when it is opened from one
};

// One for each of the days that is still to come, counted from the given time. False, and nothing is scheduled, where
// the request codes are not as many.
bool Schedule(DateTime argFirstDay, std::span<const std::int32_t> argRequestCodes, const Texts& argTexts);

}  // namespace daily_reminders

}  // namespace QDZ
