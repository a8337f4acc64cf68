#include "ui/raw_image_loader.h"

#include "assets/asset_bundle_asset_loader.h"
#include "assets/resources_asset_loader.h"
#include "platform/base/log_sink.h"
#include "platform/scene/node.h"

namespace KRT {

void KRTRawImageLoader::Enable() {
    if (!targetRawImage) targetRawImage = GetNode().Get<RawImage>();
    if (resourceTexture.IsSet()) LoadResourceAsset(resourceTexture.AssetPath());
}

void KRTRawImageLoader::LoadResourceAsset(const std::string& argPath) {
    KRTAssetPtr<Texture> loaded = Load(argPath);
    if (!loaded || !loaded->GetAsset()) {
        Warn("Unable to load texture from Resources path: " + argPath);
        return;
    }
    assetToUnload = std::move(loaded);
    if (targetRawImage) targetRawImage->texture = assetToUnload->GetAsset();
}

void KRTRawImageLoader::UnloadResource() {
    if (targetRawImage) targetRawImage->texture = nullptr;
    KRTAssetExtensions::UnloadSafely(assetToUnload);
}

KRTAssetPtr<Texture> KRTRawImageResourceLoader::Load(const std::string& argPath) const {
    return KRTResourcesAssetLoader::LoadAsset<Texture>(argPath);
}

KRTAssetPtr<Texture> KRTRawImageAssetBundleLoader::Load(const std::string& argPath) const {
    return KRTAssetBundleAssetLoader::LoadAsset<Texture>(assetBundleName, argPath.substr(argPath.rfind('/') + 1));
}

}  // namespace KRT
