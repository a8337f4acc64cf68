#pragma once

#include "localization/loc_string.h"

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <unordered_set>

namespace KRT {

// The texts of one language, read from lines of "KEY = text". "\n" in a text is a line break, and lines that begin with
// "#" are comments. A line of "font = FILE" names a font for letters that the game's own fonts lack.
class LocalizationLanguageAsset {
public:
    static std::shared_ptr<const LocalizationLanguageAsset> Read(std::string_view argContent, std::string argLanguage);

    // Null for a missing text, which is logged once for each key.
    const std::string* GetTranslation(LocKey argKey) const;

    const std::string& Language() const { return language; }
    const std::string& FallbackFont() const { return fallbackFont; }  // empty for most
    std::string AllTexts() const;                                     // concatenated
    std::size_t Count() const { return translationValues.size(); }

private:
    std::unordered_map<LocKey, std::string> translationValues;
    std::string language;
    std::string fallbackFont;
    mutable std::unordered_set<LocKey> reported;
};

}  // namespace KRT
