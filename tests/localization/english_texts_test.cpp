#include "localization/localization_language_asset.h"

#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "platform/files/files.h"

#include <gtest/gtest.h>

#include <regex>

using namespace KRT;

namespace {

constexpr LocKey kAllKeys[] = {
#define LOC_KEY(name, number) LocKey::name,
#include "localization/loc_keys.inc"
#undef LOC_KEY
};

}  // namespace

TEST(EnglishTexts, ExistForEveryKeyWithValidPlaceholders) {
    std::string content;
    ASSERT_TRUE(files::Read("assets/texts/EN.txt", content));
    const auto texts = LocalizationLanguageAsset::Read(content, "EN");

    const std::regex placeholder(R"(\{\d(:[0#.N;+-]+)?\})");
    for (const LocKey key : kAllKeys) {
        const std::string* text = texts->GetTranslation(key);
        ASSERT_TRUE(text) << LocString::GetKeyName(key);
        EXPECT_NE(*text, "") << LocString::GetKeyName(key);
        const std::string rest = std::regex_replace(*text, placeholder, "");
        EXPECT_EQ(rest.find_first_of("{}\\"), std::string::npos) << LocString::GetKeyName(key) << ": " << *text;
    }
}
