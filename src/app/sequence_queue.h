#pragma once

#include "app/sequence.h"

#include <deque>
#include <memory>
#include <vector>

namespace KRT {

// Plays presentation steps one after another. The owner fills it, begins it, and updates it every frame.
class KRTSequenceQueue final : public KRTIUpdatable, public Tracked {
public:
    using SequenceHandler = Callback<void(KRTISequence&)>;

    void Enqueue(const std::vector<std::shared_ptr<KRTISequence>>& argSequences);  // empty ones are left out
    void InsertAtFront(std::shared_ptr<KRTISequence> argSequence);

    // Completes at once when nothing waits. The start is called for every step, the end only for those that finish by
    // themselves.
    void BeginSequences(Action argOnComplete, SequenceHandler argOnStart = nullptr, SequenceHandler argOnEnd = nullptr);

    // Ends a skippable step, leaves out those after it that can be left out, and goes on.
    void SkipSequence();
    // Ends the step that plays and leaves out those that wait, but for all that can't be skipped: they come, or stay.
    void SkipAllSequences();
    // With its completion the queue goes on; without, it stands still until it is begun again.
    void CancelCurrentSequence(bool argPerformCallback);
    void CancelAllSequences(bool argPerformComplete);

    bool IsSequencePlaying() const { return currSequence != nullptr; }
    KRTISequence* CurrSequence() const { return currSequence.get(); }
    int Length() const { return static_cast<int>(sequences.size()); }  // those that wait

    void DoUpdate(KRTTimeVals argTimeVals) override;
    void DoFirstUpdate() override {}

private:
    void PerformNextQueuedSequence();
    void OnSequenceCompleted();
    void LetGoOfCurrent();
    void OnSequencesCompleted(bool argPerformComplete);

    std::deque<std::shared_ptr<KRTISequence>> sequences;
    std::shared_ptr<KRTISequence> currSequence;
    std::vector<std::shared_ptr<KRTISequence>> ended;  // until the next update: steps often end inside their own calls
    Action onCompleteCB;
    SequenceHandler onSequenceStart;
    SequenceHandler onSequenceEnd;
};

}  // namespace KRT
