#pragma once

#include "app/sequence.h"
#include "features/dailygoals/screens/goals_controller.h"

#include <limits>

namespace QDZ {

// The step after a game in which a goal was achieved. It shows the goals screen and ends when the player closes it.
class QDZGoalCompletedSequence final : public KRTISequence, public Tracked {
public:
    // argOnGoalsUiRequested shows the goals screen and returns it. argOnGoalsGameDealt is called if the player starts a
    // game for a goal instead of closing the screen. This step then never completes, so the game has to cancel the
    // steps after it.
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
