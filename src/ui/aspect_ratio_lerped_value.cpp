#include "ui/aspect_ratio_lerped_value.h"

#include "foundation/logger.h"
#include "ui/rect_functions.h"

#include <algorithm>

namespace KRT {

KRTAspectRatioLerpedValue::KRTAspectRatioLerpedValue(std::vector<KRTAspectRatioValue> argEntries)
    : entries(std::move(argEntries)) {
    std::stable_sort(entries.begin(), entries.end(),
                     [](const KRTAspectRatioValue& argA, const KRTAspectRatioValue& argB) {
                         return argA.aspectRatio < argB.aspectRatio;
                     });
}

float KRTAspectRatioLerpedValue::GetValue(float argAspectRatio) const {
    if (entries.empty()) {
        KRTLogger::LogError("KRTAspectRatioLerpedValue - Attempted to get a value without any entries");
        return 0.0f;
    }
    const auto next = std::find_if(entries.begin(), entries.end(), [&](const KRTAspectRatioValue& argEntry) {
        return argAspectRatio < argEntry.aspectRatio;
    });
    if (next == entries.begin()) return next->value;
    const KRTAspectRatioValue& before = *std::prev(next);
    if (next == entries.end()) return before.value;
    return Lerp(before.value, next->value,
                (argAspectRatio - before.aspectRatio) / (next->aspectRatio - before.aspectRatio));
}

float KRTAspectRatioLerpedValue::GetValue(const Rect& argRect) const {
    return GetValue(RectExtensions::AspectRatio(argRect));
}

}  // namespace KRT
