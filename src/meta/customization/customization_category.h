#pragma once

#include "localization/loc_key.h"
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

// How a picker shows the options of a category on one kind of screen.
struct QDZCustomizePickerLayoutParams {
    std::string name;
    KRTLayout layout;
    Vec2 gridCellSize;
    Vec2 gridCellSpacing;
    int columnCount = 0;  // 0 for as many as fit
};

// Options of one kind, such as all backgrounds, and who knows which of them is in use.
class QDZCustomizationCategory {
public:
    using Option = std::shared_ptr<const QDZCustomizationOption>;
    struct Callbacks {
        Callback<Option()> delGetActiveOption;
        Callback<void(const Option&)> delApplyOption;
        Callback<Ref<QDZCustomizeItem>(Node&)> delCreateUiItem;  // below the grid
    };
    QDZCustomizationCategory(LocKey argNameKey, std::vector<Option> argOptions,
                             std::vector<QDZCustomizePickerLayoutParams> argLayoutParams, Callbacks argCallbacks);

    const LocKey nameKey;
    const std::vector<Option> options;

    Option ActiveOption() const { return callbacks.delGetActiveOption(); }
    void Apply(const Option& argOption) { callbacks.delApplyOption(argOption); }
    Ref<QDZCustomizeItem> CreateOptionUiItem(Node& argGrid) const;

    // Those for this layout, else the first.
    const QDZCustomizePickerLayoutParams& GetLayoutParams(const KRTLayout& argLayout) const;

private:
    const std::vector<QDZCustomizePickerLayoutParams> layoutParams;  // at least one
    const Callbacks callbacks;
};

}  // namespace QDZ
