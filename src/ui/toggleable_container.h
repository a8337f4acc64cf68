#pragma once

#include "app/timer.h"
#include "platform/scene/canvas_group.h"
#include "tween/transform_tweeners.h"
#include "tween/widget_tweeners.h"
#include "ui/rect_node_functions.h"

#include <memory>

namespace KRT {

struct KRTLayout;

// A panel that slides between two places, one of them usually out of sight, and fades on the way.
class KRTToggleableContainer : public Component {
public:
    enum class ContainerType { RootCanvas = 0, Parent = 1, RectTransform = 2 };
    enum class ConstraintType { Unconstrained = 0, Horizontal = 1, Vertical = 2 };  // the way that it may move

    // The panel's own point lies on the container's.
    struct ContainerConfig {
        ContainerType targetContainer = ContainerType::Parent;
        PivotPreset localPivot = PivotPreset::MiddleCenter;
        PivotPreset targetPivot = PivotPreset::MiddleCenter;
        ConstraintType constraint = ConstraintType::Unconstrained;
        Ref<RectNode> targetRectTransform = {};
    };
    struct Parts {
        ContainerConfig showParameters;
        ContainerConfig hideParameters;
        float toggleAnimationDuration = 0.25f;
        Ref<CanvasGroup> fadeCanvasGroup = {};
    };

    explicit KRTToggleableContainer(const Parts& argParts) : parts(argParts) {}

    // Ends a change that is on its way, whose callback comes at once. Without animation the new one's does, too.
    void SetVisibility(bool argShow, bool argAnimate, Action argOnComplete = nullptr);

protected:
    void Enable() override;
    void Disable() override;

private:
    void FinishChange();
    void Fade(float argAlpha, float argSeconds);
    const RectNode& ContainerOf(const ContainerConfig& argConfig) const;
    Vec3 TargetPosition(const ContainerConfig& argConfig) const;
    void HandleLayoutChanged(const KRTLayout&) { FindPlaceAgain(); }
    void FindPlaceAgain();

    Parts parts;
    bool isShowing = true;
    bool wasSet = false;
    std::shared_ptr<KRTPositionTweener> toggleAnimation;
    std::shared_ptr<KRTCanvasGroupAlphaTweener> fade;
    std::shared_ptr<KRTTimerBase> toggleTimer;
};

}  // namespace KRT
