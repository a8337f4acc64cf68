#pragma once

#include "platform/base/families.h"
#include "platform/files/settings.h"

#include <optional>
#include <string>
#include <string_view>

namespace KRT::KRTUtil {

// True for links like "tessaron://launch?..." and "tessaron://parameters?...", with any scheme.
bool IsValidLaunchUrl(std::string_view argUrl);

// Returns the value of a query parameter without decoding it, or null. Ignores the letter case of the name. If there
// are several values, the first one counts. A value that ends at a "#" is ignored.
std::optional<std::string> GetUrlParamByName(std::string_view argParamName, std::string_view argUrl);

// The publisher's support sends players links that restore lost progress. Such a link contains a text and the MD5
// digest of this text together with a secret salt. If the salt is not set, no link is accepted.
inline const Setting kProgressionSalt{"restore.progressionSalt"};
inline const Setting kLeaguesSalt{"restore.leaguesSalt"};
inline const Setting kCrownsSalt{"restore.crownsSalt"};
inline const Setting kBadgesSalt{"restore.badgesSalt"};
bool IsFromSupport(const std::string& argText, const std::string& argHash, const Setting<std::string>& argSalt);

}  // namespace KRT::KRTUtil
