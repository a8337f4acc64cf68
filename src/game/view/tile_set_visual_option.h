#pragma once

#include "app/string_backed_asset.h"
#include "foundation/color_field.h"
#include "meta/customization/customization_option.h"

#include <array>
#include <memory>
#include <string>
#include <vector>

namespace Tessaron {

// The look of the tiles. All images of a set must have different file names, because the atlas identifies them by file
// name, without folder and extension, in lower case.
struct TileSetVisualOption : QDZCustomizationOption {
    KRTColorField atlasBackgroundColor{{0.0f, 0.0f, 0.0f, 0.0f}, {}};
    KRTStringBackedTextureAsset tileBodyImage;
    KRTColorField tileBodyColor;  // also tints the pips
    KRTStringBackedTextureAsset tileBodyNormalMap;
    KRTStringBackedTextureAsset tileBackImage;
    KRTColorField tileBackColor;
    KRTStringBackedTextureAsset tileBackNormalMap;
    KRTStringBackedTextureAsset pipImage;
    KRTStringBackedTextureAsset pipNormalMap;
    KRTStringBackedTextureAsset shadowImage;
    KRTColorField shadowColor;
    KRTStringBackedTextureAsset outlinedPipImage;
    KRTStringBackedTextureAsset selectedTileOutline;
    KRTStringBackedTextureAsset nonSelectedTileOutline;
    KRTStringBackedTextureAsset hintGlowTileOutline;
    KRTStringBackedTextureAsset flatNormalMap;

    // All images, in the order above.
    static constexpr std::size_t kImages = 12;
    std::array<const KRTStringBackedTextureAsset*, kImages> GetImages() const;
    std::vector<std::string> GetAllUniqueTileResources() const;  // the paths of the images

    Color GetTileBodyColor() const { return tileBodyColor.GetColor(); }
    Color GetTileBackColor() const { return tileBackColor.GetColor(); }
    Color GetTilePipColor() const { return tileBodyColor.GetColor(); }
    Color GetTileOutlinedPipColor() const { return tileBodyColor.GetColor(); }
    Color GetShadowColor() const { return shadowColor.GetColor(); }

    // Returns the tile set chosen in the settings, such as "table.tiles = ebony".
    static std::shared_ptr<const TileSetVisualOption> Chosen();
    // Returns the default and logs a warning if the name is unknown. Never returns null.
    static std::shared_ptr<const TileSetVisualOption> Find(const std::string& argName);
};

}  // namespace Tessaron
