#pragma once

#include "app/timer.h"
#include "features/dailygoals/screens/goal_view.h"
#include "screens/help_popup.h"

#include <memory>

namespace QDZ {

// Repeats the completion of a goal: its place in the row and its card are ticked, and reset after a while.
class QDZGoalsTutorialExample : public Component {
public:
    struct Parts {
        Ref<QDZGoalView> goalView;  // muted, without a goal
        Ref<QDZGoalTick> place;
    };
    static constexpr float RESET_DELAY_TIME = 1.5f;
    static constexpr float RESTART_DELAY_TIME = 1.0f;

    explicit QDZGoalsTutorialExample(const Parts& argParts) : parts(argParts) {}

    void StartAnimation();
    void StopAnimation();

    const Parts parts;

private:
    void AnimateReset();
    void Wait(float argSeconds, void (QDZGoalsTutorialExample::*argThen)());

    std::shared_ptr<KRTTimerBase> delay;
};

// Explains the daily goals. The goals screen requests it automatically until it has been shown once.
class QDZGoalsTutorialController : public QDZFTUEHelpController {
public:
    using QDZFTUEHelpController::QDZFTUEHelpController;

    void ViewWasShown() override;
    void ViewWasDismissed() override;
    void HandleLayoutChanged(const KRTLayout& argCurrentLayout) override;

private:
    void StartTutorialAnimation();
    void StopTutorialAnimation();

    bool isVisible = false;
};

// "goals/tutorial"
extern const Template<QDZGoalsTutorialController> kGoalsTutorialTemplate;

}  // namespace QDZ
