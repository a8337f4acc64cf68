#include "app/launch_links.h"

#include <algorithm>

namespace KRT::KRTUtil {

namespace {

// Of ASCII letters; others count as they stand.
char ToSmall(char argLetter) {
    return argLetter >= 'A' && argLetter <= 'Z' ? static_cast<char>(argLetter - 'A' + 'a') : argLetter;
}

bool IsLetterOrDigit(char argLetter) {
    const char letter = ToSmall(argLetter);
    return (letter >= 'a' && letter <= 'z') || (letter >= '0' && letter <= '9');
}

bool BeginsWith(std::string_view argText, std::string_view argBeginning) {
    return argText.size() >= argBeginning.size() &&
           std::equal(argBeginning.begin(), argBeginning.end(), argText.begin(),
                      [](char argA, char argB) { return ToSmall(argA) == ToSmall(argB); });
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
        if (!BeginsWith(pair, argParamName) || pair.substr(argParamName.size(), 1) != "=") continue;
        const std::string_view value = pair.substr(argParamName.size() + 1);
        const std::size_t end = value.find_first_of("&#");
        if (end == std::string_view::npos || value[end] == '&') return std::string(value.substr(0, end));
    }
    return std::nullopt;
}

}  // namespace KRT::KRTUtil
