#include "platform/text/glyph_preloader.h"

#include "platform/draw/glyph_sheet.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include <hb.h>

#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {

namespace {

// Receives an outline from FreeType. Curves are divided into straight pieces that look the same.
struct OutlineReader {
    Outline outline;
    Vec2 at;
    float scale;

    Vec2 Scaled(const FT_Vector* argPoint) const {
        return Vec2{static_cast<float>(argPoint->x), static_cast<float>(argPoint->y)} * scale;
    }
    void LineTo(Vec2 argTo) {
        if (argTo != at) outline.pieces.push_back({at, argTo});
        at = argTo;
    }
    // Returns the number of pieces for a curve with this second derivative. n pieces deviate from the curve by up to
    // argBend / (8 * n * n) texels.
    static int PiecesFor(float argBend) {
        return std::clamp(static_cast<int>(std::ceil(std::sqrt(argBend / (8.0f * 0.06f)))), 1, 24);
    }

    static int Move(const FT_Vector* argTo, void* argSelf) {
        auto& self = *static_cast<OutlineReader*>(argSelf);
        self.at = self.Scaled(argTo);
        self.outline.contours.push_back(self.outline.pieces.size());
        return 0;
    }
    static int Line(const FT_Vector* argTo, void* argSelf) {
        auto& self = *static_cast<OutlineReader*>(argSelf);
        self.LineTo(self.Scaled(argTo));
        return 0;
    }
    static int Conic(const FT_Vector* argControl, const FT_Vector* argTo, void* argSelf) {
        auto& self = *static_cast<OutlineReader*>(argSelf);
        const Vec2 a = self.at, b = self.Scaled(argControl), c = self.Scaled(argTo);
        const int count = PiecesFor(2.0f * (a - b * 2.0f + c).Length());
        for (int i = 1; i <= count; ++i) {
            const float t = static_cast<float>(i) / static_cast<float>(count), u = 1.0f - t;
            self.LineTo(a * (u * u) + b * (2.0f * u * t) + c * (t * t));
        }
        return 0;
    }
    static int Cubic(const FT_Vector* argFirst, const FT_Vector* argSecond, const FT_Vector* argTo, void* argSelf) {
        auto& self = *static_cast<OutlineReader*>(argSelf);
        const Vec2 a = self.at, b = self.Scaled(argFirst), c = self.Scaled(argSecond), d = self.Scaled(argTo);
        const int count = PiecesFor(6.0f * std::max((a - b * 2.0f + c).Length(), (b - c * 2.0f + d).Length()));
        for (int i = 1; i <= count; ++i) {
            const float t = static_cast<float>(i) / static_cast<float>(count), u = 1.0f - t;
            self.LineTo(a * (u * u * u) + b * (3.0f * u * u * t) + c * (3.0f * u * t * t) + d * (t * t * t));
        }
        return 0;
    }
};

}  // namespace

DistanceField DrawGlyph(FT_FaceRec_* argFace, unsigned argIndex, float argTexelsPerEm) {
    if (FT_Load_Glyph(argFace, argIndex, FT_LOAD_NO_SCALE) != 0 || argFace->glyph->format != FT_GLYPH_FORMAT_OUTLINE)
        return {};
    OutlineReader reader{{}, {}, argTexelsPerEm / static_cast<float>(argFace->units_per_EM)};
    const FT_Outline_Funcs functions{
        OutlineReader::Move, OutlineReader::Line, OutlineReader::Conic, OutlineReader::Cubic, 0, 0};
    FT_Outline_Decompose(&argFace->glyph->outline, &functions, &reader);
    return DistanceField::Of(std::move(reader.outline), GlyphSheet::kReach);
}

void SetLanguage(hb_buffer_t* argBuffer, const std::string& argLanguage) {
    hb_buffer_set_language(argBuffer, hb_language_from_string(argLanguage.c_str(), -1));
    hb_buffer_guess_segment_properties(argBuffer);
    // A full stop after a Latin name belongs to no script, but its position differs between Taiwan and Japan.
    if (hb_buffer_get_script(argBuffer) == HB_SCRIPT_INVALID) hb_buffer_set_script(argBuffer, HB_SCRIPT_HAN);
}

GlyphPreloader::GlyphPreloader(std::string argPath, int argFace, float argTexelsPerEm, hb_font_t* argShaping,
                               std::string argLanguage, std::u32string argLetters)
    : thread([=, this](const std::stop_token& argStop) {
          // Faces of the same library must not be used by several threads at the same time.
          FT_Library library = nullptr;
          FT_Face face = nullptr;
          if (FT_Init_FreeType(&library) == 0 && FT_New_Face(library, argPath.c_str(), argFace, &face) == 0) {
              for (const char32_t letter : argLetters) {
                  if (argStop.stop_requested()) break;
                  const unsigned glyph = GlyphOf(letter, argShaping, argLanguage);
                  DistanceField field = DrawGlyph(face, glyph, argTexelsPerEm);
                  const std::lock_guard lock(mutex);
                  fields.emplace(glyph, std::move(field));
              }
          }
          FT_Done_FreeType(library);
      }) {}

unsigned GlyphPreloader::GlyphOf(char32_t argLetter, hb_font_t* argShaping, const std::string& argLanguage) {
    const auto letter = static_cast<std::uint32_t>(argLetter);
    hb_buffer_t* buffer = hb_buffer_create();
    hb_buffer_add_utf32(buffer, &letter, 1, 0, 1);
    SetLanguage(buffer, argLanguage);
    hb_shape(argShaping, buffer, nullptr, 0);
    unsigned count = 0;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
    const unsigned glyph = count > 0 ? infos[0].codepoint : 0;
    hb_buffer_destroy(buffer);
    return glyph;
}

std::optional<DistanceField> GlyphPreloader::Take(unsigned argIndex) {
    const std::lock_guard lock(mutex);
    auto found = fields.extract(argIndex);
    if (found.empty()) return {};
    return std::move(found.mapped());
}

}  // namespace engine
