#pragma once

#include "platform/base/families.h"

#include <atomic>

namespace Tessaron {

// The progress of a tournament. Thread-safe.
class TournamentStatus {
public:
    bool IsTournamentRunning() const { return phase == Phase::Running; }
    bool IsTournamentComplete() const { return phase == Phase::Complete; }
    bool WasTournamentCancelled() const { return phase == Phase::Cancelled; }

    void Start() { phase = Phase::Running; }
    bool Complete() { return End(Phase::Complete); }  // false unless it was running
    bool Cancel() { return End(Phase::Cancelled); }   // likewise

    std::atomic<int> gamesComplete = 0;

private:
    enum class Phase { Idle, Running, Complete, Cancelled };

    bool End(Phase argPhase) {
        Phase running = Phase::Running;
        return phase.compare_exchange_strong(running, argPhase);
    }

    std::atomic<Phase> phase = Phase::Idle;
};

}  // namespace Tessaron
