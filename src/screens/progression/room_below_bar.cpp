#include "screens/progression/room_below_bar.h"

#include "ui/ui_manager.h"

#include <algorithm>

namespace QDZ {

void QDZRoomBelowBar::RectChanged() {
    constexpr float kBarEnd = 584.0f;  // below the safe area
    constexpr float kGap = 40.0f;
    const float screen = GetRect().Size().y, height = parts.panel->Size().y;
    const float taken = KRTUIManager::safeAreaTopOffset + kBarEnd + kGap;
    const float scale = std::min(1.0f, (screen - taken - kGap) / height);
    const float highest = (screen - height * scale) / 2.0f - taken;
    parts.panel->SetAnchoredPosition({place.x, std::min(place.y, highest)});
    parts.panel->SetLocalScale({scale, scale, 1.0f});
}

}  // namespace QDZ
