#include "platform/text/line_breaks.h"

#include "platform/text/font.h"

#include <unicode/ubrk.h>
#include <unicode/uchar.h>
#include <unicode/utext.h>
#include <unicode/utf8.h>

#include <algorithm>
#include <cstdint>
#include <memory>
#include <string>

namespace engine {

namespace {

struct Close {
    void operator()(UBreakIterator* argIterator) const { ubrk_close(argIterator); }
};

using Iterator = std::unique_ptr<UBreakIterator, Close>;

Iterator Open(UBreakIteratorType argType, const std::string& argRules) {
    UErrorCode error = U_ZERO_ERROR;
    return Iterator(ubrk_open(argType, argRules.c_str(), nullptr, 0, &error));
}

struct Rules {
    std::string language;
    Iterator lines;
    Iterator words;  // only for languages whose line rules would break words
};

const Rules& RulesOfLanguage() {
    static Rules rules;
    if (!rules.lines || rules.language != Font::Language()) {
        rules.language = Font::Language();
        // Japanese has no spaces. Lines are easier to read if they end with a whole phrase.
        const bool isJapanese = rules.language.starts_with("ja"), isChinese = rules.language.starts_with("zh");
        rules.lines = Open(UBRK_LINE, isJapanese ? rules.language + "@lw=phrase" : rules.language);
        rules.words = isChinese ? Open(UBRK_WORD, rules.language) : nullptr;
    }
    return rules;
}

std::vector<std::size_t> FindBoundaries(const Iterator& argIterator, std::string_view argText) {
    std::vector<std::size_t> found;
    UErrorCode error = U_ZERO_ERROR;
    UText text = UTEXT_INITIALIZER;
    utext_openUTF8(&text, argText.data(), static_cast<std::int64_t>(argText.size()), &error);
    if (argIterator) ubrk_setUText(argIterator.get(), &text, &error);
    if (argIterator && U_SUCCESS(error)) {
        for (std::int32_t next = ubrk_next(argIterator.get()); next != UBRK_DONE; next = ubrk_next(argIterator.get())) {
            found.push_back(static_cast<std::size_t>(next));
        }
    }
    utext_close(&text);
    return found;
}

bool IsLetter(char argLetter) {
    return (argLetter >= 'a' && argLetter <= 'z') || (argLetter >= 'A' && argLetter <= 'Z');
}

// Korean may break anywhere, too, but has spaces between words, and is easier to read if words stay whole.
bool IsWithinKoreanWord(std::string_view argText, std::size_t argAt) {
    const char before = argText[argAt - 1];
    return argAt < argText.size() &&
           (static_cast<unsigned char>(before) >= 0x80 || IsLetter(before) || (before >= '0' && before <= '9'));
}

bool IsHiragana(UChar32 argLetter) {
    return argLetter >= 0x3041 && argLetter <= 0x309F;
}

bool IsKanji(UChar32 argLetter) {
    return u_hasBinaryProperty(argLetter, UCHAR_IDEOGRAPHIC);
}

// The rules for phrases also break before endings, as in 進みま|しょう and 動|かす, and between numbers and counters.
bool IsWithinJapanesePhrase(std::string_view argText, std::size_t argAt) {
    constexpr std::u32string_view kNeverLast = U"おごだっま";
    if (argAt >= argText.size()) return false;
    const auto* bytes = reinterpret_cast<const std::uint8_t*>(argText.data());
    const auto size = static_cast<std::int32_t>(argText.size());
    auto at = static_cast<std::int32_t>(argAt);
    UChar32 before = 0, after = 0;
    U8_GET_OR_FFFD(bytes, 0, at - 1, size, before);
    U8_NEXT_OR_FFFD(bytes, at, size, after);
    if (!IsHiragana(after) && !IsKanji(after)) return false;
    return after == U'て' || IsKanji(before) || (before < 0x80 && u_isalnum(before)) ||
           kNeverLast.find(static_cast<char32_t>(before)) != std::u32string_view::npos;
}

// Most texts can only break at spaces, and many are set in every frame. They do not need the rules, which are slower.
bool BreaksOnlyAtSpaces(std::string_view argText) {
    constexpr std::string_view kOther = "/\\|{}[]~`^";
    for (std::size_t i = 0; i < argText.size(); ++i) {
        const char letter = argText[i];
        if (static_cast<unsigned char>(letter) >= 0x80 || kOther.find(letter) != std::string_view::npos) return false;
        if (letter == '-' && i + 1 < argText.size() && IsLetter(argText[i + 1])) return false;
    }
    return true;
}

}  // namespace

void FindLineBreaks(std::string_view argText, std::vector<std::size_t>& argBreaks) {
    if (BreaksOnlyAtSpaces(argText)) {
        for (std::size_t i = 1; i < argText.size(); ++i) {
            if (argText[i - 1] == ' ' && argText[i] != ' ') argBreaks.push_back(i);
        }
        return;
    }
    const Rules& rules = RulesOfLanguage();
    const bool isKorean = rules.language.starts_with("ko"), isJapanese = rules.language.starts_with("ja");
    const auto words = rules.words ? FindBoundaries(rules.words, argText) : std::vector<std::size_t>();
    for (const std::size_t at : FindBoundaries(rules.lines, argText)) {
        const bool isWithinWord = (isKorean && IsWithinKoreanWord(argText, at)) ||
                                  (isJapanese && IsWithinJapanesePhrase(argText, at)) ||
                                  (rules.words && !std::ranges::binary_search(words, at));
        if (!isWithinWord) argBreaks.push_back(at);
    }
}

}  // namespace engine
