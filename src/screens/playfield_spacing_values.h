#pragma once

#include "ui/screen_layout.h"

#include <vector>

namespace QDZ {

// A size that depends on the layout. It is interpolated between the aspect ratios 4:3 and 16:9.
struct QDZPlayfieldSpacingValues {
    struct PlayfieldSpacingValue {
        KRTLayout targetLayout;
        float minValue = 0.0f;
        float maxValue = 0.0f;
    };
    std::vector<PlayfieldSpacingValue> playfieldHorizontalSize;  // at least one

    float GetPlayfieldHorizontalSize() const { return GetValueForBestMatch(playfieldHorizontalSize); }

    // Returns the value of the first entry for the current layout, or else of the last entry.
    static float GetValueForBestMatch(const std::vector<PlayfieldSpacingValue>& argSpacing);
    static float GetSpacingValue(const PlayfieldSpacingValue& argValue);  // for the current screen
};

}  // namespace QDZ
