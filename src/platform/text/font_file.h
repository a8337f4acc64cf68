#pragma once

#include "platform/text/early_glyphs.h"
#include "platform/text/font.h"
#include "platform/text/shaper.h"

#include <memory>
#include <unordered_map>

struct FT_FaceRec_;
struct hb_font_t;

namespace engine {

// An open font as the libraries see it. Only the sources of this folder include this.
struct Font::File {
    FT_FaceRec_* face = nullptr;
    hb_font_t* shaping = nullptr;  // measures in units of the font
    std::unordered_map<unsigned, std::unique_ptr<Glyph>> glyphs;
    std::unique_ptr<EarlyGlyphs> early;  // where letters were prepared

    File() = default;
    File(const File&) = delete;
    ~File();

    bool Has(char32_t argLetter) const;
};

}  // namespace engine
