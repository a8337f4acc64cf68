#pragma once

#include "platform/base/vectors.h"

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// What the tags in a text say about its letters.
struct TextStyle {
    float sizeFactor = 1.0f;  // of the label's size
    float size = 0.0f;        // instead of that, where given
    std::optional<Color> color;
    bool bold = false;
    bool underlined = false;
    int link = -1;    // of the text's links
    int sprite = -1;  // of the text's sprites, which stands here in place of letters

    bool operator==(const TextStyle&) const = default;
};

// A text without its tags, and where each style begins. Tags may come in any letter case and be nested; what is no tag,
// or one that is broken, stays in the text.
class RichText {
public:
    struct Run {
        std::size_t start;  // in `plain`
        TextStyle style;
    };

    void Read(std::string_view argText, bool argHasTags);

    std::string plain;
    std::vector<Run> runs;             // the first begins at 0
    std::vector<std::string> links;    // ids
    std::vector<std::string> sprites;  // names

private:
    enum class Tag { Size, Color, Bold, Underline, Link };
    struct Open {
        Tag tag;
        TextStyle value;  // the one field that the tag is about
    };

    // The length of the tag at the beginning of a text; 0 where there is none.
    std::size_t ReadTag(std::string_view argText);
    bool Begin(std::string_view argName, std::string_view argValue);
    bool End(std::string_view argName);
    void AddSprite(std::string_view argName);
    TextStyle Style() const;  // of what follows
    void BeginRun(const TextStyle& argStyle);

    std::vector<Open> open;
};

}  // namespace engine
