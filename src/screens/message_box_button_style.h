#pragma once

#include "platform/base/vectors.h"
#include "platform/draw/sprite.h"
#include "platform/text/text_look.h"

#include <memory>
#include <vector>

namespace QDZ {

struct QDZMessageBoxButtonStyle {
    Picture sprite = {};
    Picture pressedSprite = {};
    Color textColor = {};
    std::shared_ptr<const TextLook> textMaterial = {};  // null for plain text
};

// The styles of all colours, in the order of QDZMessageBoxController::ButtonColor.
struct QDZMessageBoxButtonStyleData {
    QDZMessageBoxButtonStyle fallbackStyle;
    std::vector<QDZMessageBoxButtonStyle> phoneStyles;
    std::vector<QDZMessageBoxButtonStyle> tabletStyles;

    const QDZMessageBoxButtonStyle& StyleForColor(int argColor, bool argTablet) const;
};

}  // namespace QDZ
