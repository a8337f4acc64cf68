#pragma once

#include "platform/base/curve.h"
#include "platform/draw/clip.h"
#include "tween/easing.h"

#include <memory>

namespace KRT {

// Edges of the screen. Two of them can be combined to a corner.
enum class KRTAnchor { Center = 1, Top = 2, Right = 4, Bottom = 8, Left = 16 };

constexpr KRTAnchor operator|(KRTAnchor argA, KRTAnchor argB) {
    return static_cast<KRTAnchor>(static_cast<int>(argA) | static_cast<int>(argB));
}
constexpr bool HasEdge(KRTAnchor argAnchor, KRTAnchor argEdge) {
    return (static_cast<int>(argAnchor) & static_cast<int>(argEdge)) != 0;
}

// The animation that shows or dismisses a view. The view slides between two positions, each outside of the screen or in
// its middle, or it plays a clip.
struct KRTPresentationParameter {
    enum class EasingStyle { KRT = 0, EngineCurve = 1 };
    enum class AnimationType { Position = 0, AnimationClip = 1 };

    static constexpr float DEFAULT_DURATION = 0.2f;
    static constexpr KRTAnchor DEFAULT_FROM_DIRECTION = KRTAnchor::Bottom;
    static constexpr KRTAnchor DEFAULT_TO_DIRECTION = KRTAnchor::Center;

    EasingStyle easingStyle = EasingStyle::KRT;
    std::shared_ptr<const Curve> tweenCurve = {};  // for EngineCurve
    KRTTweenEasing tweenEasing = KRTTweenEasing::Linear;
    AnimationType animationType = AnimationType::Position;
    float tweenDuration = DEFAULT_DURATION;  // in seconds; not used for clips
    KRTAnchor fromDirection = DEFAULT_FROM_DIRECTION;
    KRTAnchor toDirection = DEFAULT_TO_DIRECTION;
    std::shared_ptr<const AnimationClip> animClip = {};

    static KRTPresentationParameter Clip(std::shared_ptr<const AnimationClip> argClip,
                                         KRTTweenEasing argEasing = KRTTweenEasing::Linear);

    float GetDuration() const;  // in seconds
};

struct KRTPresentationParams {
    KRTPresentationParameter presentParameters = {};
    KRTPresentationParameter dismissParameters = {.fromDirection = KRTAnchor::Center, .toDirection = KRTAnchor::Bottom};
};

// The standard animations, shared by all views.
namespace presentation {

std::shared_ptr<const KRTPresentationParams> SlideFromBelow();
// For popups: moves them up a little while they fade in. The target needs a canvas group.
std::shared_ptr<const KRTPresentationParams> Rise();

}  // namespace presentation

}  // namespace KRT
