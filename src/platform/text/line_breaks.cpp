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
        iterator.reset(ubrk_open(UBRK_LINE, language.c_str(), nullptr, 0, &error));
    }
    return iterator.get();
}

bool IsLetter(char argLetter) {
    return (argLetter >= 'a' && argLetter <= 'z') || (argLetter >= 'A' && argLetter <= 'Z');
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
    if (iterator && U_SUCCESS(error)) {
        for (std::int32_t at = ubrk_next(iterator); at != UBRK_DONE; at = ubrk_next(iterator)) {
            argBreaks.push_back(static_cast<std::size_t>(at));
        }
    }
    utext_close(&text);
}

}  // namespace engine
