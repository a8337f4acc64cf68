#include "tween/tween_tracker.h"

#include <algorithm>

namespace KRT {

void KRTTweenTracker::TrackTweener(const KRTTweenerPtr& argTweener) {
    if (!argTweener || argTweener->TweenCompleted()) return;
    argTweener->onTweenCompleted.Add({this, [this, tweener = argTweener.get()] {
                                          std::erase_if(activeTweeners, [tweener](const KRTTweenerPtr& argEntry) {
                                              return argEntry.get() == tweener;
                                          });
                                          CheckForCompletion();
                                      }});
    activeTweeners.push_back(argTweener);
    if (argTweener->TweenRunning()) KeepAliveWhileRunning();
}

void KRTTweenTracker::TrackTweeners(const std::vector<KRTTweenerPtr>& argTweeners) {
    for (const KRTTweenerPtr& tweener : argTweeners) TrackTweener(tweener);
}

void KRTTweenTracker::TrackOtherTracker(const std::shared_ptr<KRTTweenTracker>& argTracker) {
    if (!argTracker || !argTracker->HasActiveTweeners()) return;
    argTracker->onAllTweensComplete.Add(
        {this, [this, tracker = argTracker.get()] {
             std::erase_if(nestedTweenTrackers, [tracker](const auto& argEntry) { return argEntry.get() == tracker; });
             CheckForCompletion();
         }});
    nestedTweenTrackers.push_back(argTracker);
}

void KRTTweenTracker::CheckForCompletion() {
    if (activeTweeners.empty() && nestedTweenTrackers.empty()) ReportCompletion();
}

void KRTTweenTracker::ReportCompletion() {
    KRTTweenCallbacks<> listeners = std::move(onAllTweensComplete);
    onAllTweensComplete.Clear();
    listeners.Run();
}

void KRTTweenTracker::StartAllTweens(bool argStartNested) {
    const std::vector<KRTTweenerPtr> starting = activeTweeners;
    for (const KRTTweenerPtr& tweener : starting) tweener->Start();
    KeepAliveWhileRunning();
    if (!argStartNested) return;
    const auto nested = nestedTweenTrackers;
    for (const auto& tracker : nested) tracker->StartAllTweens(true);
}

void KRTTweenTracker::StopAllTweens(bool argCallOnAllTweensComplete, bool argTweenValuesToEnd,
                                    bool argCallTweenersOnComplete) {
    if (!argCallOnAllTweensComplete) onAllTweensComplete.Clear();
    const std::vector<KRTTweenerPtr> stopping = activeTweeners;
    for (const KRTTweenerPtr& tweener : stopping) tweener->Remove(argTweenValuesToEnd, argCallTweenersOnComplete);
    activeTweeners.clear();
    const auto nested = nestedTweenTrackers;
    for (const auto& tracker : nested) {
        tracker->StopAllTweens(argCallOnAllTweensComplete, argTweenValuesToEnd, argCallTweenersOnComplete);
    }
    nestedTweenTrackers.clear();
    if (argCallOnAllTweensComplete) ReportCompletion();
}

bool KRTTweenTracker::IsAnyTweenerRunning() const {
    return IsAnyRunning(activeTweeners) || std::ranges::any_of(nestedTweenTrackers, [](const auto& argNested) {
               return argNested->IsAnyTweenerRunning();
           });
}

bool KRTTweenTracker::AreAllTweensComplete() const {
    return std::all_of(activeTweeners.begin(), activeTweeners.end(),
                       [](const KRTTweenerPtr& argTweener) { return argTweener->TweenCompleted(); });
}

}  // namespace KRT
