#pragma once

#include "platform/base/families.h"

#include <map>
#include <string>

namespace KRT {

// One row of a translation table: a key, its context and length limit for the translators, and its texts by language.
class ParsedLocalizationInformation {
public:
    ParsedLocalizationInformation(std::string argContext, int argCharacterLimit, std::string argKey);

    // Keeps the first text of each language. Any further one is ignored, and an error is logged.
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
