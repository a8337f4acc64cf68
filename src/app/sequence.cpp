#include "app/sequence.h"

#include <utility>

namespace KRT {

KRTSequenceableAction::KRTSequenceableAction(SequencedAction argSequencedAction, CleanupAction argCleanupAction,
                                             bool argCanBeSkipped, bool argCanBeAutoSkipped)
    : canBeSkipped(argCanBeSkipped),
      canBeAutoSkipped(argCanBeAutoSkipped),
      sequencedAction(std::move(argSequencedAction)),
      cleanupAction(std::move(argCleanupAction)) {}

void KRTSequenceableAction::StartSequence(Action argOnComplete) {
    onCompleteCallback = Action(this, [this, argOnComplete] {
        CleanUp();
        onCompleteCallback = nullptr;
        argOnComplete();
    });
    if (sequencedAction) sequencedAction(onCompleteCallback);
}

void KRTSequenceableAction::CancelSequence(bool argPerformCallback, bool) {
    isInterrupted = true;
    if (argPerformCallback) {
        std::exchange(onCompleteCallback, nullptr)();
    } else {
        CleanUp();
    }
}

void KRTSequenceableAction::SkipSequence() {
    isInterrupted = true;
    CleanUp();
}

void KRTSequenceableAction::CleanUp() {
    if (const CleanupAction action = std::exchange(cleanupAction, nullptr)) action(isInterrupted);
}

}  // namespace KRT
