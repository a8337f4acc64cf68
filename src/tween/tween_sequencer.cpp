#include "tween/tween_sequencer.h"

#include "tween/tween_manager.h"

#include <algorithm>

namespace KRT {

namespace {

float LongestOf(const std::vector<KRTTweenerPtr>& argTweeners) {
    float longest = 0.0f;
    for (const KRTTweenerPtr& tweener : argTweeners) {
        const float passes = tweener->style == KRTTweenerBase::PlayStyle::PingPongOnce ? 2.0f : 1.0f;
        longest = std::max(longest, tweener->duration * passes + tweener->delay);
    }
    return longest;
}

void StopAll(std::vector<KRTTweenSequenceAudioRequest>& argRequests) {
    const auto requests = std::move(argRequests);
    argRequests.clear();
    for (const KRTTweenSequenceAudioRequest& entry : requests) entry.StopIfAllowed();
}

}  // namespace

void KRTTweenSequenceAudioRequest::StopIfAllowed() const {
    if (request && (isInterruptible || request->RemainingDelay() > 0.0f)) request->StopAndComplete();
}

// --- KRTTweenSequencer ---

void KRTTweenSequencer::AddTweener(KRTTweenerPtr argTweener) {
    if (isPlaying || !argTweener) return;
    argTweener->onTweenCompleted.Add({this, &KRTTweenSequencer::CheckIfAllTweensCompleted});
    tweeners.push_back(std::move(argTweener));
}

void KRTTweenSequencer::AddTweeners(const std::vector<KRTTweenerPtr>& argTweeners) {
    for (const KRTTweenerPtr& tweener : argTweeners) AddTweener(tweener);
}

void KRTTweenSequencer::AddTweeners(const std::vector<std::shared_ptr<KRTISequenceSound>>& argRequests,
                                    bool argIsInterruptible) {
    for (const auto& request : argRequests) AddAudioRequest(request, argIsInterruptible);
}

void KRTTweenSequencer::AddAudioRequest(std::shared_ptr<KRTISequenceSound> argRequest, bool argIsInterruptible) {
    sequenceAudioRequests.push_back({std::move(argRequest), argIsInterruptible});
}

void KRTTweenSequencer::StartSequence() {
    if (isPlaying) return;
    const std::vector<KRTTweenerPtr> starting = tweeners;
    for (const KRTTweenerPtr& tweener : starting) tweener->Start();
    isPlaying = true;
    KeepAliveWhileRunning();
    onSequenceStarted.Trigger();
    CheckIfAllTweensCompleted();
}

void KRTTweenSequencer::CheckIfAllTweensCompleted() {
    if (!isPlaying) return;
    // All tweeners were started together, so one that is not running has ended, whether or not it completed.
    std::erase_if(tweeners, [](const KRTTweenerPtr& argTweener) { return !argTweener->TweenRunning(); });
    if (tweeners.empty()) HandleSequenceCompleted(false, false);
}

void KRTTweenSequencer::HandleSequenceCompleted(bool argIsCancelled, bool argIsUndo) {
    if (!isPlaying) return;
    isPlaying = false;
    HandleCleanupSequence(argIsCancelled, argIsUndo);
    onSequenceCompleted.Trigger(argIsCancelled, argIsUndo);
}

void KRTTweenSequencer::HandleCleanupSequence(bool argIsCancelled, bool argIsUndo) {
    StopAllTweeners(false);
    StopAllAudioRequests();
    onSequenceCleanup.Trigger(argIsCancelled, argIsUndo);
}

void KRTTweenSequencer::CancelSequence(bool argIsUndoCancel, bool argCallTweenersOnComplete) {
    if (!isPlaying) return;
    StopAllTweeners(argCallTweenersOnComplete);
    StopAllAudioRequests();
    HandleSequenceCompleted(true, argIsUndoCancel);
}

bool KRTTweenSequencer::StopAllTweeners(bool argCallOnComplete) {
    const std::vector<KRTTweenerPtr> stopping = tweeners;
    bool wasAnyIncomplete = false;
    for (const KRTTweenerPtr& tweener : stopping) {
        wasAnyIncomplete |= !tweener->TweenCompleted();
        tweener->EndTween(false, argCallOnComplete);
        // The clean-up resets the tweener. If it stayed in the manager's list, the manager would run it again.
        if (KRTTweenManager* manager = KRTTweenManager::instance.Get()) manager->ForgetTweener(*tweener);
        tweener->TweenRemovedFromManager();
    }
    tweeners.clear();
    return wasAnyIncomplete;
}

void KRTTweenSequencer::StopAllAudioRequests() {
    StopAll(sequenceAudioRequests);
}

bool KRTTweenSequencer::IsAnyTweenerRunning() const {
    return IsAnyRunning(tweeners);
}

float KRTTweenSequencer::CalculateTotalDuration() const {
    return LongestOf(tweeners);
}

// --- KRTSequenceTweener ---

std::shared_ptr<KRTSequenceTweener> KRTSequenceTweener::Create(std::shared_ptr<KRTTweenSequencer> argSequence,
                                                               float argDelay) {
    auto tweener = std::make_shared<KRTSequenceTweener>();
    if (!argSequence) {
        tweener->EndTween(false, true);
        return tweener;
    }
    KRTSequenceTweener* self = tweener.get();
    self->tweenSequence = std::move(argSequence);
    self->delay = argDelay;
    self->duration = self->tweenSequence->CalculateTotalDuration();
    self->onTweenBegan.Add({self, [self] {
                                if (!self->TweenCompleted() && self->tweenSequence)
                                    self->tweenSequence->StartSequence();
                            }});
    self->onTweenCompleted.Add({self, [self] { self->CancelSequenceTweener(false, true); }});
    self->onTweenCleanup.Add({self, [self](KRTTweenerBase&) { self->CancelSequenceTweener(false, true); }});
    return tweener;
}

bool KRTSequenceTweener::IsTweenReadyToEnd() {
    return !(TweenFactor() >= 1.0f && tweenSequence && tweenSequence->IsPlaying());
}

void KRTSequenceTweener::CancelSequenceTweener(bool argIsUndoCancel, bool argCallTweenersOnComplete) {
    const std::shared_ptr<KRTTweenSequencer> sequence = std::move(tweenSequence);
    tweenSequence = nullptr;
    if (!sequence) return;
    if (sequence->IsPlaying()) {
        sequence->CancelSequence(argIsUndoCancel, argCallTweenersOnComplete);
    } else if (!TweenStarted()) {
        sequence->HandleCleanupSequence(argIsUndoCancel, argCallTweenersOnComplete);
    }
}

void KRTSequenceTweener::CleanupTweenForReuse() {
    KRTTweenerBase::CleanupTweenForReuse();
    tweenSequence = nullptr;
}

// --- KRTTweenSequenceController ---

void KRTTweenSequenceController::AddTweener(KRTTweenerPtr argTweener) {
    if (!argTweener) return;
    argTweener->onTweenCompleted.Add({this, &KRTTweenSequenceController::CheckIfAllTweensCompleted});
    activeTweeners.push_back(std::move(argTweener));
}

void KRTTweenSequenceController::AddTweeners(const std::vector<KRTTweenerPtr>& argTweeners) {
    for (const KRTTweenerPtr& tweener : argTweeners) AddTweener(tweener);
}

void KRTTweenSequenceController::AddAudioRequest(std::shared_ptr<KRTISequenceSound> argRequest,
                                                 bool argIsInterruptible) {
    activeSequenceAudioRequests.push_back({std::move(argRequest), argIsInterruptible});
}

void KRTTweenSequenceController::AddAudioRequests(const std::vector<std::shared_ptr<KRTISequenceSound>>& argRequests,
                                                  bool argIsInterruptible) {
    for (const auto& request : argRequests) AddAudioRequest(request, argIsInterruptible);
}

void KRTTweenSequenceController::StartSequence() {
    if (isPlaying) return;
    isPlaying = true;
    const std::vector<KRTTweenerPtr> starting = activeTweeners;
    for (const KRTTweenerPtr& tweener : starting) tweener->Start();
    KeepAliveWhileRunning();
    if (activeTweeners.empty()) HandleSequenceCompleted(false, false);
}

void KRTTweenSequenceController::CheckIfAllTweensCompleted() {
    std::erase_if(activeTweeners, [](const KRTTweenerPtr& argTweener) { return !argTweener->TweenRunning(); });
    if (activeTweeners.empty()) HandleSequenceCompleted(false, false);
}

void KRTTweenSequenceController::HandleSequenceCompleted(bool argIsCancelled, bool argIsUndo) {
    HandleCleanupSequence(argIsCancelled, argIsUndo);
    isPlaying = false;
    onSequenceCompleted(argIsCancelled, argIsUndo);
}

void KRTTweenSequenceController::HandleCleanupSequence(bool argIsCancelled, bool argIsUndo) {
    StopAllTweeners(false);
    StopAllAudioRequests();
    onSequenceCleanup(argIsCancelled, argIsUndo);
}

void KRTTweenSequenceController::CancelSequence(bool argIsUndoCancel, bool argCallTweenersOnComplete) {
    if (!isPlaying) return;
    StopAllTweeners(argCallTweenersOnComplete);
    StopAllAudioRequests();
    if (isPlaying) HandleSequenceCompleted(true, argIsUndoCancel);
}

bool KRTTweenSequenceController::StopAllTweeners(bool argCallOnComplete) {
    const std::vector<KRTTweenerPtr> stopping = activeTweeners;
    bool wasAnyIncomplete = false;
    for (const KRTTweenerPtr& tweener : stopping) {
        wasAnyIncomplete |= !tweener->TweenCompleted();
        tweener->Remove(false, argCallOnComplete);
    }
    activeTweeners.clear();
    return wasAnyIncomplete;
}

void KRTTweenSequenceController::StopAllAudioRequests() {
    StopAll(activeSequenceAudioRequests);
}

void KRTTweenSequenceController::EndTweeners(bool argTweenValueToEnd, bool argCallOnComplete) {
    const std::vector<KRTTweenerPtr> ending = activeTweeners;
    for (auto tweener = ending.rbegin(); tweener != ending.rend(); ++tweener) {
        (*tweener)->EndTween(argTweenValueToEnd, argCallOnComplete);
    }
}

void KRTTweenSequenceController::SetSpeedMultiplier(float argScale) {
    for (const KRTTweenerPtr& tweener : activeTweeners) tweener->SetSpeedMultiplier(argScale);
}

bool KRTTweenSequenceController::IsAnyTweenerRunning() const {
    return IsAnyRunning(activeTweeners);
}

float KRTTweenSequenceController::CalculateTotalDuration() const {
    return LongestOf(activeTweeners);
}

}  // namespace KRT
