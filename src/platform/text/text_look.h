#pragma once

#include "platform/base/vectors.h"

#include <memory>

namespace engine {

// Colours and effects of letters. Widths are fractions of the font size, so that a look fits every size. Effects can
// extend 0.11 beyond the edge of a letter, as far as the distance fields of glyphs.
struct TextLook {
    // A gradient from the top of capital letters to the baseline, multiplied by the label's colour.
    Color top = {}, bottom = {};

    Color outline{0.0f, 0.0f, 0.0f, 0.0f};
    float outlineWidth = 0.0f;

    // A copy of the letters and their outline, behind them.
    Color shadow{0.0f, 0.0f, 0.0f, 0.0f};
    Vec2 shadowOffset = {};
    float shadowSoftness = 0.0f;  // without an offset, the shadow is a glow

    bool operator==(const TextLook&) const = default;
};

// The looks of the house, for white labels. Each function always returns the same object, so looks can be compared.
namespace looks {

const std::shared_ptr<const TextLook>& Outlined();   // texts without a panel behind them, such as points
const std::shared_ptr<const TextLook>& Gold();       // the winner's numbers
const std::shared_ptr<const TextLook>& GoldTitle();  // large titles of a victory
const std::shared_ptr<const TextLook>& BlueTitle();  // large titles of a record

}  // namespace looks

}  // namespace engine
