#include "platform/phone/help_pages.h"

#include "platform/text/font.h"

#include <gtest/gtest.h>

namespace engine::phone {
namespace {

TEST(HelpPages, AreInThePlayersLanguage) {
    for (const auto& [language, rules] : {std::pair("en-US", "Rules"),
                                          {"de-AT", "Regeln"},
                                          {"es-MX", "Reglas"},
                                          {"fr-FR", "Règles"},
                                          {"it-IT", "Regole"},
                                          {"ja-JP", "ルール"},
                                          {"ko-KR", "규칙"},
                                          {"pt-BR", "Regras"},
                                          {"ru-RU", "Правила"},
                                          {"zh-CN", "规则"},
                                          {"zh-HK", "規則"},
                                          {"fi-FI", "Rules"}}) {
        SCOPED_TRACE(language);
        Font::SetLanguage(language);
        EXPECT_EQ(NameOfHelpPage("basicRules"), rules);
        const HelpTexts texts;
        for (const char* name : {"title", "letters", "welcome", "question", "send", "player", "makers"}) {
            EXPECT_FALSE(texts[name].empty()) << name;
        }
    }
    Font::SetLanguage("");
}

}  // namespace
}  // namespace engine::phone
