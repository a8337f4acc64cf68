#pragma once

#include "platform/base/families.h"

#include <cstdint>

namespace KRT {

// Keys of all texts that the player can see. They are generated from assets/texts/EN.txt: a line added there becomes a
// member at the next build. A member's number depends only on its name, so it may be stored.
enum class LocKey : std::int32_t {
    INVALID_KEY = 0,
#define LOC_KEY(name, number) name = number,
#include "localization/loc_keys.inc"
#undef LOC_KEY
};

}  // namespace KRT
