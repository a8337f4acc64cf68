#pragma once

#include "platform/base/families.h"

#include <map>
#include <string>

namespace KRT {

// One row of a translators' table: a key, what they should know of it, and its text in every language so far.
class ParsedLocalizationInformation {
public:
    ParsedLocalizationInformation(std::string argContext, int argCharacterLimit, std::string argKey);

    // The first text of a language stays; another is reported.
    void AddLanguageValue(const std::string& argLanguageCode, std::string argText);

    const std::string& Context() const { return context; }
    int CharacterLimit() const { return characterLimit; }
    const std::string& Key() const { return key; }
    const std::map<std::string, std::string>& LanguageTranslations() const { return languageTranslations; }

private:
    std::string context;
    int characterLimit;
    std::string key;
    std::map<std::string, std::string> languageTranslations;  // by language code
};

}  // namespace KRT
