#include "screens/hint_manager.h"

namespace QDZ {

void QDZHintManager::DoUpdate(KRTTimeVals) {
    if (cancelHintCountdown > 0 && --cancelHintCountdown == 0) CancelHints();
}

QDZHintMoves QDZHintManager::PerformHints() {
    cancelHintCountdown = 0;
    if (hintsShowing || !CanShowHints()) return {};
    ClearHints();
    ++numTimesHintsRequested;
    onHintRequested.Trigger();
    hintsShowing = true;
    const QDZHintMoves moves = GetUsefulMovesList();
    DoSingleHint(moves, 0);
    return moves;
}

void QDZHintManager::DoSingleHint(const QDZHintMoves& argMoves, int argMoveIndex) {
    hintsShowing&& argMoveIndex < std::ssize(argMoves) ? PerformSingleHint(argMoves, argMoveIndex) : HintsFinished();
}

void QDZHintManager::CancelHints() {
    ClearHints();
    ScheduleAutoHints();
}

void QDZHintManager::ScheduleAutoHints() {
    if (!AreAutoHintsEnabled() || !CanShowHints()) return;
    CleanupAutoHintTimer();
    autoHintTimer = std::make_shared<KRTCountdownTimer>(
        GetAutoHintDelay(), KRTTimerBase::OnTimerCompleteCallback(this, &QDZHintManager::OnAutoHintTimerFired));
    autoHintTimer->Start();
}

void QDZHintManager::CleanupAutoHintTimer() {
    if (autoHintTimer) autoHintTimer->Stop();
    autoHintTimer.reset();
}

void QDZHintManager::OnAutoHintTimerFired(KRTTimerBase&) {
    CleanupAutoHintTimer();
    if (!CanShowAutoHints()) return;
    PerformAutoHint(GetUsefulMovesList());
    onAutoHintTriggered.Trigger();
}

}  // namespace QDZ
