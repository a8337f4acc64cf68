#include "ui/toggleable_container.h"

#include "foundation/logger.h"
#include "ui/ui_manager.h"

#include <utility>

namespace KRT {

namespace {

constexpr float ROUNDING_ERROR = 0.001f;  // in seconds and world units; smaller values count as 0

}  // namespace

void KRTToggleableContainer::Enable() {
    if (KRTUIManager* ui = KRTUIManager::instance.Get())
        ui->onLayoutChanged += {this, &KRTToggleableContainer::HandleLayoutChanged};
    ReapplyVisibility();
}

void KRTToggleableContainer::Disable() {
    if (KRTUIManager* ui = KRTUIManager::instance.Get())
        ui->onLayoutChanged -= {this, &KRTToggleableContainer::HandleLayoutChanged};
}

// Both positions may have changed when the screen was rotated.
void KRTToggleableContainer::ReapplyVisibility() {
    if (wasSet) SetVisibility(isShowing, false);
}

void KRTToggleableContainer::SetVisibility(bool argShow, bool argAnimate, Action argOnComplete) {
    FinishChange();
    isShowing = argShow;
    wasSet = true;
    const float seconds =
        argAnimate && parts.toggleAnimationDuration > ROUNDING_ERROR ? parts.toggleAnimationDuration : 0.0f;
    Fade(argShow ? 1.0f : 0.0f, seconds);

    const Vec3 from = GetNode().Position();
    const Vec3 to = TargetPosition(argShow ? parts.showParameters : parts.hideParameters);
    const bool isElsewhere = (to - from).Length() > ROUNDING_ERROR;
    if (seconds == 0.0f) {
        if (isElsewhere) GetNode().SetPosition(to);
        argOnComplete();
        return;
    }
    const Action complete(this, [this, onComplete = std::move(argOnComplete)] {
        toggleAnimation = nullptr;
        toggleTimer = nullptr;
        onComplete();
    });
    if (isElsewhere) {
        toggleAnimation = KRTPositionTweener::GetPooledTween(from, to, &GetNode(), true, seconds, 0.0f,
                                                             KRTTweenEasing::IOSEaseInOut, complete);
        toggleAnimation->Start();
    } else {  // the fade still takes this long
        const KRTTimerBase::OnTimerCompleteCallback whenDone([complete](KRTTimerBase&) { complete(); });
        toggleTimer = std::make_shared<KRTCountdownTimer>(seconds, whenDone)->Start();
    }
}

// A callback may start another change, which is finished as well.
void KRTToggleableContainer::FinishChange() {
    while (toggleAnimation || toggleTimer) {
        if (const auto animation = std::exchange(toggleAnimation, nullptr)) animation->Remove(false, true);
        if (const auto timer = std::exchange(toggleTimer, nullptr)) timer->StopAndCallCompleteDelegate();
    }
}

void KRTToggleableContainer::Fade(float argAlpha, float argSeconds) {
    if (fade) std::exchange(fade, nullptr)->Remove(false, false);
    if (!parts.fadeCanvasGroup) return;
    if (argSeconds == 0.0f) {
        parts.fadeCanvasGroup->SetAlpha(argAlpha);
        return;
    }
    fade = KRTCanvasGroupAlphaTweener::GetPooledTween(parts.fadeCanvasGroup->Alpha(), argAlpha,
                                                      parts.fadeCanvasGroup.Get(), argSeconds, 0.0f,
                                                      KRTTweenEasing::IOSEaseInOut);
    fade->Start();
}

const RectNode& KRTToggleableContainer::ContainerOf(const ContainerConfig& argConfig) const {
    switch (argConfig.targetContainer) {
        case ContainerType::RootCanvas:
            break;
        case ContainerType::Parent:
            if (const RectNode* parent = GetRect().ParentRect()) return *parent;
            KRTLogger::LogError("Target container is set to parent but parent transform is null");
            break;
        case ContainerType::RectTransform:
            if (argConfig.targetRectTransform) return *argConfig.targetRectTransform;
            KRTLogger::LogError("Target container is set to RectTransform but Target RectTransform is null");
            break;
        default:
            KRTLogger::LogErrorFormat("Unsupported ContainerType: {0}", argConfig.targetContainer);
    }
    return KRTUIManager::instance->GetUiRoot();
}

Vec3 KRTToggleableContainer::TargetPosition(const ContainerConfig& argConfig) const {
    const KRTUIManager& ui = *KRTUIManager::instance;
    const Vec3 here = GetNode().Position();
    const Vec3 offset =
        UIRectExtensions::AlignToContainer(GetRect(), ui.GetUIRootCanvas(), ui.GetUiCamera(), ContainerOf(argConfig),
                                           argConfig.localPivot, argConfig.targetPivot);
    switch (argConfig.constraint) {
        case ConstraintType::Unconstrained:
            return here + offset;
        case ConstraintType::Horizontal:
            return here + Vec3(offset.x, 0.0f, 0.0f);
        case ConstraintType::Vertical:
            return here + Vec3(0.0f, offset.y, 0.0f);
    }
    return here;
}

}  // namespace KRT
