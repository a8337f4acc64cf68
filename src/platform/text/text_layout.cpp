#include "platform/text/text_layout.h"

#include "platform/text/line_breaks.h"

#include <algorithm>

namespace engine {

namespace {

bool IsDigit(char argLetter) {
    return argLetter >= '0' && argLetter <= '9';
}

bool EndsWithPause(std::string_view argText) {
    constexpr std::string_view kPauses[] = {",", ";", ":", ".", "!", "?", "，", "、", "。", "；", "：", "！", "？"};
    return std::ranges::any_of(kPauses, [&](std::string_view argPause) { return argText.ends_with(argPause); });
}

}  // namespace

void TextLayout::Shape(std::string_view argText, const Settings& argSettings) {
    settings = argSettings;
    text.Read(argText, settings.hasTags);
    FindSprites();
    pieces.clear();
    shaped.clear();
    breaks.clear();
    TheShaper().Tidy();
    if (settings.wraps) FindLineBreaks(text.plain, breaks);

    const std::string_view plain = text.plain;
    std::size_t at = 0, run = 0;
    auto nextBreak = breaks.begin();
    while (at < plain.size()) {
        while (run + 1 < text.runs.size() && text.runs[run + 1].start <= at) ++run;
        while (nextBreak != breaks.end() && *nextBreak <= at) ++nextBreak;
        std::size_t end = plain.size();
        if (run + 1 < text.runs.size()) end = std::min(end, text.runs[run + 1].start);
        if (nextBreak != breaks.end()) end = std::min(end, *nextBreak);
        const std::size_t newLine = plain.find('\n', at);
        const bool isForced = newLine < end;
        if (isForced) end = newLine + 1;
        const bool isAllowed = nextBreak != breaks.end() && *nextBreak == end;
        AddPieces(plain.substr(at, end - at - (isForced ? 1 : 0)), static_cast<int>(run),
                  isForced    ? Break::Forced
                  : isAllowed ? Break::Allowed
                              : Break::None);
        at = end;
    }
}

void TextLayout::FindSprites() {
    sprites.clear();
    for (const std::string& name : text.sprites) {
        const auto found = settings.sprites ? settings.sprites->find(name) : SpriteSet::const_iterator();
        const bool isOwn = settings.sprites && found != settings.sprites->end();
        sprites.push_back(isOwn ? found->second : pictures::Find(name));
    }
}

void TextLayout::AddSprite(int argRun, Break argAfter) {
    const auto index = static_cast<std::size_t>(text.runs[static_cast<std::size_t>(argRun)].style.sprite);
    const Sprite* sprite = sprites[index].get();
    const float width = sprite && sprite->size.y > 0.0f ? sprite->size.x / sprite->size.y * kSpriteHeight : 0.0f;
    pieces.push_back({shaped.size(), 0, width, 0.0f, 0, argRun, argAfter});
}

void TextLayout::AddPieces(std::string_view argPart, int argRun, Break argAfter) {
    if (text.runs[static_cast<std::size_t>(argRun)].style.sprite >= 0) return AddSprite(argRun, argAfter);
    const bool isBold = text.runs[static_cast<std::size_t>(argRun)].style.bold;
    const Shaper::Style style{isBold ? Font::Title().get() : settings.font, settings.tabular};
    const std::size_t length = argPart.find_last_not_of(" \r") + 1;
    const auto blankCount = static_cast<int>(argPart.size() - length);
    std::string_view rest = argPart.substr(0, length);
    do {
        // Tabular figures have no kerning, so each is shaped as a separate word. The cache then covers every number.
        std::size_t end = rest.size();
        if (settings.tabular && !rest.empty()) {
            end = 1;
            while (!IsDigit(rest[0]) && end < rest.size() && !IsDigit(rest[end])) ++end;
        }
        AddWord(TheShaper().Shape(rest.substr(0, end), style), argRun);
        rest.remove_prefix(end);
    } while (!rest.empty());
    pieces.back().after =
        argAfter == Break::Allowed && EndsWithPause(argPart.substr(0, length)) ? Break::Pause : argAfter;
    if (blankCount > 0) {
        pieces.back().blankCount = blankCount;
        pieces.back().blanks = TheShaper().Shape(" ", style).width * static_cast<float>(blankCount);
    }
}

// Adds a word as one piece, or letter by letter if it may be broken. Combining marks stay with their letters.
void TextLayout::AddWord(const Word& argWord, int argRun) {
    const std::vector<Word::Letter>& all = argWord.letters;
    std::size_t first = 0;
    float from = 0.0f;
    for (std::size_t i = 1; settings.breaksWords && i < all.size(); ++i) {
        const float to = all[i].place.x;
        if (to <= from) continue;
        pieces.push_back({shaped.size(), i - first, to - from, 0.0f, 0, argRun, Break::WithinWord});
        for (; first < i; ++first) shaped.push_back({all[first].glyph, all[first].place - Vec2{from, 0.0f}});
        from = to;
    }
    pieces.push_back({shaped.size(), all.size() - first, argWord.width - from, 0.0f, 0, argRun, Break::None});
    for (; first < all.size(); ++first) shaped.push_back({all[first].glyph, all[first].place - Vec2{from, 0.0f}});
}

float TextLayout::SizeOf(const Piece& argPiece, float argSize) const {
    const TextStyle& style = text.runs[static_cast<std::size_t>(argPiece.run)].style;
    return (style.size > 0.0f ? style.size : argSize) * style.sizeFactor;
}

float TextLayout::WidthOf(const Piece& argPiece, float argSize) const {
    return (argPiece.width + settings.letterSpacing * static_cast<float>(argPiece.letterCount)) *
           SizeOf(argPiece, argSize);
}

float TextLayout::BlanksOf(const Piece& argPiece, float argSize) const {
    return (argPiece.blanks + settings.letterSpacing * static_cast<float>(argPiece.blankCount)) *
           SizeOf(argPiece, argSize);
}

TextLayout::Line TextLayout::NextLine(std::size_t argFirst, float argSize, float argWidth) const {
    // Slightly more, so that the text fits into a box that was measured from it.
    const float limit = argWidth * 1.0001f + 0.01f;
    Line line{argFirst, argFirst, 0.0f, 0.0f};
    Line atBreak = line, withinWord = line;
    float x = 0.0f;
    while (line.end < pieces.size()) {
        const Piece& piece = pieces[line.end];
        const float end = x + WidthOf(piece, argSize);
        if (settings.wraps && end > limit && atBreak.end > argFirst) return atBreak;
        if (settings.wraps && end > limit && withinWord.end > argFirst) return withinWord;
        line.width = end;
        line.size = std::max(line.size, SizeOf(piece, argSize));
        ++line.end;
        if (piece.after == Break::Forced) break;
        if (piece.after == Break::WithinWord) {
            withinWord = line;
        } else if (piece.after != Break::None) {
            atBreak = line;
        }
        x = end + BlanksOf(piece, argSize);
    }
    // The letter spacing after the last letter does not count.
    if (line.width > 0.0f) line.width -= settings.letterSpacing * line.size;
    return line;
}

float TextLayout::HeightOf(const Line& argLine) const {
    return argLine.size * kLineHeight * (argLine.first == 0 ? 1.0f : settings.lineSpacing);
}

Vec2 TextLayout::Measure(float argSize, float argWidth) const {
    Vec2 size;
    for (std::size_t at = 0; at < pieces.size();) {
        const Line line = NextLine(at, argSize, argWidth);
        size = {std::max(size.x, line.width), size.y + HeightOf(line)};
        at = line.end;
    }
    return size;
}

float TextLayout::FittingSize(Vec2 argBox, float argSmallest, float argLargest) const {
    const auto fits = [&](float argSize) {
        const Vec2 size = Measure(argSize, argBox.x);
        return size.x <= argBox.x * 1.0001f + 0.01f && size.y <= argBox.y * 1.0001f + 0.01f;
    };
    if (fits(argLargest)) return argLargest;
    float low = std::min(argSmallest, argLargest), high = argLargest;
    while (high - low > 0.25f) {
        const float middle = (low + high) * 0.5f;
        (fits(middle) ? low : high) = middle;
    }
    return low;
}

float TextLayout::EvenWidth(float argSize, float argWidth) const {
    const Vec2 whole = Measure(argSize, argWidth);
    if (whole.x <= 0.0f || whole.x > argWidth) return argWidth;  // no text, or a word that is longer than a line
    float low = 0.0f, high = whole.x;
    while (high - low > 1.0f) {
        const float middle = (low + high) * 0.5f;
        const Vec2 size = Measure(argSize, middle);
        (size.y <= whole.y && size.x <= middle ? high : low) = middle;
    }
    constexpr float kMaxWidening = 1.25f, kStep = 0.01f;
    float best = high;
    int most = PausesAt(argSize, best);
    for (float width = high; width <= std::min(high * kMaxWidening, argWidth); width += high * kStep) {
        const int pauses = PausesAt(argSize, width);
        if (pauses > most) best = width;
        most = std::max(most, pauses);
    }
    return best;
}

int TextLayout::PausesAt(float argSize, float argWidth) const {
    int pauses = 0;
    for (std::size_t at = 0; at < pieces.size();) {
        at = NextLine(at, argSize, argWidth).end;
        pauses += pieces[at - 1].after == Break::Pause;
    }
    return pauses;
}

void TextLayout::Place(const Rect& argBox, float argSize, Pin argAlign) {
    letters.clear();
    placedSprites.clear();
    underlines.clear();
    links.clear();
    lineCount = 0;
    const Vec2 align = FractionOf(argAlign);
    const float height = Measure(argSize, argBox.width).y;
    float top = argBox.y + height + (argBox.height - height) * align.y;
    const float oneLine = argSize * kLineHeight;
    end = {argBox.x + argBox.width * align.x, argBox.y + (argBox.height - oneLine) * align.y + oneLine * 0.5f};
    Vec2 low{argBox.XMax(), argBox.YMax()}, high = argBox.Min();
    for (std::size_t at = 0; at < pieces.size(); ++lineCount) {
        const Line line = NextLine(at, argSize, argBox.width);
        top -= HeightOf(line);
        const float left = argBox.x + (argBox.width - line.width) * align.x;
        const float middle = top + line.size * kLineHeight * 0.5f;
        PlaceLine(line, argSize, {left, middle - line.size * kCapitals * 0.5f});
        low = {std::min(low.x, left), std::min(low.y, middle - line.size * 0.5f)};
        high = {std::max(high.x, left + line.width), std::max(high.y, middle + line.size * 0.5f)};
        end = {left + line.width + BlanksOf(pieces[line.end - 1], argSize), middle};
        at = line.end;
    }
    bounds = lineCount > 0 ? Rect::Between(low, high) : Rect();
}

void TextLayout::PlaceLine(const Line& argLine, float argSize, Vec2 argFrom) {
    Vec2 pen = argFrom;
    for (std::size_t i = argLine.first; i < argLine.end; ++i) {
        const Piece& piece = pieces[i];
        const TextStyle& style = text.runs[static_cast<std::size_t>(piece.run)].style;
        const float size = SizeOf(piece, argSize);
        for (std::size_t letter = 0; letter < piece.letterCount; ++letter) {
            const Word::Letter& source = shaped[piece.firstLetter + letter];
            const float spacing = settings.letterSpacing * static_cast<float>(letter);
            if (source.glyph->box.width > 0.0f)
                letters.push_back({source.glyph, pen + (source.place + Vec2{spacing, 0.0f}) * size, size, piece.run});
        }
        if (const Sprite* sprite =
                style.sprite >= 0 ? sprites[static_cast<std::size_t>(style.sprite)].get() : nullptr) {
            const float height = size * kSpriteHeight;
            placedSprites.push_back(
                {sprite, {pen.x, argFrom.y + (size * kCapitals - height) * 0.5f, piece.width * size, height}});
        }
        const bool isLast = i + 1 == argLine.end;
        const float width = WidthOf(piece, argSize) + (isLast ? 0.0f : BlanksOf(piece, argSize));
        if (style.underlined) {
            // Blanks are only underlined between underlined words.
            const bool goesOn = !isLast && text.runs[static_cast<std::size_t>(pieces[i + 1].run)].style.underlined;
            underlines.push_back({pen, goesOn ? width : WidthOf(piece, argSize), size, piece.run});
        }
        if (style.link >= 0) {
            const float height = argLine.size * kLineHeight;
            links.push_back(
                {{pen.x, argFrom.y + argLine.size * kCapitals * 0.5f - height * 0.5f, width, height}, style.link});
        }
        pen.x += width;
    }
}

std::string_view TextLayout::LinkAt(Vec2 argPlace) const {
    for (const LinkPlace& link : links) {
        if (link.place.Contains(argPlace)) return text.links[static_cast<std::size_t>(link.link)];
    }
    return {};
}

}  // namespace engine
