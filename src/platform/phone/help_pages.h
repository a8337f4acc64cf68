#pragma once

#include "platform/files/settings.h"

#include <string>
#include <vector>

namespace engine::phone {

// A title, heading, paragraph or list item of a help page. Its text may contain <b> and </b>, but no other tags.
struct HelpBlock {
    enum class Kind { Title, Heading, Text, Item };

    Kind kind = Kind::Text;
    std::string text;
};

// Reads a help page in the player's language or, if it is not translated, in English. Returns no blocks if there is no
// such page.
std::vector<HelpBlock> ReadHelpPage(const std::string& argName);
std::string NameOfHelpPage(const std::string& argName);  // returns the text of the links to it

// All other texts of the support service, by name.
class HelpTexts {
public:
    HelpTexts();
    std::string operator[](const char* argName) const { return texts.Text(argName); }

private:
    Settings texts;
};

}  // namespace engine::phone
