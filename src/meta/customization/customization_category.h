#pragma once

#include "localization/loc_string.h"
#include "meta/customization/customization_option.h"
#include "platform/base/callback.h"
#include "platform/base/tracked.h"
#include "platform/base/vectors.h"
#include "ui/screen_layout.h"

#include <memory>
#include <string>
#include <vector>

namespace engine {
class Node;
}

namespace QDZ {

class QDZCustomizeItem;

// How a picker shows the options of a category in one layout.
struct QDZCustomizePickerLayoutParams {
    std::string name;
    KRTLayout layout;
    Vec2 gridCellSize;
    Vec2 gridCellSpacing;
    int columnCount = 0;  // 0 for as many as fit
};

// All options of one kind, such as backgrounds, and the callbacks to query and change the active one.
class QDZCustomizationCategory {
public:
    using Option = std::shared_ptr<const QDZCustomizationOption>;
    struct Callbacks {
        Callback<Option()> delGetActiveOption;
        Callback<void(const Option&)> delApplyOption;
        Callback<Ref<QDZCustomizeItem>(Node&)> delCreateUiItem;  // as a child of the grid
    };
    QDZCustomizationCategory(LocKey argNameKey, std::vector<Option> argOptions,
                             std::vector<QDZCustomizePickerLayoutParams> argLayoutParams, Callbacks argCallbacks);

    const LocKey nameKey;
    const std::vector<Option> options;

    Option ActiveOption() const { return callbacks.delGetActiveOption(); }
    void Apply(const Option& argOption) { callbacks.delApplyOption(argOption); }
    Ref<QDZCustomizeItem> CreateOptionUiItem(Node& argGrid) const;

    // Returns the parameters for this layout, by default the first ones.
    const QDZCustomizePickerLayoutParams& GetLayoutParams(const KRTLayout& argLayout) const;

private:
    const std::vector<QDZCustomizePickerLayoutParams> layoutParams;  // at least one
    const Callbacks callbacks;
};

}  // namespace QDZ
