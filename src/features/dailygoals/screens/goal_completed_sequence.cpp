#include "features/dailygoals/screens/goal_completed_sequence.h"

#include <utility>

namespace QDZ {

void QDZGoalCompletedSequence::StartSequence(Action argOnComplete) {
    onSequenceComplete = std::move(argOnComplete);
    const Action end{this, [this] { std::exchange(onSequenceComplete, nullptr)(); }};
    const Ref<QDZGoalsController> screen = onGoalsUiRequested();
    if (!screen) return end();
    screen->delOnDoneButtonPressed = end;
    screen->onCloseToDealGoalGame += {this, [this] { onGoalsGameDealt(); }};
}

}  // namespace QDZ
