#include "tween/tween_manager.h"

#include <algorithm>

namespace KRT {

namespace {

// Calls one tweener. Exceptions are logged, so that the other tweeners still run.
template <typename Call>
void Guarded(const char* argReason, Call argCall) {
    try {
        argCall();
    } catch (const std::exception& exception) {
        KRTLogger::LogExceptionWithDetails("KRTTweenManager", argReason, exception);
    }
}

}  // namespace

void KRTTweenManager::StartTween(const KRTTweenerPtr& argTweener) {
    if (!argTweener) {
        KRTLogger::LogError("Attempting to add a null tweener");
        return;
    }
    if (argTweener->isWaitingForRemoval) {
        argTweener->isWaitingForRemoval = false;
        std::erase(tweenersToRemove, argTweener);
    }
    if (argTweener->isWaitingToStart) return;
    argTweener->isWaitingToStart = true;
    tweenersToAdd.push_back(argTweener);
    if (argTweener->delay <= 0.0f) {
        blockFrameRateTweenerActive |= argTweener->blockFrameRateLimiter;
        argTweener->SampleTween(0.0f, false);
    }
}

void KRTTweenManager::RemoveTweener(const KRTTweenerPtr& argTweener, bool argTweenValueToEnd, bool argCallOnComplete) {
    if (!argTweener) {
        KRTLogger::LogError("Attempting to remove a null tweener");
        return;
    }
    if (argTweener->isWaitingForRemoval) return;
    const KRTTweenerPtr held = argTweener;  // its callbacks may release the last other reference
    held->EndTween(argTweenValueToEnd, argCallOnComplete);
    if (held->managedIndex >= 0 && !held->isWaitingForRemoval) {
        held->isWaitingForRemoval = true;
        tweenersToRemove.push_back(held);
    }
    if (held->isWaitingToStart) {
        held->isWaitingToStart = false;
        std::erase(tweenersToAdd, held);
    }
}

void KRTTweenManager::ResetTweener(const KRTTweenerPtr& argTweener) {
    if (!argTweener) {
        KRTLogger::LogError("Attempting to reset a null tweener");
        return;
    }
    if (argTweener->isWaitingForRemoval) {
        argTweener->isWaitingForRemoval = false;
        std::erase(tweenersToRemove, argTweener);
    }
    argTweener->Reset();
}

bool KRTTweenManager::IsTweenerWaitingToStart(const KRTTweenerPtr& argTweener) const {
    if (!argTweener) {
        KRTLogger::LogError("Attempting to check if a null tweener has started");
        return false;
    }
    return argTweener->isWaitingToStart;
}

void KRTTweenManager::ForgetTweener(KRTTweenerBase& argTweener) {
    const auto isIt = [&argTweener](const KRTTweenerPtr& argEntry) { return argEntry.get() == &argTweener; };
    if (argTweener.isWaitingToStart) std::erase_if(tweenersToAdd, isIt);
    if (argTweener.isWaitingForRemoval) std::erase_if(tweenersToRemove, isIt);
    argTweener.isWaitingToStart = false;
    argTweener.isWaitingForRemoval = false;
    if (argTweener.managedIndex >= 0) {
        managedTweeners[static_cast<std::size_t>(std::exchange(argTweener.managedIndex, -1))] = nullptr;
    }
}

void KRTTweenGroup::KeepAliveWhileRunning() {
    if (KRTTweenManager* manager = KRTTweenManager::instance.Get())
        manager->KeepAliveWhileRunning(weak_from_this().lock());
}

void KRTTweenManager::KeepAliveWhileRunning(std::shared_ptr<const KRTTweenGroup> argGroup) {
    if (argGroup && std::ranges::find(runningGroups, argGroup) == runningGroups.end()) {
        runningGroups.push_back(std::move(argGroup));
    }
}

void KRTTweenManager::DoUpdate(KRTTimeVals argTimeVals) {
    AddStartedTweeners();
    ReleaseEndedTweeners();
    blockFrameRateTweenerActive = false;
    for (std::size_t i = 0; i < managedTweeners.size(); ++i) {
        const KRTTweenerPtr tweener = managedTweeners[i];
        if (!tweener) continue;
        Guarded("Exception during tween's DoUpdate function", [&] { tweener->DoUpdate(argTimeVals); });
        blockFrameRateTweenerActive |= tweener->blockFrameRateLimiter;
        if (tweener->tweenCompleted && tweener->managedIndex >= 0 && !tweener->isWaitingForRemoval) {
            tweener->isWaitingForRemoval = true;
            tweenersToRemove.push_back(tweener);
        }
    }
    std::erase_if(runningGroups, [](const auto& argGroup) { return !argGroup->IsAnyTweenerRunning(); });
}

void KRTTweenManager::AddStartedTweeners() {
    for (KRTTweenerPtr& tweener : tweenersToAdd) {
        tweener->isWaitingToStart = false;
        if (tweener->managedIndex >= 0) continue;
        tweener->managedIndex = static_cast<int>(managedTweeners.size());
        managedTweeners.push_back(std::move(tweener));
    }
    tweenersToAdd.clear();
}

void KRTTweenManager::ReleaseEndedTweeners() {
    leaving.swap(tweenersToRemove);
    for (const KRTTweenerPtr& tweener : leaving) {
        tweener->isWaitingForRemoval = false;
        if (tweener->managedIndex < 0) continue;
        managedTweeners[static_cast<std::size_t>(std::exchange(tweener->managedIndex, -1))] = nullptr;
        Guarded("Exception while a tween was cleaned up", [&] { tweener->TweenRemovedFromManager(); });
    }
    leaving.clear();

    std::size_t kept = 0;
    for (std::size_t i = 0; i < managedTweeners.size(); ++i) {
        if (!managedTweeners[i]) continue;
        if (kept != i) managedTweeners[kept] = std::move(managedTweeners[i]);
        managedTweeners[kept]->managedIndex = static_cast<int>(kept);
        ++kept;
    }
    managedTweeners.resize(kept);
}

}  // namespace KRT
