#include "localization/localization_language_asset.h"

#include "foundation/logger.h"
#include "localization/loc_string.h"
#include "platform/base/plain_text.h"

namespace KRT {

namespace {

std::string WithNewLines(std::string_view argText) {
    std::string text;
    text.reserve(argText.size());
    for (std::size_t i = 0; i < argText.size(); ++i) {
        if (argText.substr(i, 2) == "\\n") {
            text += '\n';
            ++i;
        } else {
            text += argText[i];
        }
    }
    return text;
}

}  // namespace

std::shared_ptr<const LocalizationLanguageAsset> LocalizationLanguageAsset::Read(std::string_view argContent,
                                                                                 std::string argLanguage) {
    constexpr std::string_view kSeparator = " = ";
    auto asset = std::make_shared<LocalizationLanguageAsset>();
    asset->language = std::move(argLanguage);
    const std::vector<std::string_view> lines = plain_text::Split(argContent, "\n");
    asset->translationValues.reserve(lines.size());

    int number = 0;
    for (std::string_view line : lines) {
        ++number;
        if (line.ends_with('\r')) line.remove_suffix(1);
        if (line.empty() || line.starts_with('#')) continue;

        const std::size_t separator = line.find(kSeparator);
        const std::string_view name = line.substr(0, separator);
        if (separator != std::string_view::npos && name == "font") {
            asset->fallbackFont = line.substr(separator + kSeparator.size());
            continue;
        }
        const LocString key = LocString::FromName(name);
        if (separator == std::string_view::npos || !key.IsValid()) {
            KRTLogger::LogErrorFormat("Line {0} of the {1} texts is not \"KEY = text\" with a known key: {2}", number,
                                      asset->language, line);
            continue;
        }
        asset->translationValues[key.locKey] = WithNewLines(line.substr(separator + kSeparator.size()));
    }
    return asset;
}

std::string LocalizationLanguageAsset::AllTexts() const {
    std::string all;
    for (const auto& [key, text] : translationValues) all += text;
    return all;
}

const std::string* LocalizationLanguageAsset::GetTranslation(LocKey argKey) const {
    const auto found = translationValues.find(argKey);
    if (found != translationValues.end()) return &found->second;
    if (reported.insert(argKey).second) {
        KRTLogger::LogErrorFormat(
            "There was no translation for {0} in the {1} language. Make sure your localization is up-to-date",
            static_cast<int>(argKey), language);
    }
    return nullptr;
}

}  // namespace KRT
