#include "assets/file_asset_loader.h"

#include "assets/asset_reference_counter.h"
#include "foundation/text_format.h"

#include <filesystem>

namespace KRT {

namespace {

struct FileAssetRefCounter : KRTAssetReferenceBase {
    std::shared_ptr<Texture> asset;
};

KRTAssetReferenceCounter<FileAssetRefCounter>& References() {
    static auto* const references = new KRTAssetReferenceCounter<FileAssetRefCounter>;
    return *references;
}

}  // namespace

KRTAssetPtr<Texture> KRTFileAssetLoader::LoadTexture(const std::string& argFilePath,
                                                     const Texture::Options& argOptions) {
    const auto share = [](std::shared_ptr<Texture> argTexture, std::string argKey) {
        return std::make_unique<KRTFileLoadAsset>(std::move(argTexture), std::move(argKey));
    };
    const std::string key = GetFileAssetPathKey(argFilePath);
    if (key.empty()) return share(nullptr, {});
    if (const auto* known = References().GetReferenceAndIncrementForKey(key)) return share(known->asset, key);
    std::shared_ptr<Texture> texture = Texture::Load(argFilePath, argOptions);
    if (!texture) {
        KRTLogger::LogError("KRTFileAssetLoader - Not a picture that can be shown: " + argFilePath);
        return share(nullptr, {});
    }
    texture->name = argFilePath;
    return share(References().AddReferenceForKey(key, {{}, std::move(texture)}).asset, key);
}

void KRTFileAssetLoader::UnloadAsset(const std::string& argCacheKey) {
    References().DecrementReferenceForKey(argCacheKey);
}

std::string KRTFileAssetLoader::GetFileAssetPathKey(const std::string& argFilePath) {
    std::error_code error;
    const auto written = std::filesystem::last_write_time(argFilePath, error);
    return error ? std::string() : argFilePath + std::to_string(written.time_since_epoch().count());
}

std::string KRTFileLoadAsset::ToString() const {
    return text::Format("[KRTFileLoadedAsset-FilePath:{0}-Type:{1}-Loaded:{2}", filePathCacheKey, "Texture",
                        IsLoaded());
}

}  // namespace KRT
