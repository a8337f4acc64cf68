#include "platform/device/screen.h"

#include <algorithm>
#include <cstddef>

namespace engine {

void Screen::AllowSide(ScreenOrientation argSide, bool argAllowed) {
    const auto side = static_cast<std::size_t>(argSide);
    if (side < allowed.size()) allowed[side] = argAllowed;
}

bool Screen::IsSideAllowed(ScreenOrientation argSide) const {
    const auto side = static_cast<std::size_t>(argSide);
    return side < allowed.size() && allowed[side];
}

ScreenOrientation Screen::NextOrientation() const {
    if (wanted != ScreenOrientation::AutoRotation) return wanted;
    if (IsSideAllowed(orientation)) return orientation;
    const auto first = std::find(allowed.begin(), allowed.end(), true);
    return first == allowed.end() ? orientation : static_cast<ScreenOrientation>(first - allowed.begin());
}

void Screen::Show(const Shape& argShape, ScreenOrientation argOrientation) {
    width = argShape.width;
    height = argShape.height;
    density = argShape.density;
    safeArea = argShape.safeArea;
    orientation = argOrientation;
    onShown();
}

Screen& TheScreen() {
    static Screen screen;
    return screen;
}

}  // namespace engine
