#pragma once

#include "tween/tween_group.h"

#include <memory>
#include <vector>

namespace KRT {

// Waits for tweeners and other trackers, and calls onAllTweensComplete once when all have completed. There is no call
// if all had completed before they were added: check HasActiveTweeners first.
class KRTTweenTracker : public KRTTweenGroup {
public:
    KRTTweenTracker() = default;
    explicit KRTTweenTracker(const std::vector<KRTTweenerPtr>& argTweeners) { TrackTweeners(argTweeners); }

    void TrackTweener(const KRTTweenerPtr& argTweener);
    void TrackTweeners(const std::vector<KRTTweenerPtr>& argTweeners);
    void TrackOtherTracker(const std::shared_ptr<KRTTweenTracker>& argTracker);  // ignored without tweeners of its own

    void StartAllTweens(bool argStartNested);
    void StopAllTweens(bool argCallOnAllTweensComplete, bool argTweenValuesToEnd, bool argCallTweenersOnComplete);

    bool HasActiveTweeners() const { return !activeTweeners.empty(); }
    bool AreAllTweensComplete() const;
    bool IsAnyTweenerRunning() const override;

    KRTTweenCallbacks<> onAllTweensComplete;  // each listener is called at most once

private:
    void CheckForCompletion();
    void ReportCompletion();

    std::vector<KRTTweenerPtr> activeTweeners;
    std::vector<std::shared_ptr<KRTTweenTracker>> nestedTweenTrackers;
};

}  // namespace KRT
