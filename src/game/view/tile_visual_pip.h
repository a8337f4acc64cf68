#pragma once

#include "platform/scene/component.h"

namespace Tessaron {

class TileView;

// One pip of a tile. To make it pulse, scale its node: the tile draws it as large.
class TileVisualPip : public Component {
public:
    explicit TileVisualPip(TileView& argTileView) : tileView(argTileView) {}

    // Counted pips wear a bright overlay.
    void SetOutlinedPipActive(bool argActive);
    bool IsOutlinedPipActive() const { return isOutlined; }

private:
    friend class TileView;

    TileView& tileView;  // on a node above
    bool isOutlined = false;
};

}  // namespace Tessaron
