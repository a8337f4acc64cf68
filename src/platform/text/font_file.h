#pragma once

#include "platform/text/font.h"
#include "platform/text/glyph_preloader.h"
#include "platform/text/shaper.h"

#include <memory>
#include <unordered_map>

struct FT_FaceRec_;
struct hb_font_t;

namespace engine {

// An open font, as used by FreeType and HarfBuzz. Included only by the sources of this folder.
struct Font::File {
    FT_FaceRec_* face = nullptr;
    hb_font_t* shaping = nullptr;  // measures in units of the font
    std::unordered_map<unsigned, std::unique_ptr<Glyph>> glyphs;
    std::unique_ptr<GlyphPreloader> preloader;  // null except between Shaper::Prepare and EndPreparing

    File() = default;
    File(const File&) = delete;
    ~File();

    bool Has(char32_t argLetter) const;
};

}  // namespace engine
