#include "screens/message_box_button_style.h"

#include <cstddef>

namespace QDZ {

const QDZMessageBoxButtonStyle& QDZMessageBoxButtonStyleData::StyleForColor(int argColor, bool argTablet) const {
    const std::vector<QDZMessageBoxButtonStyle>& styles = argTablet ? tabletStyles : phoneStyles;
    const auto index = static_cast<std::size_t>(argColor);  // negative values become larger than any index
    return index < styles.size() ? styles[index] : fallbackStyle;
}

}  // namespace QDZ
