#include "app/sequence_queue.h"

#include <utility>

namespace KRT {

void KRTSequenceQueue::Enqueue(const std::vector<std::shared_ptr<KRTISequence>>& argSequences) {
    for (const auto& sequence : argSequences) {
        if (sequence) sequences.push_back(sequence);
    }
}

void KRTSequenceQueue::InsertAtFront(std::shared_ptr<KRTISequence> argSequence) {
    if (argSequence) sequences.push_front(std::move(argSequence));
}

void KRTSequenceQueue::BeginSequences(Action argOnComplete, SequenceHandler argOnStart, SequenceHandler argOnEnd) {
    onCompleteCB = std::move(argOnComplete);
    onSequenceStart = std::move(argOnStart);
    onSequenceEnd = std::move(argOnEnd);
    PerformNextQueuedSequence();
}

void KRTSequenceQueue::SkipSequence() {
    if (!currSequence || !currSequence->CanBeSkipped()) return;
    currSequence->CancelSequence(false, true);
    ReleaseCurrent();
    while (!sequences.empty() && sequences.front()->CanBeAutoSkipped()) {
        const std::shared_ptr<KRTISequence> dropped = std::move(sequences.front());
        sequences.pop_front();
        dropped->SkipSequence();
    }
    PerformNextQueuedSequence();
}

void KRTSequenceQueue::SkipAllSequences() {
    if (!currSequence) return;
    std::deque<std::shared_ptr<KRTISequence>> kept;
    for (const auto& waiting : std::exchange(sequences, {})) {
        if (waiting->CanBeSkipped())
            waiting->SkipSequence();
        else
            kept.push_back(waiting);
    }
    sequences = std::move(kept);
    SkipSequence();
}

void KRTSequenceQueue::CancelCurrentSequence(bool argPerformCallback) {
    if (!currSequence) return;
    const std::shared_ptr<KRTISequence> cancelled = currSequence;
    cancelled->CancelSequence(argPerformCallback, true);
    // Its completion callback may have started the next step, which must continue.
    if (currSequence == cancelled) ReleaseCurrent();
}

void KRTSequenceQueue::CancelAllSequences(bool argPerformComplete) {
    CancelCurrentSequence(false);
    OnSequencesCompleted(argPerformComplete);
}

void KRTSequenceQueue::DoUpdate(KRTTimeVals argTimeVals) {
    ended.clear();
    if (currSequence) currSequence->DoUpdate(argTimeVals);
}

void KRTSequenceQueue::PerformNextQueuedSequence() {
    if (sequences.empty()) {
        OnSequencesCompleted(true);
        return;
    }
    ReleaseCurrent();
    currSequence = std::move(sequences.front());
    sequences.pop_front();
    const std::shared_ptr<KRTISequence> started = currSequence;
    if (onSequenceStart) onSequenceStart(*started);
    started->StartSequence(Action(this, [this, step = std::weak_ptr(started)] {
        const std::shared_ptr<KRTISequence> completed = step.lock();
        if (completed && completed == currSequence) OnSequenceCompleted();
    }));
}

void KRTSequenceQueue::OnSequenceCompleted() {
    if (onSequenceEnd) onSequenceEnd(*currSequence);
    PerformNextQueuedSequence();
}

void KRTSequenceQueue::ReleaseCurrent() {
    if (currSequence) ended.push_back(std::exchange(currSequence, nullptr));
}

void KRTSequenceQueue::OnSequencesCompleted(bool argPerformComplete) {
    ReleaseCurrent();
    sequences.clear();
    onSequenceStart = nullptr;
    onSequenceEnd = nullptr;
    const Action complete = std::exchange(onCompleteCB, nullptr);
    if (argPerformComplete) complete();
}

}  // namespace KRT
