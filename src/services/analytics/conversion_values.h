#pragma once

#include "app/conversion_events.h"
#include "app/storage.h"

#include <map>
#include <set>
#include <string>
#include <vector>

namespace QDZ {

// Logs milestones of a player's first two weeks, such as the tenth game, once each. The attribution services use them
// to analyse where players come from.
class QDZConversionValueAnalytics : public KRTISaveable, public QDZIConversionEventLog, public Tracked {
public:
    static constexpr double LOG_EVENT_INSTALLED_DAYS_LIMIT = 14.0;

    QDZConversionValueAnalytics();

    void LogEvent(QDZConversionEventType argType, int argValue) override;
    void AddValuesToEvent(QDZConversionEventType argType, const std::vector<int>& argValues);

    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;

private:
    struct ConversionEvent {
        std::string storagePrefix;
        std::string eventNameFormatString;
        std::set<int> values = {};
        std::set<int> loggedValues = {};
    };
    std::map<QDZConversionEventType, ConversionEvent> events;
};

}  // namespace QDZ
