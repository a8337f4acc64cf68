#pragma once

#include "platform/base/families.h"
#include "platform/base/vectors.h"

namespace KRT {

// Easing functions. Code that reads their names from data files relies on this order.
enum class KRTTweenEasing {
    Linear = 0,
    BackIn,
    BackOut,
    BackInOut,
    CubeIn,
    CubeOut,
    CubeInOut,
    ElasticIn,
    ElasticOut,
    ElasticInOut,
    ExpoIn,
    ExpoOut,
    ExpoInOut,
    QuadIn,
    QuadOut,
    QuadInOut,
    SineIn,
    SineOut,
    SineInOut,
    IOSEaseIn,
    IOSEaseOut,
    IOSEaseInOut,
    QuarticIn,
    QuarticOut,
    QuarticInOut,
    BounceIn,
    BounceOut,
    BounceInOut,
};

// Pure functions of a factor that usually runs from 0 to 1. Results are not clamped: Back and Elastic leave this range
// on the way, and ExpoOut ends 1/1024 short of 1.
namespace easing {

float EaseValue(KRTTweenEasing argEasing, float argFactor);

float BackIn(float argFactor);
float BackOut(float argFactor);
float BackInOut(float argFactor);
float CubeIn(float argFactor);
float CubeOut(float argFactor);
float CubeInOut(float argFactor);
float ElasticIn(float argFactor, float argElasticity);
float ElasticOut(float argFactor, float argElasticity);
float ElasticInOut(float argFactor, float argElasticity);
float ExpoIn(float argFactor);
float ExpoOut(float argFactor);
float ExpoInOut(float argFactor);
float QuadIn(float argFactor);
float QuadOut(float argFactor);
float QuadInOut(float argFactor);
float SineIn(float argFactor);
float SineOut(float argFactor);
float SineInOut(float argFactor);
float QuarticIn(float argFactor);
float QuarticOut(float argFactor);
float QuarticInOut(float argFactor);
float BounceIn(float argFactor);
float BounceOut(float argFactor);
float BounceInOut(float argFactor);

}  // namespace easing

// Blends from one easing to another while the factor is within blendRange.
struct KRTBlendedTweenEasingCurve {
    KRTTweenEasing firstCurveType = KRTTweenEasing::Linear;
    KRTTweenEasing secondCurveType = KRTTweenEasing::Linear;
    Vec2 blendRange{0.45f, 0.5f};

    float Evaluate(float argFactor) const;
};

}  // namespace KRT
