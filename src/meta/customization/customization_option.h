#pragma once

#include "platform/base/families.h"

#include <string>

namespace QDZ {

// Something about the game's looks that a player could choose.
struct QDZCustomizationOption {
    virtual ~QDZCustomizationOption() = default;

    std::string name;    // for messages
    int uniqueId = 0;    // among the options of its kind
    int sortNumber = 0;  // its place in a picker
};

}  // namespace QDZ
