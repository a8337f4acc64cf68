#pragma once

#include "platform/base/families.h"

#include <string_view>

namespace KRT::KRTUtil {

// Do European privacy rules hold in this country? Of "fr-FR" the part before the hyphen counts, in any letter case; the
// default answers for a device that reports none.
bool IsCountryInEU(std::string_view argCountryCode, bool argDefaultReturn);

}  // namespace KRT::KRTUtil
