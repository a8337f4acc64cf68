#pragma once

#include "platform/text/distance_field.h"

#include <mutex>
#include <optional>
#include <string>
#include <thread>
#include <unordered_map>

struct FT_FaceRec_;
struct hb_buffer_t;
struct hb_font_t;

namespace engine {

// Returns an empty field for blanks and for glyphs that the face cannot draw.
DistanceField DrawGlyph(FT_FaceRec_* argFace, unsigned argIndex, float argTexelsPerEm);

// Must be called before the buffer is shaped, because some characters have different forms in different languages.
void SetLanguage(hb_buffer_t* argBuffer, const std::string& argLanguage);

// Draws letters of a font on a separate thread before they are first shown. Otherwise the game would freeze at its
// first screen in Chinese, while hundreds of letters are drawn.
class GlyphPreloader {
public:
    GlyphPreloader(std::string argPath, int argFace, float argTexelsPerEm, hb_font_t* argShaping,
                   std::string argLanguage, std::u32string argLetters);

    // Returns each glyph only once. Returns std::nullopt if it is not drawn yet or was not requested.
    std::optional<DistanceField> Take(unsigned argIndex);

private:
    static unsigned GlyphOf(char32_t argLetter, hb_font_t* argShaping, const std::string& argLanguage);

    std::mutex mutex;
    std::unordered_map<unsigned, DistanceField> fields;  // by the glyph's index in the font
    std::jthread thread;                                 // the last member, because it uses the others
};

}  // namespace engine
