#pragma once

#include "platform/base/families.h"

#include <optional>
#include <string>
#include <string_view>

namespace KRT::KRTUtil {

// Is this a link that opens the game: "tessaron://launch?..." or "tessaron://parameters?..."?
bool IsValidLaunchUrl(std::string_view argUrl);

// The value of a query parameter, as it stands in the link. Names count in any letter case, the first of several wins,
// and a value that ends in a "#" is none.
std::optional<std::string> GetUrlParamByName(std::string_view argParamName, std::string_view argUrl);

}  // namespace KRT::KRTUtil
