#include "platform/device/screen.h"

#include "platform/device/profile.h"

#include <algorithm>
#include <cstddef>

namespace engine {

void Screen::AllowOrientation(ScreenOrientation argOrientation, bool argAllowed) {
    const auto side = static_cast<std::size_t>(argOrientation);
    if (side < allowed.size()) allowed[side] = argAllowed;
}

bool Screen::IsOrientationAllowed(ScreenOrientation argOrientation) const {
    const auto side = static_cast<std::size_t>(argOrientation);
    return side < allowed.size() && allowed[side];
}

void Screen::SetOrientation(ScreenOrientation argOrientation) {
    automatic = argOrientation == ScreenOrientation::AutoRotation;
    if (!automatic) wanted = argOrientation;
}

ScreenOrientation Screen::NextOrientation() const {
    if (!automatic || IsOrientationAllowed(wanted)) return wanted;
    const auto first = std::find(allowed.begin(), allowed.end(), true);
    return first == allowed.end() ? orientation : static_cast<ScreenOrientation>(first - allowed.begin());
}

void Screen::Show(ScreenOrientation argOrientation, int argWidth, int argHeight, const DeviceProfile& argDevice) {
    orientation = wanted = argOrientation;
    width = argWidth;
    height = argHeight;
    const float scale =
        static_cast<float>(std::min(width, height)) / static_cast<float>(std::min(argDevice.width, argDevice.height));
    density = argDevice.density * scale;

    // Clockwise from the top edge of the device, then rotated so that the edge that is at the top now comes first.
    std::array<float, 4> insets{argDevice.insetTop, argDevice.insetRight, argDevice.insetBottom, argDevice.insetLeft};
    constexpr std::array<int, 4> kEdgeThatIsUp{0, 2, 1, 3};
    std::rotate(insets.begin(), insets.begin() + kEdgeThatIsUp[static_cast<std::size_t>(orientation)], insets.end());
    const auto [top, right, bottom, left] = insets;
    safeArea = {left * scale, bottom * scale, static_cast<float>(width) - (left + right) * scale,
                static_cast<float>(height) - (top + bottom) * scale};
    onShown.Trigger();
}

Screen& TheScreen() {
    static Screen screen;
    return screen;
}

}  // namespace engine
