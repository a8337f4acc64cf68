#pragma once

#include "assets/atlas.h"
#include "game/view/tile_set_visual_option.h"
#include "platform/base/vectors.h"

#include <array>
#include <memory>
#include <string>
#include <vector>

namespace engine {
class Material;
}

namespace Tessaron {

// All pictures of a tile set in one texture, and the one material that every part of every tile is drawn with. Packed
// once for each set and version of the program, then read from the files that this leaves in the data folder.
class TileSetAtlas {
public:
    // Never null. Pictures that are missing have been logged, and what they would show stays away.
    static std::shared_ptr<TileSetAtlas> Load(std::shared_ptr<const TileSetVisualOption> argDefinition);

    const TileSetVisualOption& Definition() const { return *definition; }
    const std::shared_ptr<Texture>& GetAtlasTexture() const { return targetAtlas.GetTexture(); }  // null for none
    const std::shared_ptr<Material>& GetMaterial() const { return material; }

    // From a tile to the lamp, z towards the viewer. It holds for all tiles.
    void SetLightDirection(Vec4 argDirection);

    // In parts of the texture, 0 to 1, from its lower left; empty where the picture is missing.
    const Rect& GetTileBodyUvRect() const { return uvRects[0]; }
    const Rect& GetTileBodyNormalUvRect() const { return uvRects[1]; }
    const Rect& GetTileBackUvRect() const { return uvRects[2]; }
    const Rect& GetTileBackNormalUvRect() const { return uvRects[3]; }
    const Rect& GetTilePipUvRect() const { return uvRects[4]; }
    const Rect& GetTilePipNormalUvRect() const { return uvRects[5]; }
    const Rect& GetTileShadowUvRect() const { return uvRects[6]; }
    const Rect& GetTileOutlinedPipUvRect() const { return uvRects[7]; }
    const Rect& GetSelectedTileOutlineUvRect() const { return uvRects[8]; }
    const Rect& GetNonSelectedTileOutlineUvRect() const { return uvRects[9]; }
    const Rect& GetHintGlowTileOutlineUvRect() const { return uvRects[10]; }
    const Rect& GetFlatNormalMapUvRect() const { return uvRects[11]; }

private:
    explicit TileSetAtlas(std::shared_ptr<const TileSetVisualOption> argDefinition);

    std::string GetAtlasPath() const;  // without extension
    std::string GenerateTilesetAtlasValidationCode() const;
    bool LoadAtlasFromDisk();
    void Pack();

    std::shared_ptr<const TileSetVisualOption> definition;
    KRTAtlas targetAtlas;
    std::shared_ptr<Material> material;
    std::array<Rect, TileSetVisualOption::kImages> uvRects;  // in the order of the definition's images
};

}  // namespace Tessaron
