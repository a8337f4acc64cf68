#pragma once

#include "platform/draw/sprite.h"

#include <memory>
#include <string>

namespace QDZ {

// Interface through which the standard screens and the application manager use the weekly events, which are on a higher
// floor. A game with weekly events sets `instance`. While it is null, nothing is called.
class QDZIWeeklyEvents {
public:
    static inline Ref<QDZIWeeklyEvents> instance;

    virtual ~QDZIWeeklyEvents() = default;

    // --- At the table: the event's button is above the toolbar, a deal's objective below the header ---
    virtual void HandleHUDVisible(bool argIsVisible) = 0;
    virtual void HandleToolbarToggled(bool argIsToolbarShowing) = 0;
    virtual void SetEventButtonInteractable(bool argIsInteractable) = 0;
    virtual float GetHeightAboveToolbar() const = 0;  // height of the button in canvas units; 0 while hidden

    // Returns the badge of the current or the next event, or null if it is already completed.
    virtual std::shared_ptr<const Sprite> GetPlayMenuBadge() const = 0;

    // --- At the start; these show a prompt if it is due, and return true if they did ---
    virtual bool AttemptToShowStartupPrompt() = 0;
    virtual bool AttemptToShowEndEventPrompt() = 0;
    virtual bool AttemptToShowWeeklyEventsEndingSoonPopup() = 0;

    // Restores badges from a link that the support has sent to the player.
    virtual void AttemptBadgeCollectionRestoreFromUrl(const std::string& argCode, const std::string& argHash) = 0;
};

}  // namespace QDZ
