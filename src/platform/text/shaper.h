#pragma once

#include "platform/base/vectors.h"
#include "platform/text/font.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace engine {

// A letter on the glyph sheet. Its box is in ems, relative to its place on the line.
struct Glyph {
    Rect box;     // around its distance field; empty for a blank
    Rect texels;  // from the sheet's upper left
    float texelsPerEm = 0.0f;
};

// The letters of a word and their places, in ems.
struct Word {
    struct Letter {
        const Glyph* glyph;
        Vec2 place;
    };
    std::vector<Letter> letters;
    float width = 0.0f;
};

// Converts words to letters on the glyph sheet, with ligatures, kerning and fallback fonts. Words are cached, so that a
// label whose text is set again and again takes hardly any time.
class Shaper {
public:
    struct Style {
        Font* font = nullptr;
        bool tabular = false;
    };

    // The result is valid until the next call of Tidy or ClearCache.
    const Word& Shape(std::string_view argWord, Style argStyle);

    // Starts drawing letters of argText on another thread, so that they are ready when they are first shown. Only
    // letters that Font::Text() lacks are drawn.
    void Prepare(std::string_view argText);
    void EndPreparing();  // must be called before the program ends, because the thread uses its libraries

    // A horizontal bar for underlines, which can be stretched to any length.
    const Glyph& Bar();

    // Clears the cache if it has too many words. Callers must copy the letters that they keep.
    void Tidy();
    void ClearCache();

    std::vector<std::shared_ptr<Font>> fallbacks;
    std::string language = "en";

private:
    struct Key {
        const Font* font;
        bool tabular;
        std::string_view word;
        bool operator==(const Key&) const = default;
    };
    struct Entry {
        std::string text;  // the text that the key refers to
        Word word;
    };
    struct Hash {
        std::size_t operator()(const Key& argKey) const {
            return std::hash<std::string_view>()(argKey.word) ^
                   (std::hash<const void*>()(argKey.font) + argKey.tabular);
        }
    };

    Font* FontFor(char32_t argLetter, Font& argFirst);  // null if no font has it
    void AddRun(std::string_view argRun, Font& argFont, bool argTabular, Word& argWord);

    std::unordered_map<Key, std::unique_ptr<Entry>, Hash> words;
    std::unique_ptr<Glyph> bar;
};

// Returns the program's only shaper.
Shaper& TheShaper();

}  // namespace engine
