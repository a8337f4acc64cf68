#pragma once

#include "platform/base/vectors.h"

#include <memory>

namespace engine {
class Mesh;
class Texture;
}  // namespace engine

namespace Tessaron {

// Sizes of the pictures of a tile that is 2 units wide and 4 units long.
namespace tile_parts {
inline constexpr Vec2 kBody{2.0f, 4.0f}, kShadow{2.1f, 4.16f}, kOutline{2.12f, 4.24f};
inline constexpr Vec2 kPip{0.3f, 0.3f};  // at scale 1
}  // namespace tile_parts

// Writes pictures of the tile atlas into a mesh, each in front of the previous ones, all at z = 0. Writing to the same
// mesh again allocates no memory unless there are more pictures than before.
class TileQuads {
public:
    TileQuads(Mesh& argMesh, const Texture& argAtlas);

    void Add(Vec2 argCenter, Vec2 argSize, const Rect& argPicture, const Rect& argNormals, Color argColor);

private:
    Mesh& mesh;
    Vec2 texels;  // size of the atlas
};

}  // namespace Tessaron
