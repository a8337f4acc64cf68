#pragma once

#include "assets/asset.h"
#include "platform/draw/texture.h"

#include <string>

namespace KRT {

// Loads pictures from files on the device, such as downloaded ones. A file that has changed is loaded again.
class KRTFileAssetLoader {
public:
    KRTFileAssetLoader() = delete;

    // Never returns null. The texture is null if the file is missing or can't be decoded; the latter is logged.
    static KRTAssetPtr<Texture> LoadTexture(const std::string& argFilePath,
                                            const Texture::Options& argOptions = {.mipmaps = false});
    static void UnloadAsset(const std::string& argCacheKey);  // called by the handles

    static std::string GetFileAssetPathKey(const std::string& argFilePath);  // empty if there is no such file
};

class KRTFileLoadAsset final : public KRTAsset<Texture> {
public:
    KRTFileLoadAsset(std::shared_ptr<Texture> argAsset, std::string argFilePathCacheKey)
        : KRTAsset(std::move(argAsset)), filePathCacheKey(std::move(argFilePathCacheKey)) {}
    ~KRTFileLoadAsset() override { Unload(); }

    std::string ToString() const override;

private:
    void PerformMemoryCleanup() override { KRTFileAssetLoader::UnloadAsset(filePathCacheKey); }

    std::string filePathCacheKey;
};

}  // namespace KRT
