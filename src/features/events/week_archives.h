#pragma once

#include "app/storage.h"
#include "features/events/event_definition.h"

#include <optional>
#include <vector>

namespace QDZ {

// What a player has reached in one week.
struct QDZWeeklyEventsWeekArchive : KRTISaveable {
    static bool IsSameWeek(const QDZWeeklyEventsWeekArchive& argLeft, const QDZWeeklyEventsWeekArchive& argRight);

    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;

    int definitionId = 0;  // the week's index in its year
    DateTime startDate;    // Sunday, 0:00
    DateTime endDate;      // the last second of Saturday
    QDZWeeklyEventBadgeStatus badgeEarnedStatus = QDZWeeklyEventBadgeStatus::NONE;
    bool viewed = false;  // the player has seen the badge among the others
    int dealsCompleted = 0;
    QDZWeeklyEventType eventType = QDZWeeklyEventType::HOLIDAY;
    bool hasBeenCompleted = false;
};

// All weeks in which something was reached, in the order in which they were first written. None is ever deleted.
class QDZWeeklyEventsArchives : public KRTISaveable {
public:
    // Written anew with every deal. A badge only ever rises, and is new to the player when it does.
    void SetDataForWeek(const QDZWeeklyEventsWeekArchive& argWeek);

    const QDZWeeklyEventsWeekArchive* GetArchiveForWeek(DateTime argDate) const;  // null for none
    const std::vector<QDZWeeklyEventsWeekArchive>& GetWeekArchives() const { return weekArchives; }
    std::vector<QDZWeeklyEventsWeekArchive> GetWeekArchivesForYear(DateTime argDate) const;
    void SetYearViewed(DateTime argDate);

    int GetNumBadgesEarned() const;
    int GetNumDealsCompleted() const;
    int GetTotalNumCompletedEvents() const;

    std::optional<DateTime> OldestYearOnRecord() const;
    DateTime GetOldestViewableYear(DateTime argCurrentTime) const;
    DateTime GetNewestViewableYear(DateTime argCurrentTime) const { return argCurrentTime; }

    void LoadMyData(KRTIStorageReader& argReader) override;  // in place of what was there
    void SaveMyData(KRTIStorageWriter& argWriter) override;

private:
    std::vector<QDZWeeklyEventsWeekArchive> weekArchives;
};

}  // namespace QDZ
