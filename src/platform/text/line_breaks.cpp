#include "platform/text/line_breaks.h"

#include "platform/text/font.h"

#include <unicode/ubrk.h>
#include <unicode/utext.h>

#include <memory>
#include <string>

namespace engine {

namespace {

struct Close {
    void operator()(UBreakIterator* argIterator) const { ubrk_close(argIterator); }
};

UBreakIterator* Iterator() {
    static std::unique_ptr<UBreakIterator, Close> iterator;
    static std::string language;
    if (!iterator || language != Font::Language()) {
        language = Font::Language();
        UErrorCode error = U_ZERO_ERROR;
        // Japanese has no blanks; a line that ends with a whole phrase reads better than one that ends anywhere.
        const std::string rules = language.starts_with("ja") ? language + "@lw=phrase" : language;
        iterator.reset(ubrk_open(UBRK_LINE, rules.c_str(), nullptr, 0, &error));
    }
    return iterator.get();
}

bool IsLetter(char argLetter) {
    return (argLetter >= 'a' && argLetter <= 'z') || (argLetter >= 'A' && argLetter <= 'Z');
}

// Korean may break anywhere, too, but has blanks between its words, and is easier to read when those stay whole.
bool IsWithinKoreanWord(std::string_view argText, std::size_t argAt) {
    const char before = argText[argAt - 1];
    return argAt < argText.size() &&
           (static_cast<unsigned char>(before) >= 0x80 || IsLetter(before) || (before >= '0' && before <= '9'));
}

// Most texts are words between spaces, and many are set anew in every frame: those need no rules.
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
    UErrorCode error = U_ZERO_ERROR;
    UText text = UTEXT_INITIALIZER;
    utext_openUTF8(&text, argText.data(), static_cast<std::int64_t>(argText.size()), &error);
    UBreakIterator* iterator = Iterator();
    if (iterator) ubrk_setUText(iterator, &text, &error);
    const bool isKorean = Font::Language().starts_with("ko");
    if (iterator && U_SUCCESS(error)) {
        for (std::int32_t next = ubrk_next(iterator); next != UBRK_DONE; next = ubrk_next(iterator)) {
            const auto at = static_cast<std::size_t>(next);
            if (!isKorean || !IsWithinKoreanWord(argText, at)) argBreaks.push_back(at);
        }
    }
    utext_close(&text);
}

}  // namespace engine
