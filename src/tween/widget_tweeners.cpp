#include "tween/widget_tweeners.h"

#include "foundation/logger.h"

namespace KRT {

void KRTLayoutElementTweener::Apply(LayoutElement& argTarget, float argValue) {
    switch (propertyToTween) {
        case LayoutElementProperty::MinWidth:
            return argTarget.SetMin(Axis::Horizontal, argValue);
        case LayoutElementProperty::MinHeight:
            return argTarget.SetMin(Axis::Vertical, argValue);
        case LayoutElementProperty::PreferredWidth:
            return argTarget.SetPreferred(Axis::Horizontal, argValue);
        case LayoutElementProperty::PreferredHeight:
            return argTarget.SetPreferred(Axis::Vertical, argValue);
    }
}

std::shared_ptr<KRTEngineAnimationTweener> KRTEngineAnimationTweener::GetPooledTween(
    ClipPlayer* argPlayer, std::shared_ptr<const AnimationClip> argClip, float argDelay, TweenEasing argEasing,
    Action argOnComplete, PlayStyle argStyle, std::shared_ptr<const Curve> argCurve) {
    if (!argClip && !(argPlayer && argPlayer->Clip())) {
        KRTLogger::LogError("Failed to create animation tweener. No clip and no default clip on animation");
        return nullptr;
    }
    return KRTTweenerClass::GetPooledTween(argPlayer, std::move(argClip), -1.0f, argDelay, argEasing,
                                           std::move(argOnComplete), argStyle, std::move(argCurve));
}

void KRTEngineAnimationTweener::Init(ClipPlayer* argPlayer, std::shared_ptr<const AnimationClip> argClip,
                                     float argDuration, float argDelay, TweenEasing argEasing, Action argOnComplete,
                                     PlayStyle argStyle, std::shared_ptr<const Curve> argCurve) {
    target = argPlayer;
    animationClip = std::move(argClip);
    if (argPlayer) {
        argPlayer->playsAutomatically = false;
        if (animationClip) {
            argPlayer->AddClip(animationClip);
        } else {
            animationClip = argPlayer->Clip();
        }
    }
    if (!animationClip) KRTLogger::LogError("KRTEngineAnimationTweener - The clip is missing!");
    if (argDuration < 0.0f) argDuration = animationClip ? animationClip->Length() : 0.0f;
    KRTTweenerBase::Init(argDuration, argDelay, argEasing, std::move(argOnComplete), argStyle, std::move(argCurve));
}

void KRTEngineAnimationTweener::PerformTween(float argFactor, bool) {
    if (!target || !animationClip) return;
    if (!target->Pose(animationClip->Name(), argFactor)) {
        KRTLogger::LogError("Failed to get state for: " + animationClip->Name());
    }
}

void KRTEngineAnimationTweener::CleanupTweenForReuse() {
    KRTTweenerBase::CleanupTweenForReuse();
    target = nullptr;
}

}  // namespace KRT
