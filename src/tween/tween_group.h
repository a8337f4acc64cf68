#pragma once

#include "tween/tweener_base.h"

#include <algorithm>
#include <memory>
#include <vector>

namespace KRT {

// Base class of groups that report when all their tweeners have ended. The tween manager keeps a started group alive
// while one of its tweeners is running, even if the caller has released the group. This requires that it was created
// with make_shared.
class KRTTweenGroup : public Tracked, public std::enable_shared_from_this<KRTTweenGroup> {
public:
    virtual bool IsAnyTweenerRunning() const = 0;

protected:
    static bool IsAnyRunning(const std::vector<KRTTweenerPtr>& argTweeners) {
        return std::ranges::any_of(argTweeners, [](const auto& argTweener) { return argTweener->TweenRunning(); });
    }
    void KeepAliveWhileRunning();
};

}  // namespace KRT
