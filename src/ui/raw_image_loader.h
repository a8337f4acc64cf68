#pragma once

#include "app/string_backed_asset.h"
#include "assets/asset.h"
#include "platform/draw/raw_image.h"

#include <string>

namespace KRT {

// Loads the texture of a raw image only while the image is enabled, so that a large picture does not use memory longer
// than necessary.
class KRTRawImageLoader : public Component {
public:
    // Can be changed while the image is disabled.
    KRTStringBackedTextureAsset resourceTexture;

    void LoadResourceAsset(const std::string& argPath);
    void UnloadResource();

protected:
    KRTRawImageLoader(KRTStringBackedTextureAsset argTexture, Ref<RawImage> argTarget)
        : resourceTexture(std::move(argTexture)), targetRawImage(std::move(argTarget)) {}

    virtual KRTAssetPtr<Texture> Load(const std::string& argPath) const = 0;

    void Enable() override;
    void Disable() override { UnloadResource(); }

private:
    Ref<RawImage> targetRawImage;
    KRTAssetPtr<Texture> assetToUnload;
};

class KRTRawImageResourceLoader final : public KRTRawImageLoader {
public:
    struct Parts {
        KRTStringBackedTextureAsset resourceTexture = {};
        Ref<RawImage> targetRawImage = {};  // by default the one on the same node
    };

    explicit KRTRawImageResourceLoader(const Parts& argParts)
        : KRTRawImageLoader(argParts.resourceTexture, argParts.targetRawImage) {}

protected:
    KRTAssetPtr<Texture> Load(const std::string& argPath) const override;
};

class KRTRawImageAssetBundleLoader final : public KRTRawImageLoader {
public:
    struct Parts {
        std::string assetBundleName;
        KRTStringBackedTextureAsset resourceTexture = {};  // only the file name is used
        Ref<RawImage> targetRawImage = {};
    };

    explicit KRTRawImageAssetBundleLoader(const Parts& argParts)
        : KRTRawImageLoader(argParts.resourceTexture, argParts.targetRawImage),
          assetBundleName(argParts.assetBundleName) {}

protected:
    KRTAssetPtr<Texture> Load(const std::string& argPath) const override;

private:
    std::string assetBundleName;
};

}  // namespace KRT
