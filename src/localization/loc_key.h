#pragma once

#include "platform/base/families.h"

#include <cstdint>

namespace KRT {

// Every text that the player can see. The names stand with their English texts in assets/texts/EN.txt; a line added
// there is a member here after the next build. A member's number comes from its name alone, so it may be stored.
enum class LocKey : std::int32_t {
    INVALID_KEY = 0,
#define LOC_KEY(name, number) name = number,
#include "localization/loc_keys.inc"
#undef LOC_KEY
};

}  // namespace KRT
