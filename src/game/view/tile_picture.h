#pragma once

#include "game/view/tile_quads.h"
#include "platform/draw/graphic.h"
#include "platform/draw/mesh.h"

namespace Tessaron {

// A domino of the interface, of the set that is on the table and in the light of its lamp. It fills its node, upright;
// turn the node to lay it across.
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
