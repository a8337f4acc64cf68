#include "game/view/tile_set_visual_option.h"

#include "foundation/text_functions.h"
#include "game/view/style_list.h"
#include "platform/files/settings.h"

namespace Tessaron {

namespace {

const Setting kTiles{"table.tiles", "bone"};

void Read(ConfigReader& argSet, TileSetVisualOption& argOption) {
    const auto image = [&](std::string_view argName, KRTStringBackedTextureAsset& argImage) {
        std::string path;
        argSet.Read(argName, path);
        argImage.SetAssetPath(std::move(path));
    };
    image("tileBodyImage", argOption.tileBodyImage);
    image("tileBodyNormalMap", argOption.tileBodyNormalMap);
    image("tileBackImage", argOption.tileBackImage);
    image("tileBackNormalMap", argOption.tileBackNormalMap);
    image("pipImage", argOption.pipImage);
    image("pipNormalMap", argOption.pipNormalMap);
    image("shadowImage", argOption.shadowImage);
    image("outlinedPipImage", argOption.outlinedPipImage);
    image("selectedTileOutline", argOption.selectedTileOutline);
    image("nonSelectedTileOutline", argOption.nonSelectedTileOutline);
    image("hintGlowTileOutline", argOption.hintGlowTileOutline);
    image("flatNormalMap", argOption.flatNormalMap);
    argSet.Read("atlasBackgroundColor", argOption.atlasBackgroundColor.manualColor);
    argSet.Read("tileBodyColor", argOption.tileBodyColor.manualColor);
    argSet.Read("tileBackColor", argOption.tileBackColor.manualColor);
    argSet.Read("shadowColor", argOption.shadowColor.manualColor);
}

}  // namespace

std::shared_ptr<const TileSetVisualOption> TileSetVisualOption::Chosen() {
    return Find(kTiles.Get());
}

std::shared_ptr<const TileSetVisualOption> TileSetVisualOption::Find(const std::string& argName) {
    static const StyleList<TileSetVisualOption> sets("config/tile_sets", Read);
    return sets.Find(argName);
}

std::array<const KRTStringBackedTextureAsset*, TileSetVisualOption::kImages> TileSetVisualOption::GetImages() const {
    return {&tileBodyImage,       &tileBodyNormalMap, &tileBackImage,    &tileBackNormalMap,   &pipImage,
            &pipNormalMap,        &shadowImage,       &outlinedPipImage, &selectedTileOutline, &nonSelectedTileOutline,
            &hintGlowTileOutline, &flatNormalMap};
}

std::vector<std::string> TileSetVisualOption::GetAllUniqueTileResources() const {
    std::vector<std::string> paths;
    for (const KRTStringBackedTextureAsset* image : GetImages()) {
        if (!StringExtensions::Contains(paths, image->AssetPath())) paths.push_back(image->AssetPath());
    }
    return paths;
}

}  // namespace Tessaron
