#pragma once

#include "platform/scene/component.h"

namespace Tessaron {

class TileView;

// One pip of a tile. The tile draws it with the scale of its node, which animations change to make it pulse.
class TileVisualPip : public Component {
public:
    explicit TileVisualPip(TileView& argTileView) : tileView(argTileView) {}

    // Shows or hides a bright overlay, which marks counted pips.
    void SetOutlinedPipActive(bool argActive);
    bool IsOutlinedPipActive() const { return isOutlined; }

private:
    friend class TileView;

    TileView& tileView;  // on an ancestor of this node
    bool isOutlined = false;
};

}  // namespace Tessaron
