#include "platform/text/font.h"

#include "platform/base/log_sink.h"
#include "platform/draw/glyph_sheet.h"
#include "platform/files/asset_folder.h"
#include "platform/text/distance_field.h"
#include "platform/text/font_file.h"
#include "platform/text/shaper.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include <hb.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <utility>

namespace engine {

namespace {

// Enough for sharp corners at the sizes at which each is shown.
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

// Collects what FreeType tells of an outline, curves cut into pieces that no eye tells from them.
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
    // A curve bends away from its chord by an eighth of its second difference for one piece, a quarter of that for two.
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

Font::File::~File() {
    hb_font_destroy(shaping);
    if (face) FT_Done_Face(face);
}

bool Font::File::Has(char32_t argLetter) const {
    hb_codepoint_t glyph = 0;
    return hb_font_get_nominal_glyph(shaping, argLetter, &glyph);
}

Font::Font(std::string argPath, int argFace, float argTexelsPerEm)
    : path(std::move(argPath)),
      name(path.substr(path.find_last_of('/') + 1)),
      face(argFace),
      texelsPerEm(argTexelsPerEm) {
    name.resize(std::min(name.size(), name.find_last_of('.')));
}

Font::~Font() = default;

std::shared_ptr<Font> Font::Load(const std::string& argPath, int argFace) {
    // Labels go on pointing at its letters, which never leave the glyph sheet.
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
    // The last one is the program's own, for all that nobody else has.
    fallbacks.insert(fallbacks.end() - 1, std::move(argFont));
    TheShaper().Forget();
}

void Font::RemoveFallback(const std::shared_ptr<Font>& argFont) {
    std::erase(TheShaper().fallbacks, argFont);
    TheShaper().Forget();
}

void Font::SetLanguage(std::string argTag) {
    TheShaper().language = std::move(argTag);
    TheShaper().Forget();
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
    if (FT_Load_Glyph(file->face, argIndex, FT_LOAD_NO_SCALE) != 0 ||
        file->face->glyph->format != FT_GLYPH_FORMAT_OUTLINE)
        return *glyph;

    OutlineReader reader{{}, {}, texelsPerEm / static_cast<float>(file->face->units_per_EM)};
    const FT_Outline_Funcs functions{
        OutlineReader::Move, OutlineReader::Line, OutlineReader::Conic, OutlineReader::Cubic, 0, 0};
    FT_Outline_Decompose(&file->face->glyph->outline, &functions, &reader);
    const DistanceField field = DistanceField::Of(std::move(reader.outline), GlyphSheet::kReach);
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
