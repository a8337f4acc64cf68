#pragma once

#include "app/timer.h"
#include "platform/scene/canvas_group.h"
#include "screens/toasts/toast_controller.h"

#include <array>
#include <memory>
#include <vector>

namespace QDZ {

// Base class of both toasts. They are above the toolbar, so that they do not cover the goals button. If the toolbar is
// vertical, they are at the bottom of the safe area.
class QDZGoalToastElement : public QDZToastElements {
public:
    using QDZToastElements::QDZToastElements;

    void ConfigToast(const QDZToastBaseConfig& argConfig) override { QDZToastElements::ConfigToast(argConfig, false); }
    float GetDesiredYPos() const override;
};

// --- Achieved goal: the number of its slot, on a disc in the slot's colour ---

struct QDZGoalColors {
    Color goal1Color, goal2Color, goal3Color, goal4Color;
};

class QDZGoalProgressToastElement : public QDZGoalToastElement {
public:
    struct Parts {
        QDZToastElements::Parts toast;
        Ref<Label> goalNumberLabel;
        std::vector<Ref<Image>> colorImages;
        QDZGoalColors goalColors;
        Ref<Image> starGoalImage = {};  // replaces the number of a star goal; may be null
    };
    explicit QDZGoalProgressToastElement(const Parts& argParts) : QDZGoalToastElement(argParts.toast), look(argParts) {}

    void ConfigToast(const QDZToastBaseConfig& argConfig) override;

    const Parts look;
};

// --- New goals: after a while the toast closes to its checkmark, which flies to the goals button ---

class QDZNewGoalToastElement : public QDZGoalToastElement {
public:
    struct Parts {
        QDZToastElements::Parts toast;
        Ref<CanvasGroup> group;          // on the node that moves
        Ref<RectNode> maskContainer;     // clips the bar
        Ref<RectNode> textBar;           // inside the mask
        Ref<RectNode> checkCircle;       // inside the bar
        Ref<Node> openFace, closedFace;  // backgrounds of the whole bar, and of the circle after the bar has closed
        Ref<Node> checkImageTransform;
    };
    explicit QDZNewGoalToastElement(const Parts& argParts) : QDZGoalToastElement(argParts.toast), look(argParts) {}

    void ConfigToast(const QDZToastBaseConfig& argConfig) override;

    void StartNewGoalBadgeAnimationAfterDelay();
    void CleanUpAnimations();  // ends a running animation: hides the toast and resets all positions

    const Parts look;

protected:
    // Called when the toast has reached the goals button, and when its animation ends or is cancelled.
    virtual void UpdateCheckMarkStatus() {}

private:
    bool ContinuesAnimating();  // if not, cleans up
    void StartTweens(const std::vector<KRTTweenerPtr>& argTweens);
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
