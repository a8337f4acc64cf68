#pragma once

#include "platform/files/settings.h"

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

// In the player's language where it has been translated, else in English. Empty where there is no such page.
std::vector<HelpBlock> ReadHelpPage(const std::string& argName);
std::string NameOfHelpPage(const std::string& argName);  // by which the others lead to it

// What the support service says around them, by name.
class HelpTexts {
public:
    HelpTexts();
    std::string operator[](const char* argName) const { return texts.Text(argName); }

private:
    Settings texts;
};

}  // namespace engine::phone
