#pragma once

#include "platform/base/vectors.h"
#include "platform/draw/sprite.h"
#include "platform/text/text_look.h"

#include <memory>
#include <vector>

namespace QDZ {

// How a button of a message box looks. A picture comes with its pressed state, named after it.
struct QDZMessageBoxButtonStyle {
    Picture sprite = {};
    Picture pressedSprite = {};
    Color textColor = {};
    std::shared_ptr<const TextLook> textMaterial = {};  // none: plain letters
};

// The styles of all colours, in the order of QDZMessageBoxController::ButtonColor.
struct QDZMessageBoxButtonStyleData {
    QDZMessageBoxButtonStyle fallbackStyle;
    std::vector<QDZMessageBoxButtonStyle> phoneStyles;
    std::vector<QDZMessageBoxButtonStyle> tabletStyles;

    const QDZMessageBoxButtonStyle& StyleForColor(int argColor, bool argTablet) const;
};

}  // namespace QDZ
