#pragma once

#include "platform/scene/component.h"
#include "platform/scene/rect_node.h"

namespace QDZ {

// For popups that upright phones show together with the experience bar, which lies over them. On a short screen the
// panel stands lower than in the middle, and is smaller where that isn't enough.
class QDZRoomBelowBar : public Component {
public:
    struct Parts {
        Ref<RectNode> panel;
    };

    explicit QDZRoomBelowBar(const Parts& argParts) : parts(argParts) {}

protected:
    void Wake() override { place = parts.panel->AnchoredPosition(); }
    void Enable() override { RectChanged(); }
    void RectChanged() override;

private:
    const Parts parts;
    Vec2 place;  // where there is room
};

}  // namespace QDZ
