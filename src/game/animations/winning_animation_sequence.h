#pragma once

#include "game/animations/end_of_round_scoring_animation_group.h"
#include "screens/winning_sequence.h"

#include <memory>

namespace Tessaron {

// Plays the scoring at the end of a round, between the last move and the results.
class WinningAnimationSequence final : public QDZWinningSequenceBase {
public:
    explicit WinningAnimationSequence(std::shared_ptr<EndOfRoundScoringAnimationGroup> argGroup)
        : endOfRoundAnimationGroup(std::move(argGroup)) {}

    bool CanBeAutoSkipped() const override { return false; }  // skipping the headline does not skip the points
    void StartSequence(Action argOnComplete) override;
    void CancelSequence(bool argPerformCallback, bool argImmediate) override;
    float GetDuration() const override { return endOfRoundAnimationGroup->GetAnimationDuration(); }

private:
    void HandleAnimationGroupComplete();

    const std::shared_ptr<EndOfRoundScoringAnimationGroup> endOfRoundAnimationGroup;
};

}  // namespace Tessaron
