#include "platform/text/font.h"

#include "platform/base/log_sink.h"
#include "platform/draw/glyph_sheet.h"
#include "platform/files/asset_folder.h"
#include "platform/text/font_file.h"
#include "platform/text/glyph_preloader.h"
#include "platform/text/shaper.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb.h>

#include <map>
#include <utility>

namespace engine {

namespace {

// Texels per em, enough for sharp corners at the sizes at which each font is shown.
constexpr float kTextTexels = 64.0f;
constexpr float kTitleTexels = 96.0f;

FT_Library Library() {
    static const FT_Library library = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    return library;
}

}  // namespace

Font::File::~File() {
    preloader.reset();
    hb_font_destroy(shaping);
    if (face) FT_Done_Face(face);
}

bool Font::File::Has(char32_t argLetter) const {
    hb_codepoint_t glyph = 0;
    return hb_font_get_nominal_glyph(shaping, argLetter, &glyph);
}

Font::Font(std::string argPath, int argFace, float argTexelsPerEm)
    : path(std::move(argPath)), face(argFace), texelsPerEm(argTexelsPerEm) {}

Font::~Font() = default;

std::shared_ptr<Font> Font::Load(const std::string& argPath, int argFace) {
    // Fonts are never released, because labels keep pointers to their glyphs.
    static std::map<std::pair<std::string, int>, std::shared_ptr<Font>> loaded;
    std::shared_ptr<Font>& font = loaded[{argPath, argFace}];
    if (!font) font.reset(new Font(argPath, argFace, kTextTexels));
    if (!font->Opened()) font = nullptr;
    return font;
}

const std::shared_ptr<Font>& Font::Text() {
    static const std::shared_ptr<Font> font(new Font("Manrope-SemiBold.ttf", 0, kTextTexels));
    return font;
}

const std::shared_ptr<Font>& Font::Title() {
    static const std::shared_ptr<Font> font(new Font("Manrope-ExtraBold.ttf", 0, kTitleTexels));
    return font;
}

void Font::AddFallback(std::shared_ptr<Font> argFont) {
    if (!argFont) return;
    std::vector<std::shared_ptr<Font>>& fallbacks = TheShaper().fallbacks;
    // The last fallback is always the program's own, for letters that all others lack.
    fallbacks.insert(fallbacks.end() - 1, std::move(argFont));
    TheShaper().ClearCache();
}

void Font::RemoveFallback(const std::shared_ptr<Font>& argFont) {
    std::erase(TheShaper().fallbacks, argFont);
    TheShaper().ClearCache();
}

void Font::SetLanguage(std::string argTag) {
    TheShaper().language = std::move(argTag);
    TheShaper().ClearCache();
}

const std::string& Font::Language() {
    return TheShaper().language;
}

std::shared_ptr<Font> Font::LastResort() {
    return std::shared_ptr<Font>(new Font("NotoSansCJK-Bold.ttc", 0, kTextTexels));
}

Font::File* Font::Opened() {
    if (file || hasFailed) return file.get();
    if (path.find('/') == std::string::npos) path = Resources().Path() + "/fonts/" + path;
    auto opened = std::make_unique<File>();
    hasFailed = FT_New_Face(Library(), path.c_str(), face, &opened->face) != 0;
    if (hasFailed) {
        log_sink::Write(LogLevel::Error, "Cannot read the font " + path);
        return nullptr;
    }
    hb_blob_t* blob = hb_blob_create_from_file(path.c_str());
    hb_face_t* shapingFace = hb_face_create(blob, static_cast<unsigned>(face));
    opened->shaping = hb_font_create(shapingFace);
    hb_face_destroy(shapingFace);
    hb_blob_destroy(blob);
    file = std::move(opened);
    return file.get();
}

const Glyph& Font::GlyphOf(unsigned argIndex) {
    std::unique_ptr<Glyph>& glyph = file->glyphs[argIndex];
    if (glyph) return *glyph;
    glyph = std::make_unique<Glyph>();
    glyph->texelsPerEm = texelsPerEm;
    std::optional<DistanceField> preloaded = file->preloader ? file->preloader->Take(argIndex) : std::nullopt;
    const DistanceField field = preloaded ? std::move(*preloaded) : DrawGlyph(file->face, argIndex, texelsPerEm);
    if (field.texels.empty()) return *glyph;
    const auto place = Glyphs().Add(field.width, field.height, field.texels.data());
    if (!place) {
        log_sink::Write(LogLevel::Error, "The glyph sheet is full");
        return *glyph;
    }
    const auto width = static_cast<float>(field.width), height = static_cast<float>(field.height);
    glyph->texels = {static_cast<float>(place->x), static_cast<float>(place->y), width, height};
    glyph->box = {static_cast<float>(field.left) / texelsPerEm, static_cast<float>(field.bottom) / texelsPerEm,
                  width / texelsPerEm, height / texelsPerEm};
    return *glyph;
}

}  // namespace engine
