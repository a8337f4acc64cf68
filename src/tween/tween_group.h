#pragma once

#include "tween/tweener_base.h"

#include <algorithm>
#include <memory>
#include <vector>

namespace KRT {

// Tweeners that tell it when they are over. From its start the tween manager keeps a group alive as long as one of its
// tweeners runs, so that it reports its end even if whoever started it has dropped it. Make it with make_shared.
class KRTTweenGroup : public Tracked, public std::enable_shared_from_this<KRTTweenGroup> {
public:
    virtual bool IsAnyTweenerRunning() const = 0;

protected:
    static bool IsAnyRunning(const std::vector<KRTTweenerPtr>& argTweeners) {
        return std::ranges::any_of(argTweeners, [](const auto& argTweener) { return argTweener->TweenRunning(); });
    }
    void LiveUntilOver();
};

}  // namespace KRT
