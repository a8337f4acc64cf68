#pragma once

#include "platform/base/vectors.h"

#include <memory>

namespace engine {

// How letters are painted. Widths are shares of the font size, so that a look fits every size; the field that glyphs
// are drawn from reaches 0.11 to either side of their edge.
struct TextLook {
    // From the top of a capital letter to its foot, times the label's colour.
    Color top = {}, bottom = {};

    Color outline{0.0f, 0.0f, 0.0f, 0.0f};
    float outlineWidth = 0.0f;

    // A copy of the outlined letters beneath.
    Color shadow{0.0f, 0.0f, 0.0f, 0.0f};
    Vec2 shadowOffset = {};
    float shadowSoftness = 0.0f;  // also a glow, without offset

    bool operator==(const TextLook&) const = default;
};

// The looks of the house, for labels in white. One object each, so they can be compared.
namespace looks {

const std::shared_ptr<const TextLook>& Outlined();   // over the felt: what a move would count
const std::shared_ptr<const TextLook>& Gold();       // the winner's numbers
const std::shared_ptr<const TextLook>& GoldTitle();  // large words of a victory
const std::shared_ptr<const TextLook>& BlueTitle();  // and of a record

}  // namespace looks

}  // namespace engine
