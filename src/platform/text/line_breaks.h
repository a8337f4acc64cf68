#pragma once

#include "platform/base/families.h"

#include <cstddef>
#include <string_view>
#include <vector>

namespace engine {

// Appends the places in a text before which a new line may begin, by the rules of the language that is shown.
void FindLineBreaks(std::string_view argText, std::vector<std::size_t>& argBreaks);

}  // namespace engine
