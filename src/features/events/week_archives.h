#pragma once

#include "app/storage.h"
#include "features/events/event_definition.h"

#include <optional>
#include <vector>

namespace QDZ {

// The player's results in one week.
struct QDZWeeklyEventsWeekArchive : KRTISaveable {
    static bool IsSameWeek(const QDZWeeklyEventsWeekArchive& argLeft, const QDZWeeklyEventsWeekArchive& argRight);

    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;

    int definitionId = 0;  // the week's index in its year
    DateTime startDate;    // Sunday, 0:00
    DateTime endDate;      // the last second of Saturday
    QDZWeeklyEventBadgeStatus badgeEarnedStatus = QDZWeeklyEventBadgeStatus::NONE;
    bool viewed = false;  // the player has seen the badge on the badges screen
    int dealsCompleted = 0;
    QDZWeeklyEventType eventType = QDZWeeklyEventType::HOLIDAY;
    bool hasBeenCompleted = false;
};

// All weeks with results, in the order in which they were added. Weeks are never deleted.
class QDZWeeklyEventsArchives : public KRTISaveable {
public:
    // Adds or replaces a week. Its badge never gets worse, and `viewed` only changes when the badge improves.
    void SetDataForWeek(const QDZWeeklyEventsWeekArchive& argWeek);

    const QDZWeeklyEventsWeekArchive* GetArchiveForWeek(DateTime argDate) const;  // null if there is none
    const std::vector<QDZWeeklyEventsWeekArchive>& GetWeekArchives() const { return weekArchives; }
    std::vector<QDZWeeklyEventsWeekArchive> GetWeekArchivesForYear(DateTime argDate) const;
    void SetYearViewed(DateTime argDate);

    int GetNumBadgesEarned() const;
    int GetNumDealsCompleted() const;
    int GetTotalNumCompletedEvents() const;

    std::optional<DateTime> OldestYearOnRecord() const;
    DateTime GetOldestViewableYear(DateTime argCurrentTime) const;
    DateTime GetNewestViewableYear(DateTime argCurrentTime) const { return argCurrentTime; }

    void LoadMyData(KRTIStorageReader& argReader) override;  // replaces all weeks
    void SaveMyData(KRTIStorageWriter& argWriter) override;

private:
    std::vector<QDZWeeklyEventsWeekArchive> weekArchives;
};

}  // namespace QDZ
