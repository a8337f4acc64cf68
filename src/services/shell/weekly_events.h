#pragma once

#include "platform/base/tracked.h"

#include <string>

namespace QDZ {

// What the application manager asks of the weekly events, who live a floor above. A game that has them hands them over;
// without them nothing is asked.
class QDZIWeeklyEvents {
public:
    static inline Ref<QDZIWeeklyEvents> instance;

    virtual ~QDZIWeeklyEvents() = default;
    // Badges that support has sent the player by a link.
    virtual void AttemptBadgeCollectionRestoreFromUrl(const std::string& argCode, const std::string& argHash) = 0;
    // Each shows its prompt when it is due, and says whether it did.
    virtual bool AttemptToShowStartupPrompt() = 0;
    virtual bool AttemptToShowEndEventPrompt() = 0;
    virtual bool AttemptToShowWeeklyEventsEndingSoonPopup() = 0;
};

}  // namespace QDZ
