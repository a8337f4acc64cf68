#pragma once

#include "assets/asset_bundle_asset_loader.h"
#include "foundation/logger.h"
#include "platform/draw/sprite.h"

#include <memory>
#include <string>

namespace QDZ {

// Names one asset in a bundle, for configurations.
struct QDZAssetBundleResourceDefinition {
    std::string assetBundleName;
    std::string resourceName;

    bool IsSet() const { return !assetBundleName.empty() && assetBundleName != "None" && !resourceName.empty(); }

    // Logs an error and returns null if a name is empty or the bundle can't be opened.
    template <typename T>
    KRTAssetPtr<T> LoadAsset() const {
        if (assetBundleName.empty()) {
            KRTLogger::LogError("Failed to load asset. AssetBundle name was null.");
            return nullptr;
        }
        if (resourceName.empty()) {
            KRTLogger::LogError("Failed to load asset. Resource name was null.");
            return nullptr;
        }
        return KRTAssetBundleAssetLoader::LoadAsset<T>(assetBundleName, resourceName);
    }
};

template <typename T>
struct QDZAssetBundleResourceDefinitionTyped : QDZAssetBundleResourceDefinition {
    KRTAssetPtr<T> LoadAsset() const { return QDZAssetBundleResourceDefinition::LoadAsset<T>(); }
};
using QDZAssetBundleTextureResourceDefinition = QDZAssetBundleResourceDefinitionTyped<Texture>;
using QDZAssetBundleSpriteResourceDefinition = QDZAssetBundleResourceDefinitionTyped<Sprite>;

// Loads the asset of a definition on first use and keeps it.
template <typename T>
class QDZAssetBundleResource {
public:
    // Logs an error and returns null if the asset can't be loaded. The next call tries again.
    std::shared_ptr<T> GetAsset(const QDZAssetBundleResourceDefinition* argDefinition) {
        if (assetContainer) return assetContainer->GetAsset();
        if (!argDefinition) {
            KRTLogger::LogError("Unable to load asset. QDZAssetBundleResourceDefinition is null.");
            return nullptr;
        }
        KRTAssetPtr<T> loaded = argDefinition->LoadAsset<T>();
        if (!loaded || !loaded->GetAsset()) {
            KRTLogger::LogErrorFormat("Unable to load asset ({0}) from AssetBundle ({1})", argDefinition->resourceName,
                                      argDefinition->assetBundleName);
            return nullptr;
        }
        assetContainer = std::move(loaded);
        return assetContainer->GetAsset();
    }
    bool IsLoaded() const { return assetContainer != nullptr; }
    void UnloadIfNeeded() { assetContainer = nullptr; }

private:
    KRTAssetPtr<T> assetContainer;
};

}  // namespace QDZ
