#pragma once

#include "app/string_backed_asset.h"
#include "foundation/color_field.h"
#include "meta/customization/customization_option.h"

#include <array>
#include <memory>
#include <string>
#include <vector>

namespace Tessaron {

// What the tiles look like. The file names of a set's images all differ: without folder and extension, in lower case,
// they are the names by which the atlas knows them.
struct TileSetVisualOption : QDZCustomizationOption {
    KRTColorField atlasBackgroundColor{{0.0f, 0.0f, 0.0f, 0.0f}, {}};
    KRTStringBackedTextureAsset tileBodyImage;
    KRTColorField tileBodyColor;  // tints the pips as well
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
    std::vector<std::string> GetAllUniqueTileResources() const;  // their paths

    Color GetTileBodyColor() const { return tileBodyColor.GetColor(); }
    Color GetTileBackColor() const { return tileBackColor.GetColor(); }
    Color GetTilePipColor() const { return tileBodyColor.GetColor(); }
    Color GetTileOutlinedPipColor() const { return tileBodyColor.GetColor(); }
    Color GetShadowColor() const { return shadowColor.GetColor(); }

    // The set that the settings name: "table.tiles = ebony".
    static std::shared_ptr<const TileSetVisualOption> Chosen();
    // Never null: an unknown name is logged and gives the first.
    static std::shared_ptr<const TileSetVisualOption> Find(const std::string& argName);
};

}  // namespace Tessaron
