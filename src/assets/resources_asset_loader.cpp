#include "assets/resources_asset_loader.h"

#include "assets/asset_reference_counter.h"

#include <filesystem>

namespace KRT {

namespace {

struct ResourcesAssetRef : KRTAssetReferenceBase {
    Asset assetObj;
};

// Never destroyed, because static handles release their assets when the program ends.
KRTAssetReferenceCounter<ResourcesAssetRef>& ResourcesRefCounter() {
    static auto* const references = new KRTAssetReferenceCounter<ResourcesAssetRef>;
    return *references;
}

}  // namespace

const Asset* KRTResourcesAssetLoader::Acquire(const std::string& argAssetPath, KRTLoadedAsset::Loader argLoad,
                                              bool argSupportByteLoading) {
    if (const ResourcesAssetRef* known = ResourcesRefCounter().GetReferenceAndIncrementForKey(argAssetPath))
        return &known->assetObj;
    const std::string path = GetResourcesPath(argAssetPath);
    if (path.empty()) return nullptr;
    KRTLoadedAsset loaded = argLoad(Resources(), path, argSupportByteLoading);
    if (!loaded.object) loaded = argLoad(Resources(), RemoveFilePathExtensions(path), false);
    if (!loaded.object) {
        KRTLogger::LogError("KRTResourcesAssetLoader - Unable to load asset from Resources path: " + path);
        return nullptr;
    }
    return &ResourcesRefCounter().AddReferenceForKey(argAssetPath, {{}, std::move(loaded.object)}).assetObj;
}

void KRTResourcesAssetLoader::UnloadAsset(const std::string& argAssetPath) {
    ResourcesRefCounter().DecrementReferenceForKey(argAssetPath);
}

std::string KRTResourcesAssetLoader::GetResourcesPath(const std::string& argFullPath) {
    constexpr std::string_view kFolder = "Resources/";
    const std::size_t at = argFullPath.find(kFolder);
    return at == std::string::npos ? argFullPath : argFullPath.substr(at + kFolder.size());
}

std::string KRTResourcesAssetLoader::RemoveFilePathExtensions(const std::string& argPath) {
    return std::filesystem::path(argPath).replace_extension().string();
}

}  // namespace KRT
