#pragma once

#include "app/timer.h"
#include "foundation/event.h"

#include <memory>
#include <vector>

namespace QDZ {

// One move that may be hinted at; what it holds is up to the game.
class QDZHintMove {
public:
    virtual ~QDZHintMove() = default;
};
using QDZHintMoves = std::vector<std::shared_ptr<const QDZHintMove>>;

// Hints at a good move, when the player asks for it or has been quiet for a while, until the next touch. A game derives
// its own, which knows the moves and how they are shown; whoever runs the game updates it.
class QDZHintManager : public Tracked, public KRTIUpdatable {
public:
    void DoUpdate(KRTTimeVals argTimeVals) override;

    virtual bool ShowingHints() const { return hintsShowing || autoHintsShowing; }
    virtual bool CanShowHints() const = 0;
    virtual QDZHintMoves GetUsefulMovesList() = 0;  // the best one first

    // What the player asked for. The moves; none while a hint shows or none can.
    QDZHintMoves PerformHints();
    int NumTimesHintsRequested() const { return numTimesHintsRequested; }  // in this game
    void ClearNumTimesHintsRequested() { numTimesHintsRequested = 0; }

    // A hint ends in the second update from now: a touch may turn out to be the wish for the next one.
    void ScheduleCancelHints() { cancelHintCountdown = 2; }
    virtual void CancelHints();
    virtual void ClearHints() = 0;  // none shows any more, and none will come by itself

    void ScheduleAutoHints();  // counts the quiet while from now
    void CleanupAutoHintTimer();

    KRTEvent<> onHintRequested;
    KRTEvent<> onAutoHintTriggered;

protected:
    virtual void DoSingleHint(const QDZHintMoves& argMoves, int argMoveIndex);
    virtual void PerformSingleHint(const QDZHintMoves& argMoves, int argMoveIndex) = 0;
    virtual void HintsFinished() { CancelHints(); }

    virtual bool AreAutoHintsEnabled() const = 0;
    virtual bool CanShowAutoHints() const = 0;
    virtual float GetAutoHintDelay() const = 0;  // seconds
    virtual void PerformAutoHint(const QDZHintMoves& argPossibleMoves) = 0;

    bool hintsShowing = false;  // as asked for
    bool autoHintsShowing = false;
    int numTimesHintsRequested = 0;

private:
    void OnAutoHintTimerFired(KRTTimerBase&);

    std::shared_ptr<KRTTimerBase> autoHintTimer;
    int cancelHintCountdown = 0;  // updates left; 0 when none is to end
};

}  // namespace QDZ
