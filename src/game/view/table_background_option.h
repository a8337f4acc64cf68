#pragma once

#include "meta/customization/background_option.h"

#include <memory>
#include <string>

namespace Tessaron {

// What the table is covered with.
struct BackgroundOption : QDZResourcesBackgroundOption {
    // The one that the settings name: "table.background = felt_green".
    static std::shared_ptr<const BackgroundOption> Chosen();
    // Never null: an unknown name is logged and gives the first.
    static std::shared_ptr<const BackgroundOption> Find(const std::string& argName);
};

}  // namespace Tessaron
