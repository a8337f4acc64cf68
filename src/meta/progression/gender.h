#pragma once

#include "platform/base/families.h"

namespace KRT {

// Determines the form of the player's title. Saved as a number.
enum class KRTGender { Unknown = 0, Female = 1, Male = 2 };

}  // namespace KRT
