#include "tween/easing.h"

#include <algorithm>
#include <cmath>

namespace KRT {

namespace easing {

namespace {

constexpr double kOvershoot = static_cast<double>(1.70158f);
constexpr double TWO_PI = 2.0 * 3.14159265358979323846;
constexpr double HALF_PI = TWO_PI / 4.0;

// Joins an ease-in and an ease-out at 0.5, each scaled to half the range.
template <typename In, typename Out>
float Halves(float argFactor, In argIn, Out argOut) {
    return argFactor <= 0.5f ? 0.5f * argIn(2.0f * argFactor) : 0.5f * argOut(2.0f * argFactor - 1.0f) + 0.5f;
}

double Swing(double argAt, double argElasticity, double argPeriod) {
    return std::sin((argElasticity * argAt - argPeriod / 4.0) * TWO_PI / argPeriod);
}

}  // namespace

float BackIn(float argFactor) {
    const double t = argFactor;
    return static_cast<float>(t * t * ((kOvershoot + 1.0) * t - kOvershoot));
}

float BackOut(float argFactor) {
    const double u = 1.0 - static_cast<double>(argFactor);
    return static_cast<float>(1.0 - u * u * ((kOvershoot + 1.0) * u - kOvershoot));
}

float BackInOut(float argFactor) {
    return Halves(argFactor, BackIn, BackOut);
}

float CubeIn(float argFactor) {
    return argFactor * argFactor * argFactor;
}
float CubeOut(float argFactor) {
    return 1.0f - CubeIn(1.0f - argFactor);
}
float CubeInOut(float argFactor) {
    return Halves(argFactor, CubeIn, CubeOut);
}

float ElasticIn(float argFactor, float argElasticity) {
    if (argFactor == 0.0f) return 0.0f;
    if (argFactor / argElasticity == 1.0f) return 1.0f;
    const double u = static_cast<double>(argFactor) / argElasticity - 1.0;
    return static_cast<float>(-(std::pow(2.0, 10.0 * u) * Swing(u, argElasticity, 0.3 * argElasticity)));
}

float ElasticOut(float argFactor, float argElasticity) {
    if (argFactor == 0.0f) return 0.0f;
    if (argFactor / argElasticity == 1.0f) return 1.0f;
    const double u = static_cast<double>(argFactor) / argElasticity;
    return static_cast<float>(std::pow(2.0, -10.0 * u) * Swing(u, argElasticity, 0.3 * argElasticity) + 1.0);
}

float ElasticInOut(float argFactor, float argElasticity) {
    if (argFactor == 0.0f) return 0.0f;
    const double v = static_cast<double>(argFactor) / (0.5 * argElasticity);
    if (v == 2.0) return 1.0f;
    const double u = v - 1.0;
    const double swing = Swing(u, argElasticity, 0.45 * argElasticity);
    return static_cast<float>(v < 1.0 ? -0.5 * std::pow(2.0, 10.0 * u) * swing
                                      : 0.5 * std::pow(2.0, -10.0 * u) * swing + 1.0);
}

float ExpoIn(float argFactor) {
    return static_cast<float>(std::pow(2.0, 10.0 * (static_cast<double>(argFactor) - 1.0)));
}
float ExpoOut(float argFactor) {
    return static_cast<float>(1.0 - std::pow(2.0, -10.0 * static_cast<double>(argFactor)));
}
float ExpoInOut(float argFactor) {
    return argFactor < 0.5f ? 0.5f * ExpoIn(2.0f * argFactor) : 0.5f * ExpoOut(2.0f * argFactor - 1.0f) + 0.5f;
}

float QuadIn(float argFactor) {
    return argFactor * argFactor;
}
float QuadOut(float argFactor) {
    return 1.0f - QuadIn(1.0f - argFactor);
}
float QuadInOut(float argFactor) {
    return Halves(argFactor, QuadIn, QuadOut);
}

float SineIn(float argFactor) {
    return static_cast<float>(1.0 - std::cos(static_cast<double>(argFactor) * HALF_PI));
}
float SineOut(float argFactor) {
    return static_cast<float>(std::sin(static_cast<double>(argFactor) * HALF_PI));
}
float SineInOut(float argFactor) {
    return static_cast<float>(0.5 - 0.5 * std::cos(static_cast<double>(argFactor) * TWO_PI / 2.0));
}

float QuarticIn(float argFactor) {
    return QuadIn(QuadIn(argFactor));
}
float QuarticOut(float argFactor) {
    return 1.0f - QuarticIn(1.0f - argFactor);
}
float QuarticInOut(float argFactor) {
    return Halves(argFactor, QuarticIn, QuarticOut);
}

float BounceOut(float argFactor) {
    constexpr double kSteepness = 7.5625;
    const double u = argFactor;
    const auto arc = [u](double argCentre, double argHeight) {
        const double from = u - argCentre / 2.75;
        return static_cast<float>(kSteepness * from * from + argHeight);
    };
    if (u < 1.0 / 2.75) return arc(0.0, 0.0);
    if (u < 2.0 / 2.75) return arc(1.5, 0.75);
    if (u < 2.5 / 2.75) return arc(2.25, 0.9375);
    return arc(2.625, 0.984375);
}

float BounceIn(float argFactor) {
    return 1.0f - BounceOut(1.0f - argFactor);
}
float BounceInOut(float argFactor) {
    return argFactor < 0.5f ? 0.5f * BounceIn(2.0f * argFactor) : 0.5f + 0.5f * BounceOut(2.0f * argFactor - 1.0f);
}

float EaseValue(KRTTweenEasing argEasing, float argFactor) {
    switch (argEasing) {
        case KRTTweenEasing::Linear:
            return argFactor;
        case KRTTweenEasing::BackIn:
            return BackIn(argFactor);
        case KRTTweenEasing::BackOut:
            return BackOut(argFactor);
        case KRTTweenEasing::BackInOut:
            return BackInOut(argFactor);
        case KRTTweenEasing::CubeIn:
            return CubeIn(argFactor);
        case KRTTweenEasing::CubeOut:
            return CubeOut(argFactor);
        case KRTTweenEasing::CubeInOut:
            return CubeInOut(argFactor);
        case KRTTweenEasing::ElasticIn:
            return ElasticIn(argFactor, 1.0f);
        case KRTTweenEasing::ElasticOut:
            return ElasticOut(argFactor, 1.0f);
        case KRTTweenEasing::ElasticInOut:
            return ElasticInOut(argFactor, 1.0f);
        case KRTTweenEasing::ExpoIn:
            return ExpoIn(argFactor);
        case KRTTweenEasing::ExpoOut:
            return ExpoOut(argFactor);
        case KRTTweenEasing::ExpoInOut:
            return ExpoInOut(argFactor);
        case KRTTweenEasing::QuadIn:
            return QuadIn(argFactor);
        case KRTTweenEasing::QuadOut:
            return QuadOut(argFactor);
        case KRTTweenEasing::QuadInOut:
            return QuadInOut(argFactor);
        case KRTTweenEasing::SineIn:
        case KRTTweenEasing::IOSEaseIn:
            return SineIn(argFactor);
        case KRTTweenEasing::SineOut:
        case KRTTweenEasing::IOSEaseOut:
            return SineOut(argFactor);
        case KRTTweenEasing::SineInOut:
        case KRTTweenEasing::IOSEaseInOut:
            return SineInOut(argFactor);
        case KRTTweenEasing::QuarticIn:
            return QuarticIn(argFactor);
        case KRTTweenEasing::QuarticOut:
            return QuarticOut(argFactor);
        case KRTTweenEasing::QuarticInOut:
            return QuarticInOut(argFactor);
        case KRTTweenEasing::BounceIn:
            return BounceIn(argFactor);
        case KRTTweenEasing::BounceOut:
            return BounceOut(argFactor);
        case KRTTweenEasing::BounceInOut:
            return BounceInOut(argFactor);
    }
    return argFactor;  // unknown values are linear
}

}  // namespace easing

float KRTBlendedTweenEasingCurve::Evaluate(float argFactor) const {
    if (argFactor <= blendRange.x) return easing::EaseValue(firstCurveType, argFactor);
    if (argFactor > blendRange.y) return easing::EaseValue(secondCurveType, argFactor);
    const float width = blendRange.y - blendRange.x;
    const float weight = width == 0.0f ? 0.0f : std::clamp((argFactor - blendRange.x) / width, 0.0f, 1.0f);
    return Lerp(easing::EaseValue(firstCurveType, argFactor), easing::EaseValue(secondCurveType, argFactor), weight);
}

}  // namespace KRT
