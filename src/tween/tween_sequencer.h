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

    // Ends what may be cut short, and what is not heard yet.
    void StopIfAllowed() const;
};

// A group of tweeners and their sounds that starts as a whole, says when all of it is over, and can be cut short.
// Nothing orders the tweeners but their delays.
class KRTTweenSequencer : public KRTTweenGroup {
public:
    void AddTweener(KRTTweenerPtr argTweener);  // ignored while playing
    void AddTweeners(const std::vector<KRTTweenerPtr>& argTweeners);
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

// A whole group played as one tweener inside another.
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

// The looser kind: tweeners may join while it plays, and it has a speed.
class KRTTweenSequenceController : public KRTTweenGroup {
public:
    using SequenceCompleteCallback = Callback<void(bool, bool)>;

    void AddTweener(KRTTweenerPtr argTweener);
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
