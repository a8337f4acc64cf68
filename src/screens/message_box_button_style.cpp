#include "screens/message_box_button_style.h"

#include <cstddef>

namespace QDZ {

const QDZMessageBoxButtonStyle& QDZMessageBoxButtonStyleData::StyleForColor(int argColor, bool argTablet) const {
    const std::vector<QDZMessageBoxButtonStyle>& styles = argTablet ? tabletStyles : phoneStyles;
    const auto index = static_cast<std::size_t>(argColor);  // what is below zero lies beyond the end, too
    return index < styles.size() ? styles[index] : fallbackStyle;
}

}  // namespace QDZ
