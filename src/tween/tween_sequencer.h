#pragma once

#include "foundation/event.h"
#include "tween/sequence_sound.h"
#include "tween/tween_group.h"

#include <memory>
#include <vector>

namespace KRT {

struct KRTTweenSequenceAudioRequest {
    std::shared_ptr<KRTISequenceSound> request;
    bool isInterruptible = true;

    // Stops the sound if it is interruptible or has not started yet.
    void StopIfAllowed() const;
};

// A group of tweeners that are started together. It reports when all of them have ended, and can be cancelled. They run
// in parallel, ordered only by their delays. Sounds are started by the caller; interruptible ones stop with the group.
class KRTTweenSequencer : public KRTTweenGroup {
public:
    void AddTweener(KRTTweenerPtr argTweener);  // ignored while playing
    void AddTweeners(const std::vector<KRTTweenerPtr>& argTweeners);
    void AddTweeners(const std::vector<std::shared_ptr<KRTISequenceSound>>& argRequests, bool argIsInterruptible);
    void AddAudioRequest(std::shared_ptr<KRTISequenceSound> argRequest, bool argIsInterruptible);

    void StartSequence();  // an empty group completes at once
    void CancelSequence(bool argIsUndoCancel, bool argCallTweenersOnComplete);
    void ForceCleanupSequence(bool argIsCancelled, bool argIsUndo) { HandleCleanupSequence(argIsCancelled, argIsUndo); }

    bool IsPlaying() const { return isPlaying; }
    bool IsAnyTweenerRunning() const override;
    float CalculateTotalDuration() const;

    KRTEvent<> onSequenceStarted;
    KRTEvent<bool, bool> onSequenceCleanup;    // cancelled, undo
    KRTEvent<bool, bool> onSequenceCompleted;  // cancelled, undo; after the cleanup

protected:
    virtual void HandleCleanupSequence(bool argIsCancelled, bool argIsUndo);
    virtual void HandleSequenceCompleted(bool argIsCancelled, bool argIsUndo);

private:
    friend class KRTSequenceTweener;

    void CheckIfAllTweensCompleted();
    bool StopAllTweeners(bool argCallOnComplete);
    void StopAllAudioRequests();

    std::vector<KRTTweenerPtr> tweeners;
    std::vector<KRTTweenSequenceAudioRequest> sequenceAudioRequests;
    bool isPlaying = false;
};

// Plays a whole group as one tweener, so that it can be added to another group.
class KRTSequenceTweener final : public KRTTweenerBase {
public:
    static std::shared_ptr<KRTSequenceTweener> Create(std::shared_ptr<KRTTweenSequencer> argSequence, float argDelay);

    void CancelSequenceTweener(bool argIsUndoCancel, bool argCallTweenersOnComplete);

protected:
    void PerformTween(float, bool) override {}
    bool IsTweenReadyToEnd() override;
    void CleanupTweenForReuse() override;

private:
    std::shared_ptr<KRTTweenSequencer> tweenSequence;
};

// A group whose speed can be changed, and to which tweeners can be added while it plays. The caller has to start those.
class KRTTweenSequenceController : public KRTTweenGroup {
public:
    using SequenceCompleteCallback = Callback<void(bool, bool)>;

    void AddTweener(KRTTweenerPtr argTweener);
    void AddTweeners(const std::vector<KRTTweenerPtr>& argTweeners);
    void AddAudioRequest(std::shared_ptr<KRTISequenceSound> argRequest, bool argIsInterruptible);
    void AddAudioRequests(const std::vector<std::shared_ptr<KRTISequenceSound>>& argRequests, bool argIsInterruptible);

    void StartSequence();
    void CancelSequence(bool argIsUndoCancel, bool argCallTweenersOnComplete);
    void EndTweeners(bool argTweenValueToEnd, bool argCallOnComplete);
    void SetSpeedMultiplier(float argScale);

    bool IsPlaying() const { return isPlaying; }
    bool IsAnyTweenerRunning() const override;
    float CalculateTotalDuration() const;

    SequenceCompleteCallback onSequenceCleanup;    // cancelled, undo
    SequenceCompleteCallback onSequenceCompleted;  // cancelled, undo

protected:
    virtual void HandleCleanupSequence(bool argIsCancelled, bool argIsUndo);
    virtual void HandleSequenceCompleted(bool argIsCancelled, bool argIsUndo);

private:
    void CheckIfAllTweensCompleted();
    bool StopAllTweeners(bool argCallOnComplete);
    void StopAllAudioRequests();

    std::vector<KRTTweenerPtr> activeTweeners;
    std::vector<KRTTweenSequenceAudioRequest> activeSequenceAudioRequests;
    bool isPlaying = false;
};

}  // namespace KRT
