#pragma once

#include "assets/atlas.h"
#include "game/view/tile_set_visual_option.h"
#include "platform/base/vectors.h"

#include <memory>
#include <string>

namespace engine {
class Material;
}

namespace Tessaron {

// All pictures of a tile set in one texture, and the one material that every part of every tile is drawn with. Packed
// once for each set and version of the program, then read from the files that this leaves in the data folder.
class TileSetAtlas {
public:
    // Never null. A set whose pictures are missing is logged, and what they would show stays away.
    static std::shared_ptr<TileSetAtlas> Load(std::shared_ptr<const TileSetVisualOption> argDefinition);

    const TileSetVisualOption& Definition() const { return *definition; }
    std::shared_ptr<Texture> GetAtlasTexture() const { return targetAtlas.GetTexture(); }
    const std::shared_ptr<Material>& GetMaterial() const { return material; }

    // Where the lamp is, seen from a tile, z towards the viewer. It holds for all tiles.
    void SetLightDirection(Vec4 argDirection);

    // Of 0 to 1, from the lower left; empty where the picture is missing.
    Rect GetTileBodyUvRect() const { return RectOf(definition->tileBodyImage); }
    Rect GetTileBodyNormalUvRect() const { return RectOf(definition->tileBodyNormalMap); }
    Rect GetTileBackUvRect() const { return RectOf(definition->tileBackImage); }
    Rect GetTileBackNormalUvRect() const { return RectOf(definition->tileBackNormalMap); }
    Rect GetTilePipUvRect() const { return RectOf(definition->pipImage); }
    Rect GetTilePipNormalUvRect() const { return RectOf(definition->pipNormalMap); }
    Rect GetTileShadowUvRect() const { return RectOf(definition->shadowImage); }
    Rect GetTileOutlinedPipUvRect() const { return RectOf(definition->outlinedPipImage); }
    Rect GetSelectedTileOutlineUvRect() const { return RectOf(definition->selectedTileOutline); }
    Rect GetNonSelectedTileOutlineUvRect() const { return RectOf(definition->nonSelectedTileOutline); }
    Rect GetHintGlowTileOutlineUvRect() const { return RectOf(definition->hintGlowTileOutline); }
    Rect GetFlatNormalMapUvRect() const { return RectOf(definition->flatNormalMap); }
    Rect GetSpriteRectForName(const std::string& argName) const;

private:
    explicit TileSetAtlas(std::shared_ptr<const TileSetVisualOption> argDefinition);

    Rect RectOf(const KRTStringBackedTextureAsset& argImage) const;
    std::string GetAtlasPath() const;  // without extension
    std::string GenerateTilesetAtlasValidationCode() const;
    void Pack();

    std::shared_ptr<const TileSetVisualOption> definition;
    KRTAtlas targetAtlas;
    std::shared_ptr<Material> material;
};

}  // namespace Tessaron
