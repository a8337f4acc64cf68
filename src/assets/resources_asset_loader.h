#pragma once

#include "assets/asset.h"
#include "assets/loaded_asset.h"
#include "foundation/stack_trace.h"
#include "foundation/text_format.h"

#include <memory>
#include <string>

namespace KRT {

// Loads the program's own assets: textures, sprites, sounds and every other type with a reader. All handles for the
// same path share one asset.
class KRTResourcesAssetLoader {
public:
    KRTResourcesAssetLoader() = delete;

    // argAssetPath is a resource name or a path that contains "Resources/", with or without extension. Logs an error
    // and returns null if there is no such T. With argSupportByteLoading, a texture may also be stored as a raw file.
    // The asset of the handle is null while the same path is loaded as another type.
    template <typename T>
    static KRTAssetPtr<T> LoadAsset(const std::string& argAssetPath, bool argSupportByteLoading = true);
    static void UnloadAsset(const std::string& argAssetPath);  // called by the handles

    static std::string GetResourcesPath(const std::string& argFullPath);  // the part after "Resources/"
    static std::string RemoveFilePathExtensions(const std::string& argPath);

private:
    // Adds a reference to the asset and returns it, or null if it can't be loaded.
    static const Asset* Acquire(const std::string& argAssetPath, KRTLoadedAsset::Loader argLoad,
                                bool argSupportByteLoading);
};

template <typename T>
class KRTResourcesAsset final : public KRTAsset<T> {
public:
    KRTResourcesAsset(std::shared_ptr<T> argAsset, std::string argResourcesPath)
        : KRTAsset<T>(std::move(argAsset)), resourcesPath(std::move(argResourcesPath)) {}
    ~KRTResourcesAsset() override { this->Unload(); }

    std::string ToString() const override {
        return text::Format("[KRTResourcesAsset-ResourcePath:{0}-Type:{1}-Loaded:{2}", resourcesPath,
                            ReadableName(typeid(T).name()), this->IsLoaded());
    }

private:
    void PerformMemoryCleanup() override { KRTResourcesAssetLoader::UnloadAsset(resourcesPath); }

    std::string resourcesPath;
};

template <typename T>
KRTAssetPtr<T> KRTResourcesAssetLoader::LoadAsset(const std::string& argAssetPath, bool argSupportByteLoading) {
    const Asset* found = Acquire(argAssetPath, KRTLoadedAsset::From<T>, argSupportByteLoading);
    return found ? std::make_unique<KRTResourcesAsset<T>>(found->As<T>(), argAssetPath) : nullptr;
}

}  // namespace KRT
