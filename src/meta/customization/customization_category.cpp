#include "meta/customization/customization_category.h"

#include <algorithm>
#include <cassert>

namespace QDZ {

QDZCustomizationCategory::QDZCustomizationCategory(LocKey argNameKey, std::vector<Option> argOptions,
                                                   std::vector<QDZCustomizePickerLayoutParams> argLayoutParams,
                                                   Callbacks argCallbacks)
    : nameKey(argNameKey),
      options(std::move(argOptions)),
      layoutParams(std::move(argLayoutParams)),
      callbacks(std::move(argCallbacks)) {
    assert(!layoutParams.empty());
}

Ref<QDZCustomizeItem> QDZCustomizationCategory::CreateOptionUiItem(Node& argGrid) const {
    return callbacks.delCreateUiItem(argGrid);
}

const QDZCustomizePickerLayoutParams& QDZCustomizationCategory::GetLayoutParams(const KRTLayout& argLayout) const {
    const auto found = std::ranges::find_if(layoutParams, [&](const QDZCustomizePickerLayoutParams& argParams) {
        return KRTLayout::IsMatch(argParams.layout, argLayout);
    });
    return found == layoutParams.end() ? layoutParams.front() : *found;
}

}  // namespace QDZ
