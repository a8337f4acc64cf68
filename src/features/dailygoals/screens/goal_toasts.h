#pragma once

#include "app/timer.h"
#include "platform/scene/canvas_group.h"
#include "screens/toasts/toast_controller.h"

#include <array>
#include <memory>
#include <vector>

namespace QDZ {

// --- A goal is reached: its place on a disc of that place's colour ---

struct QDZGoalColors {
    Color goal1Color, goal2Color, goal3Color, goal4Color;
};

class QDZGoalProgressToastElement : public QDZToastElements {
public:
    struct Parts {
        QDZToastElements::Parts toast;
        Ref<Label> goalNumberLabel;
        std::vector<Ref<Image>> colorImages;
        QDZGoalColors goalColors;
        Ref<Image> starGoalImage = {};  // in place of the number, where there is one
    };
    explicit QDZGoalProgressToastElement(const Parts& argParts) : QDZToastElements(argParts.toast), look(argParts) {}

    void ConfigToast(const QDZToastBaseConfig& argConfig) override;

    const Parts look;
};

// --- New goals are there: after a while the toast closes onto its tick, which flies to the goals' button ---

class QDZNewGoalToastElement : public QDZToastElements {
public:
    struct Parts {
        QDZToastElements::Parts toast;
        Ref<CanvasGroup> group;          // on the area that moves
        Ref<RectNode> maskContainer;     // what shows lies within it
        Ref<RectNode> textBar;           // in the mask
        Ref<RectNode> checkCircle;       // in the bar
        Ref<Node> openFace, closedFace;  // of the bar, and of the circle once it is alone
        Ref<Node> checkImageTransform;
    };
    explicit QDZNewGoalToastElement(const Parts& argParts) : QDZToastElements(argParts.toast), look(argParts) {}

    void ConfigToast(const QDZToastBaseConfig& argConfig) override;

    void StartNewGoalBadgeAnimationAfterDelay();
    void CleanUpAnimations();  // transparent, and everything back in its place

    const Parts look;

protected:
    // For the game: the banner has come to the goals' button, or will not.
    virtual void UpdateCheckMarkStatus() {}

private:
    bool ContinuesAnimating();  // cleans up where it doesn't
    void Move(const std::vector<KRTTweenerPtr>& argTweens);
    void DoSlideAnimation();
    void DoBounceAnimation(Node& argTarget, Action argThen);
    void DoMoveToGoalButtonAnimation();
    void BadgeAndEndAnimation();

    Ref<Node> goalCheckmark;
    std::vector<KRTTweenerPtr> currentTweens;
    std::shared_ptr<KRTTimerBase> wait;
    std::vector<std::pair<Ref<Node>, Vec3>> originalPositions;
    bool animating = false;
};

class QDZNewGoalToastController : public QDZToastController {
public:
    using QDZToastController::QDZToastController;

    void HandleLayoutChanged(const KRTLayout& argCurrentLayout) override;

protected:
    void OnAnimatedIn() override;
    void Disable() override;

private:
    QDZNewGoalToastElement& Shown() const { return static_cast<QDZNewGoalToastElement&>(*CurrentlyDisplayedElement()); }
};

// "goals/progress_toast", for QDZGoalsProgressToastConfig
extern const Template<QDZToastController> kGoalProgressToastTemplate;
// "goals/new_goals_toast", for QDZNewGoalsToastConfig
extern const Template<QDZToastController> kNewGoalsToastTemplate;

}  // namespace QDZ
