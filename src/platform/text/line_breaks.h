#pragma once

#include "platform/base/families.h"

#include <cstddef>
#include <string_view>
#include <vector>

namespace engine {

// Appends the indices at which a new line may begin, by the rules of the current language.
void FindLineBreaks(std::string_view argText, std::vector<std::size_t>& argBreaks);

}  // namespace engine
