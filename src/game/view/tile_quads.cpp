#include "game/view/tile_quads.h"

#include "assets/atlas.h"
#include "platform/draw/mesh.h"
#include "platform/draw/texture.h"

#include <initializer_list>

namespace Tessaron {

namespace {

// Pictures end in a transparent rim. This part of it, in texels, is drawn as well, which keeps the edges of very small
// tiles smooth.
constexpr float kShownRim = KRTAtlas::kRim * 0.5f;

}  // namespace

TileQuads::TileQuads(Mesh& argMesh, const Texture& argAtlas)
    : mesh(argMesh), texels{static_cast<float>(argAtlas.Width()), static_cast<float>(argAtlas.Height())} {
    mesh.vertices.clear();
    mesh.uv.clear();
    mesh.uv2.clear();
    mesh.colors.clear();
    mesh.triangles.clear();
}

void TileQuads::Add(Vec2 argCenter, Vec2 argSize, const Rect& argPicture, const Rect& argNormals, Color argColor) {
    if (argPicture.width <= 0.0f || argPicture.height <= 0.0f) return;
    const Vec2 rim{kShownRim / (texels.x * argPicture.width), kShownRim / (texels.y * argPicture.height)};
    const auto first = static_cast<std::uint16_t>(mesh.vertices.size());
    for (const Vec2 corner : {Vec2{0.0f, 0.0f}, Vec2{0.0f, 1.0f}, Vec2{1.0f, 1.0f}, Vec2{1.0f, 0.0f}}) {
        const Vec2 part = corner + (corner * 2.0f - Vec2{1.0f, 1.0f}) * rim;
        const auto within = [&](const Rect& argRect) { return argRect.Min() + argRect.Size() * part; };
        mesh.vertices.emplace_back(argCenter + (part - Vec2{0.5f, 0.5f}) * argSize);
        mesh.uv.push_back(within(argPicture));
        mesh.uv2.push_back(within(argNormals));
        mesh.colors.push_back(argColor);
    }
    for (const int index : {0, 1, 2, 0, 2, 3}) mesh.triangles.push_back(static_cast<std::uint16_t>(first + index));
}

}  // namespace Tessaron
