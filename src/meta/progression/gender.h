#pragma once

#include "platform/base/families.h"

namespace KRT {

// Which form of a title a player is called by. Saved as its number.
enum class KRTGender { Unknown = 0, Female = 1, Male = 2 };

}  // namespace KRT
