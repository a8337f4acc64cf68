#include "game/view/tile_picture.h"

#include "game/view/game_view.h"
#include "game/view/tile_pips_positioner.h"
#include "game/view/tile_set_atlas.h"
#include "platform/draw/draw_list.h"

#include <cmath>
#include <numbers>

namespace Tessaron {

namespace {

// Converts an offset on the screen to the local coordinates of a rotated node.
Vec2 ToLocalOffset(const Node& argNode, Vec2 argOffset) {
    const float angle = -argNode.Euler().z * std::numbers::pi_v<float> / 180.0f;
    return {argOffset.x * std::cos(angle) - argOffset.y * std::sin(angle),
            argOffset.x * std::sin(angle) + argOffset.y * std::cos(angle)};
}

}  // namespace

TilePicture::TilePicture(const Parts& argParts) : parts(argParts) {
    catchesTouches = false;
}

void TilePicture::Draw(DrawList& argList, Color argColor) {
    const GameView* table = GameView::instance.Get();
    if (!table || !table->GetTileSetAtlas() || !table->GetTileSetAtlas()->GetAtlasTexture()) return;
    Paint(argColor);
    const float unit = GetRect().Size().x / tile_parts::kBody.x;
    for (Vec3& corner : mesh.vertices) corner = corner * unit;
    argList.SetMaterial(table->GetTileSetAtlas()->GetMaterial().get());
    argList.AddMesh(mesh, GetNode().ToWorld(), std::nullopt);
}

void TilePicture::Paint(Color argColor) {
    const GameView& table = *GameView::instance;
    const GameViewSettings& settings = table.Settings();
    const TileSetAtlas& set = *table.GetTileSetAtlas();
    const Color plain = set.Definition().GetTileBodyColor() * argColor;
    TileQuads quads(mesh, *set.GetAtlasTexture());
    const auto flat = [&](Vec2 argCenter, Vec2 argSize, const Rect& argPicture, Color argTint) {
        quads.Add(argCenter, argSize, argPicture, set.GetFlatNormalMapUvRect(), argTint * argColor);
    };
    if (parts.look != Look::Ghost)
        flat(ToLocalOffset(GetNode(), settings.tileShadowOffset), tile_parts::kShadow, set.GetTileShadowUvRect(),
             set.Definition().GetShadowColor());
    if (parts.look == Look::FaceDown)
        return quads.Add({}, tile_parts::kBody, set.GetTileBackUvRect(), set.GetTileBackNormalUvRect(), plain);

    const Color tint = parts.look == Look::Ghost    ? settings.tileIndicatorColor
                       : parts.look == Look::Hinted ? settings.tileHintBodyColorEnd
                                                    : Color();
    quads.Add({}, tile_parts::kBody, set.GetTileBodyUvRect(), set.GetTileBodyNormalUvRect(), plain * tint);
    const TilePipsPositioner& places = table.GetTilePipsPositioner();
    for (const auto& [count, half] :
         {std::pair(parts.top, places.minorPipCenterOffset), std::pair(parts.bottom, places.majorPipCenterOffset)}) {
        for (const Vec3& pip : places.GetPositionDataForPipCount(count))
            quads.Add((half + pip).XY(), tile_parts::kPip * places.pipScale, set.GetTilePipUvRect(),
                      set.GetTilePipNormalUvRect(), plain);
    }
    if (parts.look == Look::Ghost)
        flat({}, tile_parts::kOutline, set.GetNonSelectedTileOutlineUvRect(), settings.tileIndicatorNotSelectedColor);
    if (parts.look == Look::Hinted)
        flat({}, tile_parts::kOutline, set.GetHintGlowTileOutlineUvRect(), settings.tileHintOutlineColorEnd);
}

}  // namespace Tessaron
