#pragma once

#include "platform/base/callback.h"
#include "platform/draw/sprite.h"

#include <string>

namespace QDZ {

// The content of a toast. Each type of toast has its own class, which determines its template:
//
//   struct GoalToast : QDZToastBaseConfig {};
struct QDZToastBaseConfig {
    virtual ~QDZToastBaseConfig() = default;
    virtual bool IsStillValid() const { return true; }  // checked before the toast is shown

    std::string text;
    Picture icon = {};
    float showDuration = 3.0f;  // in seconds, without sliding in and out
    Action tappedCB = nullptr;
    Action showingCB = nullptr;  // called when it begins to slide in
    Action dismissedCB = nullptr;
    bool shouldUnderlineTextIfTappable = true;
    bool canBeDismissedEarly = true;

    // Distance from the lower edge of the screen, in canvas units; 0 for the default position.
    float portraitYPosition = 0.0f;
    float landscapeYPosition = 0.0f;
};

// Determines when toasts can be shown. Implemented by the game's UI manager.
class QDZIGameToastBehavior {
public:
    virtual ~QDZIGameToastBehavior() = default;
    virtual bool CanEnqueueToast(const QDZToastBaseConfig& argConfig) const = 0;
    virtual bool CanDisplayToast() const = 0;
    virtual bool PerUpdateCanDismissToast() const = 0;  // while false, the toast's time is paused
};

}  // namespace QDZ
