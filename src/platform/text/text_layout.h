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

// Arranges the letters of a text in lines. Call Shape first, then Measure for any size and width, then Place.
class TextLayout {
public:
    // Height of a line, and of its capital letters, which are centred in it. Both are fractions of the font size.
    static constexpr float kLineHeight = 1.3f;
    static constexpr float kCapitals = 0.72f;

    // Height of a sprite in a line, as a fraction of the font size.
    static constexpr float kSpriteHeight = 1.15f;

    struct Settings {
        Font* font = nullptr;
        const SpriteSet* sprites = nullptr;  // override the program's pictures
        bool hasTags = true;
        bool wraps = true;
        bool tabular = false;
        float lineSpacing = 1.0f;
        float letterSpacing = 0.0f;
        bool breaksWords = false;  // those that are longer than a line
    };

    void Shape(std::string_view argText, const Settings& argSettings);

    // Returns the width and height of the text at this size, wrapped at argWidth.
    Vec2 Measure(float argSize, float argWidth) const;
    // Returns the largest size in this range at which the text fits argBox, or argSmallest if there is none.
    float FittingSize(Vec2 argBox, float argSmallest, float argLargest) const;

    // Returns the smallest width that needs no more lines than argWidth, so that lines are about equally long. It is
    // slightly larger if more lines then end with a punctuation mark.
    float EvenWidth(float argSize, float argWidth) const;

    void Place(const Rect& argBox, float argSize, Pin argAlign);

    struct Letter {
        const Glyph* glyph;
        Vec2 place;  // on the line
        float size;
        int run;  // index in Styles()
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
    Vec2 End() const { return end; }  // position of the next letter, at half the height of its line
    int LineCount() const { return lineCount; }
    std::string_view LinkAt(Vec2 argPlace) const;

private:
    // Pause: after punctuation, which is preferred. WithinWord: only used if the line has no other break.
    enum class Break { None, WithinWord, Allowed, Pause, Forced };
    // Letters that stay together, and the blanks after them.
    struct Piece {
        std::size_t firstLetter, letterCount;
        float width;  // in ems, like blanks
        float blanks;
        int blankCount;
        int run;
        Break after;
    };
    struct Line {
        std::size_t first, end;  // indices of pieces
        float width;             // without trailing blanks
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
    int PausesAt(float argSize, float argWidth) const;  // number of lines that end with a pause
    float HeightOf(const Line& argLine) const;          // distance from the previous line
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
