#pragma once

#include "game/animations/end_of_round_scoring_animation_group.h"
#include "screens/winning_sequence.h"

#include <memory>

namespace Tessaron {

// The end of a round on the table, as a step between its last move and the results.
class WinningAnimationSequence final : public QDZWinningSequenceBase {
public:
    explicit WinningAnimationSequence(std::shared_ptr<EndOfRoundScoringAnimationGroup> argGroup)
        : endOfRoundAnimationGroup(std::move(argGroup)) {}

    bool CanBeAutoSkipped() const override { return false; }  // whoever skips the headline still sees the points
    void StartSequence(Action argOnComplete) override;
    void CancelSequence(bool argPerformCallback, bool argImmediate) override;
    float GetDuration() const override { return endOfRoundAnimationGroup->GetAnimationDuration(); }

private:
    void HandleAnimationGroupComplete();

    const std::shared_ptr<EndOfRoundScoringAnimationGroup> endOfRoundAnimationGroup;
};

}  // namespace Tessaron
