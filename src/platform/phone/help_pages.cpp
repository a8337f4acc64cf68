#include "platform/phone/help_pages.h"

#include "platform/base/plain_text.h"
#include "platform/files/asset_folder.h"
#include "platform/files/files.h"
#include "platform/text/font.h"

#include <unicode/locid.h>

#include <algorithm>
#include <array>
#include <cctype>
#include <string_view>
#include <utility>

namespace engine::phone {

namespace {

using Kind = HelpBlock::Kind;

constexpr std::array<std::pair<std::string_view, Kind>, 6> kBlocks{{{"h1", Kind::Title},
                                                                    {"h2", Kind::Heading},
                                                                    {"dt", Kind::Heading},
                                                                    {"p", Kind::Text},
                                                                    {"dd", Kind::Text},
                                                                    {"li", Kind::Item}}};

// The folder of a language is named after its code, with the country or script if that is needed: "DE", "PT-BR",
// "ZH-HANT".
std::string PathInPlayersLanguage(const std::string& argName) {
    UErrorCode status = U_ZERO_ERROR;
    icu::Locale locale(Font::Language().c_str());
    locale.addLikelySubtags(status);
    const std::string language = locale.getLanguage();
    for (std::string code : {language, language + "-" + locale.getCountry(), language + "-" + locale.getScript()}) {
        for (char& letter : code) letter = static_cast<char>(std::toupper(static_cast<unsigned char>(letter)));
        const std::string path = Resources().Find("pages/" + code + "/" + argName);
        if (!path.empty()) return path;
    }
    return Resources().Find("pages/" + argName);
}

// Returns the text before argEnd, and removes both from argRest.
std::string_view TakeUntil(std::string_view& argRest, std::string_view argEnd) {
    const std::size_t end = std::min(argRest.find(argEnd), argRest.size());
    const std::string_view taken = argRest.substr(0, end);
    argRest.remove_prefix(std::min(end + argEnd.size(), argRest.size()));
    return taken;
}

// Replaces line breaks by blanks, and removes all tags except <b>.
std::string ToLabelText(std::string_view argHtml) {
    std::string text;
    while (!argHtml.empty()) {
        for (const char letter : TakeUntil(argHtml, "<")) {
            const bool isBlank = letter == ' ' || letter == '\n';
            if (!isBlank || !text.ends_with(' ')) text += isBlank ? ' ' : letter;
        }
        const std::string_view tag = TakeUntil(argHtml, ">");
        if (tag == "b" || tag == "/b") text += "<" + std::string(tag) + ">";
    }
    return std::string(plain_text::Trim(text));
}

}  // namespace

std::vector<HelpBlock> ReadHelpPage(const std::string& argName) {
    std::vector<HelpBlock> blocks;
    std::string content;
    if (!files::Read(PathInPlayersLanguage(argName), content)) return blocks;
    std::string_view rest = content;
    TakeUntil(rest, "<main>");
    rest = TakeUntil(rest, "</main>");
    while (!rest.empty()) {
        TakeUntil(rest, "<");
        const std::string_view tag = TakeUntil(rest, ">");
        const auto* block = std::ranges::find(kBlocks, tag, &std::pair<std::string_view, Kind>::first);
        if (block == kBlocks.end()) continue;
        blocks.push_back({block->second, ToLabelText(TakeUntil(rest, "</" + std::string(tag) + ">"))});
    }
    return blocks;
}

std::string NameOfHelpPage(const std::string& argName) {
    std::string content;
    files::Read(PathInPlayersLanguage("support"), content);
    std::string_view rest = content;
    TakeUntil(rest, "href=\"" + argName + ".html\"");
    TakeUntil(rest, ">");
    return std::string(TakeUntil(rest, "<"));
}

HelpTexts::HelpTexts() {
    texts.ReadFile(PathInPlayersLanguage("letters"));
}

}  // namespace engine::phone
