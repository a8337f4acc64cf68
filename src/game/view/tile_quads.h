#pragma once

#include "platform/base/vectors.h"

#include <memory>

namespace engine {
class Mesh;
class Texture;
}  // namespace engine

namespace Tessaron {

// How large the pictures of a tile that is two units wide and four long are.
namespace tile_parts {
inline constexpr Vec2 kBody{2.0f, 4.0f}, kShadow{2.1f, 4.16f}, kOutline{2.12f, 4.24f};
inline constexpr Vec2 kPip{0.3f, 0.3f};  // at scale 1
}  // namespace tile_parts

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
