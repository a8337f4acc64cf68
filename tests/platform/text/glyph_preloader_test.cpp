#include "platform/text/glyph_preloader.h"

#include "platform/files/asset_folder.h"
#include "platform/program/headless_run.h"
#include "platform/text/shaper.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include <gtest/gtest.h>
#include <hb.h>

#include <chrono>
#include <set>

namespace {

using namespace engine;

const Glyph* GlyphIn(const char* argLanguage, const char* argLetter) {
    Font::SetLanguage(argLanguage);
    return TheShaper().Shape(argLetter, {Font::Text().get()}).letters.at(0).glyph;
}

TEST(Glyphs, HaveTheFormsOfTheLanguage) {
    const HeadlessRun run;
    std::set<const Glyph*> forms;
    for (const char* language : {"ja-JP", "ko-KR", "zh-CN", "zh-HK"}) forms.insert(GlyphIn(language, "述"));
    EXPECT_EQ(forms.size(), 4u);
    EXPECT_EQ(GlyphIn("ja-JP", "一"), GlyphIn("zh-CN", "一"));
    EXPECT_NE(GlyphIn("ja-JP", "。"), GlyphIn("zh-TW", "。"));
    Font::SetLanguage("en");
}

TEST(GlyphPreloader, ProducesTheSameGlyphsAsDrawGlyph) {
    const std::string path = Resources().Path() + "/fonts/NotoSansCJK-Bold.ttc";
    FT_Library library = nullptr;
    FT_Face face = nullptr;
    ASSERT_EQ(FT_Init_FreeType(&library), 0);
    ASSERT_EQ(FT_New_Face(library, path.c_str(), 0, &face), 0);
    hb_blob_t* blob = hb_blob_create_from_file(path.c_str());
    hb_face_t* shapingFace = hb_face_create(blob, 0);
    hb_font_t* shaping = hb_font_create(shapingFace);
    {
        GlyphPreloader preloader(path, 0, 64.0f, shaping, "ja", U"多米");
        const unsigned glyph = FT_Get_Char_Index(face, U'米');
        std::optional<DistanceField> field;
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(30);
        while (!(field = preloader.Take(glyph)) && std::chrono::steady_clock::now() < end) std::this_thread::yield();
        ASSERT_TRUE(field);
        EXPECT_EQ(field->texels, DrawGlyph(face, glyph, 64.0f).texels);
        EXPECT_FALSE(field->texels.empty());
        EXPECT_FALSE(preloader.Take(glyph));
    }
    hb_font_destroy(shaping);
    hb_face_destroy(shapingFace);
    hb_blob_destroy(blob);
    FT_Done_FreeType(library);
}

}  // namespace
