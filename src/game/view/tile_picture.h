#pragma once

#include "game/view/tile_quads.h"
#include "platform/draw/graphic.h"
#include "platform/draw/mesh.h"

namespace Tessaron {

// A domino in the interface, with the look and the light of the tiles on the table. It fills its node and is upright;
// rotate the node for a horizontal tile.
class TilePicture : public Graphic {
public:
    enum class Look { Lying, Hinted, Ghost, FaceDown };
    struct Parts {
        int top = 0, bottom = 0;  // pips
        Look look = Look::Lying;
    };

    explicit TilePicture(const Parts& argParts);

    void Draw(DrawList& argList, Color argColor) override;

private:
    void Paint(Color argColor);

    Parts parts;
    Mesh mesh;
};

}  // namespace Tessaron
