#pragma once

#include "platform/base/families.h"
#include "platform/files/settings.h"

#include <optional>
#include <string>
#include <string_view>

namespace KRT::KRTUtil {

// Is this a link that opens the game: "tessaron://launch?..." or "tessaron://parameters?..."?
bool IsValidLaunchUrl(std::string_view argUrl);

// The value of a query parameter, as it stands in the link. Names count in any letter case, the first of several wins,
// and a value that ends in a "#" is none.
std::optional<std::string> GetUrlParamByName(std::string_view argParamName, std::string_view argUrl);

// The makers' support gives players back what they have lost, by links that name it together with the MD5 of it and a
// text that nobody else knows. Without such a text no link is good.
inline const Setting kProgressionSalt{"restore.progressionSalt"};
inline const Setting kLeaguesSalt{"restore.leaguesSalt"};
inline const Setting kCrownsSalt{"restore.crownsSalt"};
inline const Setting kBadgesSalt{"restore.badgesSalt"};
bool IsFromSupport(const std::string& argText, const std::string& argHash, const Setting<std::string>& argSalt);

}  // namespace KRT::KRTUtil
