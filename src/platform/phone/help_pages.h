#pragma once

#include <string>
#include <vector>

namespace engine::phone {

// A piece of one of the pages that the game comes with, as far as a screen without a browser can show it. Words may
// stand between <b> and </b>.
struct HelpBlock {
    enum class Kind { Title, Heading, Text, Item };

    Kind kind = Kind::Text;
    std::string text;
};

// Empty where there is no such page.
std::vector<HelpBlock> ReadHelpPage(const std::string& argName);

}  // namespace engine::phone
