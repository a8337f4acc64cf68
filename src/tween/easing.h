#pragma once

#include "platform/base/families.h"
#include "platform/base/vectors.h"

namespace KRT {

// How a movement starts and settles. Saved in data files by number.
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

// Pure functions of a factor that usually runs from 0 to 1. Back and Elastic leave that range on the way; ExpoOut ends
// 1/1024 short of 1. Nothing is clamped.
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

// One easing that hands over to another within a range of the factor.
struct KRTBlendedTweenEasingCurve {
    KRTTweenEasing firstCurveType = KRTTweenEasing::Linear;
    KRTTweenEasing secondCurveType = KRTTweenEasing::Linear;
    Vec2 blendRange{0.45f, 0.5f};

    float Evaluate(float argFactor) const;
};

}  // namespace KRT
