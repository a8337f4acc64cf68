#pragma once

#include "platform/text/font.h"
#include "platform/text/shaper.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb.h>

#include <memory>
#include <unordered_map>

namespace engine {

// An open font as the libraries see it. Only the sources of this folder include this.
struct Font::File {
    FT_Face face = nullptr;
    hb_font_t* shaping = nullptr;  // measures in units of the font
    std::unordered_map<unsigned, std::unique_ptr<Glyph>> glyphs;

    File() = default;
    File(const File&) = delete;
    ~File();

    bool Has(char32_t argLetter) const {
        hb_codepoint_t glyph = 0;
        return hb_font_get_nominal_glyph(shaping, argLetter, &glyph);
    }
};

}  // namespace engine
