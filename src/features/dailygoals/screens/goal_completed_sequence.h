#pragma once

#include "app/sequence.h"
#include "features/dailygoals/screens/goals_controller.h"

#include <limits>

namespace QDZ {

// The step after a game in which a goal was reached: the goals screen, until the player is done with it.
class QDZGoalCompletedSequence final : public KRTISequence, public Tracked {
public:
    // The game shows its screen and hands it over. The second is told when the player goes on with a goal's game
    // instead: then this step doesn't end, and the game drops what was to follow.
    QDZGoalCompletedSequence(Callback<Ref<QDZGoalsController>()> argOnGoalsUiRequested, Action argOnGoalsGameDealt)
        : onGoalsUiRequested(std::move(argOnGoalsUiRequested)), onGoalsGameDealt(std::move(argOnGoalsGameDealt)) {}

    void StartSequence(Action argOnComplete) override;

    bool CanBeSkipped() const override { return false; }
    bool CanBeAutoSkipped() const override { return false; }
    void CancelSequence(bool, bool) override {}
    float GetDuration() const override { return std::numeric_limits<float>::max(); }

private:
    const Callback<Ref<QDZGoalsController>()> onGoalsUiRequested;
    const Action onGoalsGameDealt;
    Action onSequenceComplete;
};

}  // namespace QDZ
