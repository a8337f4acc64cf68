#include "app/launch_links.h"

#include "foundation/digest.h"
#include "platform/base/plain_text.h"

namespace KRT::KRTUtil {

namespace {

bool IsLetterOrDigit(char argLetter) {
    const char letter = plain_text::ToLower(argLetter);
    return (letter >= 'a' && letter <= 'z') || (letter >= '0' && letter <= '9');
}

}  // namespace

bool IsValidLaunchUrl(std::string_view argUrl) {
    const std::string_view line = argUrl.substr(0, argUrl.find('\n'));
    if (line.empty() || !IsLetterOrDigit(line.front())) return false;
    return line.find("://launch", 1) != std::string_view::npos ||
           line.find("://parameters", 1) != std::string_view::npos;
}

std::optional<std::string> GetUrlParamByName(std::string_view argParamName, std::string_view argUrl) {
    for (std::size_t at = argUrl.find_first_of("?&"); at != std::string_view::npos;
         at = argUrl.find_first_of("?&", at)) {
        const std::string_view pair = argUrl.substr(++at);
        const std::size_t equals = argParamName.size();
        if (!plain_text::EqualsIgnoreCase(pair.substr(0, equals), argParamName) || pair.substr(equals, 1) != "=")
            continue;
        const std::string_view value = pair.substr(equals + 1);
        const std::size_t end = value.find_first_of("&#");
        if (end == std::string_view::npos || value[end] == '&') return std::string(value.substr(0, end));
    }
    return std::nullopt;
}

bool IsFromSupport(const std::string& argText, const std::string& argHash, const Setting<std::string>& argSalt) {
    const std::string salt = argSalt.Get();
    return !salt.empty() && argHash == CalcMD5(argText + salt);
}

}  // namespace KRT::KRTUtil
