#pragma once

#include "app/string_backed_asset.h"
#include "assets/asset.h"
#include "platform/draw/raw_image.h"

#include <string>

namespace KRT {

// Fills a raw image only while that can be seen, so that a large picture takes memory no longer than it is needed.
class KRTRawImageLoader : public Component {
public:
    // May change while the image is hidden.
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
        Ref<RawImage> targetRawImage = {};  // none given: the one on the same node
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
        KRTStringBackedTextureAsset resourceTexture = {};  // its file name counts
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
