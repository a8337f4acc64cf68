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
    // Null, and logged, when the file cannot be read. Of a collection the face of this number. Opened once, it stays.
    static std::shared_ptr<Font> Load(const std::string& argPath, int argFace = 0);
    ~Font() override;

    // The two faces of the program; they open when first used.
    static const std::shared_ptr<Font>& Text();   // running text
    static const std::shared_ptr<Font>& Title();  // numbers, titles and buttons; also what <b> shows

    // For all text that is set from now on. Fonts for Chinese, Japanese and Korean come after those added here and open
    // when a glyph of theirs is needed.
    static void AddFallback(std::shared_ptr<Font> argFont);
    static void RemoveFallback(const std::shared_ptr<Font>& argFont);

    // The language that is shown, "ja" or "zh-HK": it decides on the shapes of characters that several share, and where
    // lines may break.
    static void SetLanguage(std::string argTag);
    static const std::string& Language();

private:
    friend class Shaper;
    friend Shaper& TheShaper();
    struct File;

    static std::shared_ptr<Font> LastResort();
    Font(std::string argPath, int argFace, float argTexelsPerEm);
    File* Opened();  // null when it cannot be read
    const Glyph& GlyphOf(unsigned argIndex);

    std::string path;
    int face;
    float texelsPerEm;
    bool hasFailed = false;
    std::unique_ptr<File> file;
};

}  // namespace engine
