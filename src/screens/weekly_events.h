#pragma once

#include "platform/draw/sprite.h"

#include <memory>
#include <string>

namespace QDZ {

// What the standard screens and the application manager ask of the weekly events, who live a floor above. A game that
// has them hands them over; without them nothing is asked.
class QDZIWeeklyEvents {
public:
    static inline Ref<QDZIWeeklyEvents> instance;

    virtual ~QDZIWeeklyEvents() = default;

    // --- At the table: the event's button stands over the toolbar, a deal's objective hangs below the header ---
    virtual void HandleHUDVisible(bool argIsVisible) = 0;
    virtual void HandleToolbarToggled(bool argIsToolbarShowing) = 0;
    virtual void SetEventButtonInteractable(bool argIsInteractable) = 0;
    virtual float GetHeightAboveToolbar() const = 0;  // canvas units that the button takes; 0 while it is hidden

    // Of the event that is there to be played, or will be soon; null once it is completed.
    virtual std::shared_ptr<const Sprite> GetPlayMenuBadge() const = 0;

    // --- At the start; each prompt shows when it is due, and says whether it did ---
    virtual bool AttemptToShowStartupPrompt() = 0;
    virtual bool AttemptToShowEndEventPrompt() = 0;
    virtual bool AttemptToShowWeeklyEventsEndingSoonPopup() = 0;

    // Badges that support has sent the player by a link.
    virtual void AttemptBadgeCollectionRestoreFromUrl(const std::string& argCode, const std::string& argHash) = 0;
};

}  // namespace QDZ
