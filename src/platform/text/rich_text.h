#pragma once

#include "platform/base/vectors.h"

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// The style of some letters, as set by the tags around them.
struct TextStyle {
    float sizeFactor = 1.0f;  // of the label's size
    float size = 0.0f;        // replaces the label's size if not 0
    std::optional<Color> color;
    bool bold = false;
    bool underlined = false;
    int link = -1;    // index in RichText::links; -1 for none
    int sprite = -1;  // index in RichText::sprites, for a picture instead of letters; -1 for none

    bool operator==(const TextStyle&) const = default;
};

// A text without its tags, and the indices at which styles begin. Tags are case-insensitive and may be nested. Unknown
// or invalid tags remain in the text.
class RichText {
public:
    struct Run {
        std::size_t start;  // index in `plain`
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
        TextStyle value;  // only the tag's own field is set
    };

    // Reads the tag at the beginning of argText. Returns its length, or 0 if there is none.
    std::size_t ReadTag(std::string_view argText);
    bool Begin(std::string_view argName, std::string_view argValue);
    bool End(std::string_view argName);
    void AddSprite(std::string_view argName);
    TextStyle Style() const;  // of the text that follows
    void BeginRun(const TextStyle& argStyle);

    std::vector<Open> open;
};

}  // namespace engine
