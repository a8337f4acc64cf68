#pragma once

#include "platform/base/tracked.h"

#include <memory>
#include <string>

namespace engine {

class Shaper;
struct Glyph;

// A typeface. Glyphs that it lacks come from the fallback fonts, in their order.
class Font : public Tracked {
public:
    // Logs an error and returns null if the file cannot be read. argFace selects one face of a font collection. Loaded
    // fonts are never released.
    static std::shared_ptr<Font> Load(const std::string& argPath, int argFace = 0);
    ~Font() override;

    // The two fonts of the program, which are loaded when first used.
    static const std::shared_ptr<Font>& Text();   // running text
    static const std::shared_ptr<Font>& Title();  // numbers, titles and buttons; also used for <b>

    // Both apply to all text that is set afterwards. The font for Chinese, Japanese and Korean always comes last, and
    // is loaded when one of its glyphs is needed.
    static void AddFallback(std::shared_ptr<Font> argFont);
    static void RemoveFallback(const std::shared_ptr<Font>& argFont);

    // The current language, such as "ja" or "zh-HK". It determines the forms of characters that several languages
    // share, and where lines may break.
    static void SetLanguage(std::string argTag);
    static const std::string& Language();

private:
    friend class Shaper;
    friend Shaper& TheShaper();
    struct File;

    static std::shared_ptr<Font> LastResort();
    Font(std::string argPath, int argFace, float argTexelsPerEm);
    File* Opened();  // null if it cannot be read
    const Glyph& GlyphOf(unsigned argIndex);

    std::string path;
    int face;
    float texelsPerEm;
    bool hasFailed = false;
    std::unique_ptr<File> file;
};

}  // namespace engine
