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

// Empty for a blank, and for what the face cannot draw.
DistanceField DrawGlyph(FT_FaceRec_* argFace, unsigned argIndex, float argTexelsPerEm);

// Before the buffer is shaped: one character has other forms in other languages.
void SetLanguage(hb_buffer_t* argBuffer, const std::string& argLanguage);

// Letters of a font drawn on a thread of their own before anybody sees them: a first screen of Chinese would stand
// still while its hundreds are drawn.
class EarlyGlyphs {
public:
    EarlyGlyphs(std::string argPath, int argFace, float argTexelsPerEm, hb_font_t* argShaping, std::string argLanguage,
                std::u32string argLetters);

    // Once for each; none where it is not done yet or was not asked for.
    std::optional<DistanceField> Take(unsigned argIndex);

private:
    static unsigned GlyphOf(char32_t argLetter, hb_font_t* argShaping, const std::string& argLanguage);

    std::mutex mutex;
    std::unordered_map<unsigned, DistanceField> fields;  // by the glyph's number in the font
    std::jthread thread;                                 // last, as it uses the others
};

}  // namespace engine
