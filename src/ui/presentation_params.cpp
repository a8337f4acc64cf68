#include "ui/presentation_params.h"

#include <string>
#include <utility>

namespace KRT {

KRTPresentationParameter KRTPresentationParameter::Clip(std::shared_ptr<const AnimationClip> argClip,
                                                        KRTTweenEasing argEasing) {
    return {.tweenEasing = argEasing, .animationType = AnimationType::AnimationClip, .animClip = std::move(argClip)};
}

float KRTPresentationParameter::GetDuration() const {
    return animationType == AnimationType::AnimationClip && animClip ? animClip->Length() : tweenDuration;
}

namespace presentation {

namespace {

constexpr float kRise = 48.0f;
constexpr float kSecondsIn = 0.22f;
constexpr float kSecondsOut = 0.22f;

std::shared_ptr<const AnimationClip> MakeClip(std::string argName, float argSeconds, float argFromY, float argToY,
                                              float argFromAlpha, float argToAlpha) {
    const auto line = [=](float argFrom, float argTo) {
        return Curve::Linear({{.time = 0.0f, .value = argFrom}, {.time = argSeconds, .value = argTo}});
    };
    return std::make_shared<AnimationClip>(
        std::move(argName), std::vector<AnimationClip::Track>{{"", Animated::AnchoredY, line(argFromY, argToY)},
                                                              {"", Animated::Alpha, line(argFromAlpha, argToAlpha)}});
}

}  // namespace

std::shared_ptr<const KRTPresentationParams> SlideFromBelow() {
    static const auto params = std::make_shared<const KRTPresentationParams>();
    return params;
}

std::shared_ptr<const KRTPresentationParams> Rise() {
    static const auto params = std::make_shared<const KRTPresentationParams>(KRTPresentationParams{
        KRTPresentationParameter::Clip(MakeClip("rise", kSecondsIn, -kRise, 0.0f, 0.0f, 1.0f), KRTTweenEasing::CubeOut),
        KRTPresentationParameter::Clip(MakeClip("sink", kSecondsOut, 0.0f, -kRise, 1.0f, 0.0f),
                                       KRTTweenEasing::QuadIn)});
    return params;
}

}  // namespace presentation

}  // namespace KRT
