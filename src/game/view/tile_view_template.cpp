#include "game/view/tile_view.h"
#include "platform/draw/mesh.h"
#include "platform/draw/mesh_renderer.h"
#include "platform/scene/layers.h"

namespace Tessaron {

Ref<TileView> TileViewTemplate(Build argAt) {
    Node& tile = argAt.GetNode().AddChild("tile");
    const auto quads = [](Node& argNode) {
        return Ref<MeshRenderer>(&argNode.Add<MeshRenderer>(MeshRenderer::Parts{.mesh = std::make_shared<Mesh>()}));
    };
    Node& shadow = tile.AddChild("shadow");
    shadow.SetLocalPosition({0.0f, 0.0f, 0.1f});
    Node& outline = tile.AddChild("outline");
    outline.SetLocalPosition({0.0f, 0.0f, -0.02f});
    TileView& view = tile.Add<TileView>(TileView::Parts{
        .tileBase = quads(tile),
        .tileShadow = quads(shadow),
        .tileOutline = quads(outline),
        .minorParent = &tile.AddChild("minor"),
        .majorParent = &tile.AddChild("major"),
    });
    tile.SetLayerOfTree(layer::kTile);
    return &view;
}

}  // namespace Tessaron
