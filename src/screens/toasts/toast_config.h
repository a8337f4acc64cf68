#pragma once

#include "platform/base/callback.h"
#include "platform/draw/sprite.h"

#include <string>

namespace QDZ {

// What a toast says. Each kind is a class of its own, which decides what the toast looks like:
//
//   struct GoalToast : QDZToastBaseConfig {};
struct QDZToastBaseConfig {
    virtual ~QDZToastBaseConfig() = default;
    virtual bool IsStillValid() const { return true; }  // asked when its turn has come

    std::string text;
    Picture icon = {};
    float showDuration = 3.0f;  // seconds, without sliding in and out
    Action tappedCB = nullptr;
    Action showingCB = nullptr;  // as it begins to slide in
    Action dismissedCB = nullptr;
    bool shouldUnderlineTextIfTappable = true;
    bool canBeDismissedEarly = true;

    // From the screen's lower edge, in canvas units; 0: where all toasts are.
    float portraitYPosition = 0.0f;
    float landscapeYPosition = 0.0f;
};

// When a toast is welcome. The game's UI manager knows.
class QDZIGameToastBehavior {
public:
    virtual ~QDZIGameToastBehavior() = default;
    virtual bool CanEnqueueToast(const QDZToastBaseConfig& argConfig) const = 0;
    virtual bool CanDisplayToast() const = 0;
    virtual bool PerUpdateCanDismissToast() const = 0;  // while not, a toast's time stands still
};

}  // namespace QDZ
