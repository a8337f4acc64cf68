#pragma once

#include "app/timer.h"
#include "foundation/event.h"

#include <memory>
#include <vector>

namespace QDZ {

// A move that can be shown as a hint. Games derive their own class.
class QDZHintMove {
public:
    virtual ~QDZHintMove() = default;
};
using QDZHintMoves = std::vector<std::shared_ptr<const QDZHintMove>>;

// Shows a good move when the player requests a hint or has been inactive for a while, until the next touch. Games
// derive their own manager, which finds and shows the moves, and have to update it.
class QDZHintManager : public Tracked, public KRTIUpdatable {
public:
    void DoUpdate(KRTTimeVals argTimeVals) override;

    virtual bool ShowingHints() const { return hintsShowing || autoHintsShowing; }
    virtual bool CanShowHints() const = 0;
    virtual QDZHintMoves GetUsefulMovesList() = 0;  // the best one first

    // Shows a hint at the player's request and returns the moves. Returns no moves if a requested hint is already
    // visible or if none can be shown.
    QDZHintMoves PerformHints();
    int NumTimesHintsRequested() const { return numTimesHintsRequested; }  // in this game
    void ClearNumTimesHintsRequested() { numTimesHintsRequested = 0; }

    // The hint ends in the second update from now, because the current touch may turn out to be a request for the next
    // hint.
    void ScheduleCancelHints() { cancelHintCountdown = 2; }
    virtual void CancelHints();
    virtual void ClearHints() = 0;  // hides the hint and stops the automatic one

    void ScheduleAutoHints();  // restarts the delay
    void CleanupAutoHintTimer();

    KRTEvent<> onHintRequested;
    KRTEvent<> onAutoHintTriggered;

protected:
    virtual void DoSingleHint(const QDZHintMoves& argMoves, int argMoveIndex);
    virtual void PerformSingleHint(const QDZHintMoves& argMoves, int argMoveIndex) = 0;
    virtual void HintsFinished() { CancelHints(); }

    virtual bool AreAutoHintsEnabled() const = 0;
    virtual bool CanShowAutoHints() const = 0;
    virtual float GetAutoHintDelay() const = 0;  // in seconds
    virtual void PerformAutoHint(const QDZHintMoves& argPossibleMoves) = 0;

    bool hintsShowing = false;  // at the player's request
    bool autoHintsShowing = false;
    int numTimesHintsRequested = 0;

private:
    void OnAutoHintTimerFired(KRTTimerBase&);

    std::shared_ptr<KRTTimerBase> autoHintTimer;
    int cancelHintCountdown = 0;  // in updates; 0 if no hint is scheduled to end
};

}  // namespace QDZ
