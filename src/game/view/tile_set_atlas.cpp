#include "game/view/tile_set_atlas.h"

#include "app/device.h"
#include "assets/resources_asset_loader.h"
#include "foundation/logger.h"
#include "foundation/text_format.h"
#include "platform/base/log_sink.h"
#include "platform/base/plain_text.h"
#include "platform/draw/material.h"
#include "platform/draw/texture.h"
#include "platform/files/asset_folder.h"
#include "platform/files/files.h"

#include <algorithm>
#include <filesystem>
#include <utility>

namespace Tessaron {

namespace {

constexpr std::string_view ATLAS_FILE_FORMAT = "tileset_atlas_{0}";

// Returns the name of a picture in the atlas: its file name without extension, in lower case.
std::string SpriteNameOf(const std::string& argAssetPath) {
    std::string name = KRTResourcesAssetLoader::RemoveFilePathExtensions(argAssetPath);
    name.erase(0, name.find_last_of('/') + 1);
    std::ranges::transform(name, name.begin(), plain_text::ToLower);
    return name;
}

std::filesystem::file_time_type LastChangeOf(const std::string& argFile) {
    std::error_code ignored;
    return std::filesystem::last_write_time(argFile, ignored);
}

}  // namespace

TileSetAtlas::TileSetAtlas(std::shared_ptr<const TileSetVisualOption> argDefinition)
    : definition(std::move(argDefinition)), material(std::make_shared<Material>("tile")) {}

std::shared_ptr<TileSetAtlas> TileSetAtlas::Load(std::shared_ptr<const TileSetVisualOption> argDefinition) {
    const std::shared_ptr<TileSetAtlas> atlas(new TileSetAtlas(std::move(argDefinition)));
    if (!atlas->LoadAtlasFromDisk()) atlas->Pack();
    std::ranges::transform(atlas->definition->GetImages(), atlas->uvRects.begin(),
                           [&](const KRTStringBackedTextureAsset* argImage) {
                               return atlas->targetAtlas.GetSpriteRectForName(SpriteNameOf(argImage->AssetPath()));
                           });
    atlas->material->SetTexture("_MainTex", atlas->GetAtlasTexture());
    atlas->material->SetTexture("_NormalMap", atlas->GetAtlasTexture());
    return atlas;
}

bool TileSetAtlas::LoadAtlasFromDisk() {
    if (!targetAtlas.LoadFromFile(GetAtlasPath(), GenerateTilesetAtlasValidationCode())) return false;
    const auto packed = LastChangeOf(GetAtlasPath() + ".dat");
    return std::ranges::all_of(definition->GetAllUniqueTileResources(), [&](const std::string& argPath) {
        // Changed pictures are packed again, so that artists do not need a new program version to see them.
        return targetAtlas.ContainsSprite(SpriteNameOf(argPath)) && LastChangeOf(Resources().Find(argPath)) <= packed;
    });
}

void TileSetAtlas::Pack() {
    const std::vector<std::string> paths = definition->GetAllUniqueTileResources();
    std::vector<KRTAtlas::Image> images;
    for (const std::string& path : paths) {
        const KRTAssetPtr<Texture> loaded = KRTResourcesAssetLoader::LoadAsset<Texture>(path);
        if (loaded) images.push_back({SpriteNameOf(path), loaded->GetAsset()->ReadPixels()});
    }
    if (!targetAtlas.RegenerateAtlas(images, definition->atlasBackgroundColor.GetColor())) {
        KRTLogger::LogError("The tiles \"" + definition->name + "\" are invisible, because their pictures " +
                            (images.empty() ? "are missing" : "don't fit into one texture"));
        return;
    }
    // An incomplete atlas is not saved, because LoadAtlasFromDisk would reject it.
    if (images.size() < paths.size()) return;
    targetAtlas.SetValidationString(GenerateTilesetAtlasValidationCode());
    if (!targetAtlas.SaveToFile(GetAtlasPath())) {
        Warn("Cannot keep the packed tiles, so the next start packs them again");
    }
}

std::string TileSetAtlas::GetAtlasPath() const {
    return files::Join(KRTUtil::GetPersistentDataPath(), text::Format(ATLAS_FILE_FORMAT, definition->uniqueId));
}

std::string TileSetAtlas::GenerateTilesetAtlasValidationCode() const {
    return text::Format("{0}-{1}", KRTUtil::VersionFull(), definition->uniqueId);
}

void TileSetAtlas::SetLightDirection(Vec4 argDirection) {
    material->SetVector("_LightDir", argDirection);
}

}  // namespace Tessaron
