#include "screens/playfield_spacing_values.h"

#include "platform/device/screen.h"
#include "ui/ui_manager.h"

#include <algorithm>

namespace QDZ {

float QDZPlayfieldSpacingValues::GetValueForBestMatch(const std::vector<PlayfieldSpacingValue>& argSpacing) {
    const auto found = std::ranges::find_if(argSpacing, [](const PlayfieldSpacingValue& argValue) {
        return KRTLayout::IsMatch(argValue.targetLayout, KRTUIManager::currentLayout);
    });
    return GetSpacingValue(found == argSpacing.end() ? argSpacing.back() : *found);
}

float QDZPlayfieldSpacingValues::GetSpacingValue(const PlayfieldSpacingValue& argValue) {
    if (argValue.minValue == argValue.maxValue) return argValue.minValue;  // does not need a screen
    constexpr float kNarrow = 4.0f / 3.0f, kWide = 16.0f / 9.0f;
    const float aspect = static_cast<float>(TheScreen().Width()) / static_cast<float>(TheScreen().Height());
    const float share = std::clamp((aspect - kNarrow) / (kWide - kNarrow), 0.0f, 1.0f);
    return argValue.minValue + (argValue.maxValue - argValue.minValue) * share;
}

}  // namespace QDZ
