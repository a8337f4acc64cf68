#pragma once

#include "app/sequence.h"

#include <deque>
#include <memory>
#include <vector>

namespace KRT {

// Plays the steps of a presentation one after another. The owner adds steps, calls BeginSequences and updates the queue
// every frame.
class KRTSequenceQueue final : public KRTIUpdatable, public Tracked {
public:
    using SequenceHandler = Callback<void(KRTISequence&)>;

    void Enqueue(const std::vector<std::shared_ptr<KRTISequence>>& argSequences);  // ignores null
    void InsertAtFront(std::shared_ptr<KRTISequence> argSequence);

    // Completes at once if the queue is empty. argOnStart is called for every step that starts, argOnEnd for every step
    // whose completion callback is called, so not for skipped ones.
    void BeginSequences(Action argOnComplete, SequenceHandler argOnStart = nullptr, SequenceHandler argOnEnd = nullptr);

    // Does nothing if the current step can't be skipped. Otherwise ends it, skips the next steps while CanBeAutoSkipped
    // is true for them, and continues with the step after those.
    void SkipSequence();
    // Skips the current step and all waiting ones, except for steps that can't be skipped.
    void SkipAllSequences();
    // Ends the current step. With argPerformCallback the queue continues, otherwise it stops until BeginSequences is
    // called again.
    void CancelCurrentSequence(bool argPerformCallback);
    void CancelAllSequences(bool argPerformComplete);

    bool IsSequencePlaying() const { return currSequence != nullptr; }
    KRTISequence* CurrSequence() const { return currSequence.get(); }
    int Length() const { return static_cast<int>(sequences.size()); }  // number of waiting steps

    void DoUpdate(KRTTimeVals argTimeVals) override;
    void DoFirstUpdate() override {}

private:
    void PerformNextQueuedSequence();
    void OnSequenceCompleted();
    void ReleaseCurrent();
    void OnSequencesCompleted(bool argPerformComplete);

    std::deque<std::shared_ptr<KRTISequence>> sequences;
    std::shared_ptr<KRTISequence> currSequence;
    std::vector<std::shared_ptr<KRTISequence>> ended;  // kept until the next update, since steps often end themselves
    Action onCompleteCB;
    SequenceHandler onSequenceStart;
    SequenceHandler onSequenceEnd;
};

}  // namespace KRT
