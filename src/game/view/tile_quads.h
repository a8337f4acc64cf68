#pragma once

#include "platform/base/vectors.h"

#include <memory>

namespace engine {
class Mesh;
class Texture;
}  // namespace engine

namespace Tessaron {

// Writes pictures of the tile atlas into a mesh, one over the other, all at the height of its node. A mesh that is
// written again with no more of them than before takes no new memory.
class TileQuads {
public:
    TileQuads(Mesh& argMesh, const Texture& argAtlas);

    void Add(Vec2 argCenter, Vec2 argSize, const Rect& argPicture, const Rect& argNormals, Color argColor);

private:
    Mesh& mesh;
    Vec2 texels;  // of the atlas
};

}  // namespace Tessaron
