#pragma once

#include "assets/asset.h"
#include "assets/loaded_asset.h"
#include "foundation/stack_trace.h"
#include "foundation/text_format.h"
#include "platform/base/callback.h"
#include "platform/base/main_thread.h"

#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace KRT {

template <typename T>
class KRTAssetBundleAllAssets;

// Loads assets from the bundles that come with the program. A bundle stays open while its assets are referenced, except
// for pictures that were decoded from raw files, because these are copies.
class KRTAssetBundleAssetLoader {
public:
    KRTAssetBundleAssetLoader() = delete;

    // Logs an error and returns null if the bundle can't be opened. The asset is null if the bundle contains no such T.
    template <typename T>
    static KRTAssetPtr<T> LoadAsset(const std::string& argBundlePath, const std::string& argAssetPath);
    // Like LoadAsset, but calls argOnLoaded: at once if the asset is already loaded, otherwise in the next frame.
    template <typename T>
    static void LoadAssetAsync(const std::string& argBundlePath, const std::string& argAssetPath,
                               Callback<void(KRTAssetPtr<T>)> argOnLoaded);
    // Loads every T in the bundle. Logs an error and returns null if the bundle can't be opened.
    template <typename T>
    static std::unique_ptr<KRTAssetBundleAllAssets<T>> LoadAllAssetsFromBundle(const std::string& argBundlePath);

    // Called by the handles.
    static void UnloadAsset(const std::string& argBundlePath, const std::string& argAssetPath);
    static void UnloadAllAssetsFromBundle(const std::string& argBundlePath);

    static std::string GetAssetBundlePathForCurrentPlatform(const std::string& argRelativePath);
    static std::string GenerateAssetLookupPath(const std::string& argBundlePath, const std::string& argAssetName);
    static void DebugOutputLoadedAssets();  // to the log

private:
    static bool IsAssetLoaded(const std::string& argBundlePath, const std::string& argAssetPath);
    // Both add a reference to what they return. They return null if the bundle can't be opened.
    static const Asset* Acquire(const std::string& argBundlePath, const std::string& argAssetPath,
                                KRTLoadedAsset::Loader argLoad);
    static const AssetFolder* AcquireBundle(const std::string& argBundlePath);
};

template <typename T>
class KRTAssetBundleAsset final : public KRTAsset<T> {
public:
    KRTAssetBundleAsset(std::shared_ptr<T> argAsset, std::string argBundlePath, std::string argAssetPath)
        : KRTAsset<T>(std::move(argAsset)),
          srcAssetBundlePath(std::move(argBundlePath)),
          srcAssetPath(std::move(argAssetPath)) {}
    ~KRTAssetBundleAsset() override { this->Unload(); }

    std::string ToString() const override {
        return text::Format("[KRTAssetBundleAsset-BundlePath:{0}-AssetPath:{1}-Type:{2}-Loaded:{3}", srcAssetBundlePath,
                            srcAssetPath, ReadableName(typeid(T).name()), this->IsLoaded());
    }

private:
    void PerformMemoryCleanup() override { KRTAssetBundleAssetLoader::UnloadAsset(srcAssetBundlePath, srcAssetPath); }

    std::string srcAssetBundlePath, srcAssetPath;
};

// All assets of type T in a bundle. GetAsset returns the first one.
template <typename T>
class KRTAssetBundleAllAssets final : public KRTAsset<T> {
public:
    KRTAssetBundleAllAssets(std::vector<std::shared_ptr<T>> argAssets, std::string argBundlePath)
        : KRTAsset<T>(argAssets.empty() ? nullptr : argAssets.front()),
          srcAssetBundlePath(std::move(argBundlePath)),
          allAssets(std::move(argAssets)) {}
    ~KRTAssetBundleAllAssets() override { this->Unload(); }

    const std::vector<std::shared_ptr<T>>& AllAssets() const { return allAssets; }

    std::string ToString() const override {
        return text::Format("[KRTAssetBundleAllAssets-BundlePath:{0}-Type:{1}-Loaded:{2}", srcAssetBundlePath,
                            ReadableName(typeid(T).name()), this->IsLoaded());
    }

private:
    void PerformMemoryCleanup() override {
        allAssets.clear();
        KRTAssetBundleAssetLoader::UnloadAllAssetsFromBundle(srcAssetBundlePath);
    }

    std::string srcAssetBundlePath;
    std::vector<std::shared_ptr<T>> allAssets;
};

template <typename T>
KRTAssetPtr<T> KRTAssetBundleAssetLoader::LoadAsset(const std::string& argBundlePath, const std::string& argAssetPath) {
    const Asset* found = Acquire(argBundlePath, argAssetPath, KRTLoadedAsset::From<T>);
    return found ? std::make_unique<KRTAssetBundleAsset<T>>(found->As<T>(), argBundlePath, argAssetPath) : nullptr;
}

template <typename T>
void KRTAssetBundleAssetLoader::LoadAssetAsync(const std::string& argBundlePath, const std::string& argAssetPath,
                                               Callback<void(KRTAssetPtr<T>)> argOnLoaded) {
    const auto load = [=] {
        if (!argOnLoaded.IsOwnerGone()) argOnLoaded(LoadAsset<T>(argBundlePath, argAssetPath));
    };
    if (IsAssetLoaded(argBundlePath, argAssetPath)) {
        load();
    } else {
        main_thread::Post(load);
    }
}

template <typename T>
std::unique_ptr<KRTAssetBundleAllAssets<T>> KRTAssetBundleAssetLoader::LoadAllAssetsFromBundle(
    const std::string& argBundlePath) {
    const AssetFolder* bundle = AcquireBundle(argBundlePath);
    return bundle ? std::make_unique<KRTAssetBundleAllAssets<T>>(bundle->LoadAll<T>(), argBundlePath) : nullptr;
}

}  // namespace KRT
