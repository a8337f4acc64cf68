#pragma once

#include "platform/base/families.h"

#include <string>

namespace QDZ {

// An option for the look of the game, such as a background.
struct QDZCustomizationOption {
    virtual ~QDZCustomizationOption() = default;

    std::string name;    // for settings and log messages
    int uniqueId = 0;    // among the options of the same kind
    int sortNumber = 0;  // determines its place in a picker
};

}  // namespace QDZ
