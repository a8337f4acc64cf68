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

// A letter on the glyph sheet, measured in ems from its place on the line.
struct Glyph {
    Rect box;     // around the field; empty for a blank
    Rect texels;  // from the sheet's upper left
    float texelsPerEm = 0.0f;
};

// Letters of one word as they stand beside each other, in ems.
struct Word {
    struct Letter {
        const Glyph* glyph;
        Vec2 place;
    };
    std::vector<Letter> letters;
    float width = 0.0f;
};

// Turns words into letters: ligatures, kerning, and other fonts for what the first one lacks. Words are remembered, so
// that a label whose text is set again and again costs next to nothing.
class Shaper {
public:
    struct Style {
        Font* font = nullptr;
        bool tabular = false;
    };

    // Good until the next Tidy.
    const Word& Shape(std::string_view argWord, Style argStyle);

    // Draws, on another thread, the letters of a text that the program's own faces lack, so that they are there when
    // they show for the first time.
    void Prepare(std::string_view argText);
    void EndPreparing();  // before the program ends, and the libraries with it

    // A horizontal bar to underline with; it is stretched from its middle.
    const Glyph& Bar();

    // Forgets all words once they are too many. Whoever keeps letters keeps copies.
    void Tidy();
    void Forget();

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
        std::string text;  // what the key's view looks at
        Word word;
    };
    struct Hash {
        std::size_t operator()(const Key& argKey) const {
            return std::hash<std::string_view>()(argKey.word) ^
                   (std::hash<const void*>()(argKey.font) + argKey.tabular);
        }
    };

    Font* FontFor(char32_t argLetter, Font& argFirst);  // null where none has it
    void AddRun(std::string_view argRun, Font& argFont, bool argTabular, Word& argWord);

    std::unordered_map<Key, std::unique_ptr<Entry>, Hash> words;
    std::unique_ptr<Glyph> bar;
};

// The program's one shaper.
Shaper& TheShaper();

}  // namespace engine
