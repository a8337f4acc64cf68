#pragma once

#include "platform/base/vectors.h"
#include "platform/draw/sprite.h"
#include "platform/scene/pin.h"
#include "platform/text/rich_text.h"
#include "platform/text/shaper.h"

#include <cstddef>
#include <string_view>
#include <vector>

namespace engine {

// A text as letters in lines. First it is shaped, then measured at any size and width, then placed.
class TextLayout {
public:
    // A line's height, and where its letters stand in it: capitals in the middle. Of the size.
    static constexpr float kLineHeight = 1.3f;
    static constexpr float kCapitals = 0.72f;

    // A sprite in a line is as high as this, of the size.
    static constexpr float kSpriteHeight = 1.15f;

    struct Settings {
        Font* font = nullptr;
        const SpriteSet* sprites = nullptr;  // where the text's own are looked for first
        bool hasTags = true;
        bool wraps = true;
        bool tabular = false;
        float lineSpacing = 1.0f;
        float letterSpacing = 0.0f;
        bool breaksWords = false;  // those that are longer than a line
    };

    void Shape(std::string_view argText, const Settings& argSettings);

    // Width and height at a size, wrapped at a width.
    Vec2 Measure(float argSize, float argWidth) const;
    // The largest size within a range at which the text fits a box; the smallest where none does.
    float FittingSize(Vec2 argBox, float argSmallest, float argLargest) const;

    // The narrowest width that takes no more lines than this one: lines are then about equally long. Slightly more
    // where a line then ends with a comma or a full stop.
    float EvenWidth(float argSize, float argWidth) const;

    void Place(const Rect& argBox, float argSize, Pin argAlign);

    struct Letter {
        const Glyph* glyph;
        Vec2 place;  // on the line
        float size;
        int run;  // of Styles()
    };
    struct Underline {
        Vec2 from;  // on the line
        float width;
        float size;
        int run;
    };
    struct PlacedSprite {
        const Sprite* sprite;
        Rect place;
    };
    const std::vector<Letter>& Letters() const { return letters; }
    const std::vector<PlacedSprite>& Sprites() const { return placedSprites; }
    const std::vector<Underline>& Underlines() const { return underlines; }
    const std::vector<RichText::Run>& Styles() const { return text.runs; }
    const Rect& Bounds() const { return bounds; }
    Vec2 End() const { return end; }  // where the next letter would stand, in the middle of its line
    int LineCount() const { return lineCount; }
    std::string_view LinkAt(Vec2 argPlace) const;

private:
    // A pause: allowed, and welcome. Within a word: only where there is no other.
    enum class Break { None, WithinWord, Allowed, Pause, Forced };
    // Letters that stay together, with the blanks that follow them.
    struct Piece {
        std::size_t firstLetter, letterCount;
        float width;  // in ems, as the next
        float blanks;
        int blankCount;
        int run;
        Break after;
    };
    struct Line {
        std::size_t first, end;  // pieces
        float width;             // without the last blanks
        float size;              // of the largest letters
    };
    struct LinkPlace {
        Rect place;
        int link;
    };

    void FindSprites();
    void AddSprite(int argRun, Break argAfter);
    void AddPieces(std::string_view argPart, int argRun, Break argAfter);
    void AddWord(const Word& argWord, int argRun);
    float SizeOf(const Piece& argPiece, float argSize) const;
    float WidthOf(const Piece& argPiece, float argSize) const;
    float BlanksOf(const Piece& argPiece, float argSize) const;
    Line NextLine(std::size_t argFirst, float argSize, float argWidth) const;
    int PausesAt(float argSize, float argWidth) const;  // lines that end with one
    float HeightOf(const Line& argLine) const;          // from the line before
    void PlaceLine(const Line& argLine, float argSize, Vec2 argFrom);

    Settings settings;
    RichText text;
    std::vector<std::shared_ptr<const Sprite>> sprites;  // of the text; null for unknown names
    std::vector<std::size_t> breaks;
    std::vector<Word::Letter> shaped;
    std::vector<Piece> pieces;

    std::vector<Letter> letters;
    std::vector<PlacedSprite> placedSprites;
    std::vector<Underline> underlines;
    std::vector<LinkPlace> links;
    Rect bounds;
    Vec2 end;
    int lineCount = 0;
};

}  // namespace engine
