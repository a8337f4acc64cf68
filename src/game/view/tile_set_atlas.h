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

// All pictures of a tile set in one texture, and the material with which all parts of all tiles are drawn. The texture
// is saved in the data folder, and reused until the program version or a picture changes.
class TileSetAtlas {
public:
    // Never returns null. Missing pictures are logged and not drawn.
    static std::shared_ptr<TileSetAtlas> Load(std::shared_ptr<const TileSetVisualOption> argDefinition);

    const TileSetVisualOption& Definition() const { return *definition; }
    const std::shared_ptr<Texture>& GetAtlasTexture() const { return targetAtlas.GetTexture(); }  // null if empty
    const std::shared_ptr<Material>& GetMaterial() const { return material; }

    // Sets the direction from the tiles to the lamp. z points to the viewer.
    void SetLightDirection(Vec4 argDirection);

    // Texture coordinates from 0 to 1, beginning at the lower left. Empty if the picture is missing.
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
