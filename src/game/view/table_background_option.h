#pragma once

#include "meta/customization/background_option.h"

#include <memory>
#include <string>

namespace Tessaron {

// A background of the table.
struct BackgroundOption : QDZResourcesBackgroundOption {
    // Returns the background chosen in the settings, such as "table.background = felt_green".
    static std::shared_ptr<const BackgroundOption> Chosen();
    // Returns the default and logs a warning if the name is unknown. Never returns null.
    static std::shared_ptr<const BackgroundOption> Find(const std::string& argName);
};

}  // namespace Tessaron
