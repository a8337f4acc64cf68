#pragma once

#include "platform/base/families.h"

#include <string_view>

namespace KRT::KRTUtil {

// True if European privacy rules apply in this country. Ignores letter case and everything after a hyphen, as in
// "fr-FR". Returns argDefaultReturn if the code is empty.
bool IsCountryInEU(std::string_view argCountryCode, bool argDefaultReturn);

}  // namespace KRT::KRTUtil
