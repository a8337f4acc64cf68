#pragma once

#include "platform/base/tracked.h"

#include <memory>
#include <string>
#include <string_view>

namespace engine {

// A typeface. Glyphs that it lacks come from the fallback fonts, in their order.
class Font : public Tracked {
public:
    // Null, and logged, when the file cannot be read. Of a collection the face of this number.
    static std::shared_ptr<Font> Load(const std::string& argPath, int argFace = 0);
    ~Font() override;

    // The two faces of the program; they open when first used.
    static const std::shared_ptr<Font>& Text();   // running text
    static const std::shared_ptr<Font>& Title();  // numbers, titles and buttons; also what <b> shows

    // For every label from now on, after those that are there already. Fonts for Chinese, Japanese and Korean are there
    // from the beginning and open when a glyph of theirs is needed.
    static void AddFallback(std::shared_ptr<Font> argFont);

    const std::string& Name() const;

private:
    friend class Shaper;
    friend class GlyphAtlas;
    struct Parts;
    explicit Font(std::unique_ptr<Parts> argParts);
    std::unique_ptr<Parts> parts;
};

}  // namespace engine
