#include "localization/parsed_localization_information.h"

#include "foundation/logger.h"

#include <utility>

namespace KRT {

ParsedLocalizationInformation::ParsedLocalizationInformation(std::string argContext, int argCharacterLimit,
                                                             std::string argKey)
    : context(std::move(argContext)), characterLimit(argCharacterLimit), key(std::move(argKey)) {}

void ParsedLocalizationInformation::AddLanguageValue(const std::string& argLanguageCode, std::string argText) {
    if (languageTranslations.try_emplace(argLanguageCode, std::move(argText)).second) return;
    KRTLogger::LogErrorFormat("Trying to add a translation for {0} to the '{1}' key when one already exists.",
                              argLanguageCode, key);
}

}  // namespace KRT
