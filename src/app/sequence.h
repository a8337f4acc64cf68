#pragma once

#include "app/updatable.h"
#include "platform/base/callback.h"

#include <functional>

namespace KRT {

// One step of a presentation. It is started, updated while it plays, and calls a callback when it has ended.
class KRTISequence : public KRTIUpdatable {
public:
    virtual bool CanBeSkipped() const = 0;                 // by the player, while it plays
    virtual bool CanBeAutoSkipped() const = 0;             // skipped together with an earlier step
    virtual void StartSequence(Action argOnComplete) = 0;  // argOnComplete is called once
    // Ends the step while it plays. argPerformCallback chooses whether its completion callback is called.
    virtual void CancelSequence(bool argPerformCallback, bool argImmediate) = 0;
    virtual void SkipSequence() {}          // called if the step is skipped before it starts
    virtual float GetDuration() const = 0;  // in seconds, if known

    void DoFirstUpdate() override {}
    void DoUpdate(KRTTimeVals) override {}
};

// A step made of two functions. The clean-up function is called exactly once, however the step ends.
class KRTSequenceableAction : public KRTISequence, public Tracked {
public:
    using SequencedAction = std::function<void(Action argOnComplete)>;
    using CleanupAction = std::function<void(bool argWasInterrupted)>;

    explicit KRTSequenceableAction(SequencedAction argSequencedAction, CleanupAction argCleanupAction = nullptr,
                                   bool argCanBeSkipped = false, bool argCanBeAutoSkipped = false);

    bool CanBeSkipped() const override { return canBeSkipped; }
    bool CanBeAutoSkipped() const override { return canBeAutoSkipped; }
    void StartSequence(Action argOnComplete) override;
    void CancelSequence(bool argPerformCallback, bool argImmediate) override;
    void SkipSequence() override;
    float GetDuration() const override { return 0.0f; }

    bool canBeSkipped;
    bool canBeAutoSkipped;

private:
    void CleanUp();

    SequencedAction sequencedAction;
    CleanupAction cleanupAction;
    Action onCompleteCallback;
    bool isInterrupted = false;
};

}  // namespace KRT
