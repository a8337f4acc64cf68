#pragma once

#include "assets/asset.h"
#include "assets/loaded_asset.h"
#include "foundation/stack_trace.h"
#include "foundation/text_format.h"

#include <memory>
#include <string>

namespace KRT {

// Loads what was built into the program: textures, sprites, sounds, whatever has a reader. Everyone who asks for one
// path shares one asset.
class KRTResourcesAssetLoader {
public:
    KRTResourcesAssetLoader() = delete;

    // A resource name or a whole path through a Resources folder, with or without the file's extension. Null, and
    // logged, where there is no such T. A picture may also be packed as plain bytes, unless that is refused.
    template <typename T>
    static KRTAssetPtr<T> LoadAsset(const std::string& argAssetPath, bool argSupportByteLoading = true);
    static void UnloadAsset(const std::string& argAssetPath);  // by the handles

    static std::string GetResourcesPath(const std::string& argFullPath);  // what follows the first "Resources/"
    static std::string RemoveFilePathExtensions(const std::string& argPath);

private:
    // What is there now and has one holder more; null for nothing.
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
