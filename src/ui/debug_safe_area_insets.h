#pragma once

#include "platform/base/vectors.h"

namespace KRT {

// A simulated safe area, for testing a screen without the device. Insets are fractions of the screen.
struct KRTDebugSafeAreaInsets {
    enum class SafeAreaType {
        Fullscreen = 0,
        iPhoneX,
        iPadPro11,
        iPadPro13,
        SingleEdge,
        DoubleEdgeAsymmetrical,
        Custom
    };

    bool enabled = false;
    SafeAreaType safeAreaType = SafeAreaType::Fullscreen;
    bool inverted = false;
    Edges portrait, landscape;

    // Returns the safe area in pixels from the lower left, or the whole screen if this is not enabled.
    constexpr Rect SafeArea(float argScreenWidth, float argScreenHeight) const {
        if (!enabled) return {0.0f, 0.0f, argScreenWidth, argScreenHeight};
        const Edges& insets = argScreenWidth < argScreenHeight ? portrait : landscape;
        const float x = insets.left * argScreenWidth, y = insets.bottom * argScreenHeight;
        return {x, y, argScreenWidth * (1.0f - insets.right) - x, argScreenHeight * (1.0f - insets.top) - y};
    }
};

}  // namespace KRT
