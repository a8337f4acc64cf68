#pragma once

#include "ui/screen_layout.h"

#include <vector>

namespace QDZ {

// A size that depends on the kind of screen, and grows with its width from 4:3 to 16:9.
struct QDZPlayfieldSpacingValues {
    struct PlayfieldSpacingValue {
        KRTLayout targetLayout;
        float minValue = 0.0f;
        float maxValue = 0.0f;
    };
    std::vector<PlayfieldSpacingValue> playfieldHorizontalSize;  // one at least

    float GetPlayfieldHorizontalSize() const { return GetValueForBestMatch(playfieldHorizontalSize); }

    // The first one for the current layout, or else the last.
    static float GetValueForBestMatch(const std::vector<PlayfieldSpacingValue>& argSpacing);
    static float GetSpacingValue(const PlayfieldSpacingValue& argValue);  // for the current screen
};

}  // namespace QDZ
