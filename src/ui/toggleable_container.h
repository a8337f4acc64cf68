#pragma once

#include "app/timer.h"
#include "platform/scene/canvas_group.h"
#include "tween/transform_tweeners.h"
#include "tween/widget_tweeners.h"
#include "ui/rect_node_functions.h"

#include <memory>

namespace KRT {

struct KRTLayout;

// A panel that slides between two positions, one of them usually outside of the screen, and fades at the same time.
class KRTToggleableContainer : public Component {
public:
    enum class ContainerType { RootCanvas = 0, Parent = 1, RectTransform = 2 };
    enum class ConstraintType { Unconstrained = 0, Horizontal = 1, Vertical = 2 };  // the axis along which it can move

    // A position: localPivot of the panel is placed on targetPivot of the container.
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

    // Finishes a running change first and calls its callback. Without an animation, argOnComplete is called at once.
    void SetVisibility(bool argShow, bool argAnimate, Action argOnComplete = nullptr);

protected:
    void Enable() override;
    void Disable() override;

private:
    void FinishChange();
    void Fade(float argAlpha, float argSeconds);
    const RectNode& ContainerOf(const ContainerConfig& argConfig) const;
    Vec3 TargetPosition(const ContainerConfig& argConfig) const;
    void HandleLayoutChanged(const KRTLayout&) { ReapplyVisibility(); }
    void ReapplyVisibility();

    Parts parts;
    bool isShowing = true;
    bool wasSet = false;
    std::shared_ptr<KRTPositionTweener> toggleAnimation;
    std::shared_ptr<KRTCanvasGroupAlphaTweener> fade;
    std::shared_ptr<KRTTimerBase> toggleTimer;
};

}  // namespace KRT
