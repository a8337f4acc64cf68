#include "platform/text/shaper.h"

#include "platform/draw/glyph_sheet.h"
#include "platform/text/font_file.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb.h>
#include <unicode/uchar.h>
#include <unicode/utf8.h>

#include <cmath>
#include <map>
#include <set>

namespace engine {

namespace {

constexpr std::size_t kMaxWords = 8192;
constexpr std::string_view kUnknown = "•";  // shown for letters that no font has, most of which are emoji

// True if argLetter continues an emoji: one emoji may consist of several characters.
bool ContinuesEmoji(UChar32 argLast, UChar32 argLetter) {
    constexpr UChar32 kJoiner = 0x200D;
    return (argLast == kJoiner && u_hasBinaryProperty(argLetter, UCHAR_EXTENDED_PICTOGRAPHIC)) ||
           u_hasBinaryProperty(argLetter, UCHAR_DEFAULT_IGNORABLE_CODE_POINT) ||
           u_hasBinaryProperty(argLetter, UCHAR_EMOJI_MODIFIER);
}

}  // namespace

const Word& Shaper::Shape(std::string_view argWord, Style argStyle) {
    const auto found = words.find({argStyle.font, argStyle.tabular, argWord});
    if (found != words.end()) return found->second->word;

    auto entry = std::make_unique<Entry>();
    entry->text = argWord;
    Word& word = entry->word;
    // The word is divided into runs of letters from the same font. A combining mark stays with its letter, because the
    // font places it.
    std::size_t runStart = 0;
    Font* runFont = nullptr;  // null if no font has the letters
    const auto endRun = [&](std::size_t argEnd) {
        const std::string_view run = argWord.substr(runStart, argEnd - runStart);
        if (!run.empty()) AddRun(runFont ? run : kUnknown, runFont ? *runFont : *argStyle.font, argStyle.tabular, word);
        runStart = argEnd;
    };
    const auto size = static_cast<int>(argWord.size());
    UChar32 letter = 0;
    for (int at = 0; at < size;) {
        const auto start = static_cast<std::size_t>(at);
        const UChar32 last = letter;
        U8_NEXT(argWord.data(), at, size, letter);
        const bool staysWithLast = start > 0 && (u_hasBinaryProperty(letter, UCHAR_GRAPHEME_EXTEND) ||
                                                 (!runFont && ContinuesEmoji(last, letter)));
        Font* font = staysWithLast ? runFont : FontFor(static_cast<char32_t>(letter), *argStyle.font);
        if (font != runFont || (!font && !staysWithLast)) endRun(start);
        runFont = font;
    }
    endRun(argWord.size());

    const Key key{argStyle.font, argStyle.tabular, entry->text};
    return words.emplace(key, std::move(entry)).first->second->word;
}

Font* Shaper::FontFor(char32_t argLetter, Font& argFirst) {
    const auto has = [&](Font& argFont) {
        const Font::File* file = argFont.Opened();
        return file && file->Has(argLetter);
    };
    // Spaces of other widths are derived from the normal space.
    if (has(argFirst) || u_isUWhiteSpace(static_cast<UChar32>(argLetter))) return &argFirst;
    for (const auto& font : fallbacks) {
        if (has(*font)) return font.get();
    }
    const bool isInvisible = u_hasBinaryProperty(static_cast<UChar32>(argLetter), UCHAR_DEFAULT_IGNORABLE_CODE_POINT);
    return isInvisible ? &argFirst : nullptr;
}

void Shaper::AddRun(std::string_view argRun, Font& argFont, bool argTabular, Word& argWord) {
    const Font::File* file = argFont.Opened();
    if (!file) return;
    hb_buffer_t* buffer = hb_buffer_create();
    hb_buffer_add_utf8(buffer, argRun.data(), static_cast<int>(argRun.size()), 0, -1);
    SetLanguage(buffer, language);
    const hb_feature_t tabular{HB_TAG('t', 'n', 'u', 'm'), 1, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END};
    hb_shape(file->shaping, buffer, &tabular, argTabular ? 1 : 0);

    unsigned count = 0;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* positions = hb_buffer_get_glyph_positions(buffer, &count);
    const float em = 1.0f / static_cast<float>(file->face->units_per_EM);
    for (unsigned i = 0; i < count; ++i) {
        if (infos[i].codepoint == 0) continue;  // a mark that this font lacks
        const Vec2 offset{static_cast<float>(positions[i].x_offset) * em,
                          static_cast<float>(positions[i].y_offset) * em};
        argWord.letters.push_back({&argFont.GlyphOf(infos[i].codepoint), Vec2{argWord.width, 0.0f} + offset});
        argWord.width += static_cast<float>(positions[i].x_advance) * em;
    }
    hb_buffer_destroy(buffer);
}

void Shaper::Prepare(std::string_view argText) {
    std::set<char32_t> letters;
    const auto size = static_cast<int>(argText.size());
    for (int at = 0; at < size;) {
        UChar32 letter = 0;
        U8_NEXT(argText.data(), at, size, letter);
        if (letter >= 0x80) letters.insert(static_cast<char32_t>(letter));
    }
    std::map<Font*, std::u32string> lacking;
    for (const char32_t letter : letters) {
        Font* font = FontFor(letter, *Font::Text());
        if (font && font != Font::Text().get()) lacking[font] += letter;
    }
    for (const auto& [font, all] : lacking) {
        Font::File& file = *font->Opened();
        file.preloader =
            std::make_unique<GlyphPreloader>(font->path, font->face, font->texelsPerEm, file.shaping, language, all);
    }
}

void Shaper::EndPreparing() {
    for (const auto& font : fallbacks) {
        if (font->file) font->file->preloader.reset();
    }
}

const Glyph& Shaper::Bar() {
    if (!bar) {
        // The field is the same in every column, so that the bar can be stretched sideways.
        constexpr int kWidth = 4, kThickness = 4, kHeight = kThickness + 2 * GlyphSheet::kReach;
        std::vector<std::uint8_t> texels;
        for (int y = 0; y < kHeight; ++y) {
            const float inside = kThickness * 0.5f - std::abs(static_cast<float>(y) + 0.5f - kHeight * 0.5f);
            texels.insert(texels.end(), kWidth,
                          static_cast<std::uint8_t>(127.5f + inside / GlyphSheet::kReach * 127.5f + 0.5f));
        }
        const auto place = Glyphs().Add(kWidth, kHeight, texels.data()).value_or(GlyphSheet::Place());
        bar = std::make_unique<Glyph>();
        bar->texelsPerEm = 64.0f;
        bar->texels = {static_cast<float>(place.x) + 1.5f, static_cast<float>(place.y), 1.0f, kHeight};
        bar->box = {0.0f, -0.5f * kHeight / bar->texelsPerEm, 1.0f, kHeight / bar->texelsPerEm};
    }
    return *bar;
}

void Shaper::Tidy() {
    if (words.size() > kMaxWords) words.clear();
}

void Shaper::ClearCache() {
    words.clear();
}

Shaper& TheShaper() {
    static Shaper shaper;
    if (shaper.fallbacks.empty()) shaper.fallbacks.push_back(Font::LastResort());
    return shaper;
}

}  // namespace engine
