#include "assets/asset_bundle_asset_loader.h"

#include "assets/asset_reference_counter.h"
#include "platform/base/log_sink.h"
#include "platform/files/files.h"

namespace KRT {

namespace {

constexpr std::string_view kBundleSuffix = ".bundle";

struct AssetBundleRefCounter : KRTAssetReferenceBase {
    std::shared_ptr<AssetFolder> assetBundle;
};

struct AssetBundleAssetRefCounter : KRTAssetReferenceBase {
    KRTLoadedAsset asset;
    std::string srcAssetBundlePath;
};

KRTAssetReferenceCounter<AssetBundleRefCounter>& BundleRefCounts() {
    static auto* const bundles = new KRTAssetReferenceCounter<AssetBundleRefCounter>;
    return *bundles;
}

KRTAssetReferenceCounter<AssetBundleAssetRefCounter>& AssetRefCounts() {
    static auto* const assets =
        new KRTAssetReferenceCounter<AssetBundleAssetRefCounter>([](AssetBundleAssetRefCounter& argRecord) {
            if (!argRecord.asset.wasDecoded) BundleRefCounts().DecrementReferenceForKey(argRecord.srcAssetBundlePath);
        });
    return *assets;
}

}  // namespace

const Asset* KRTAssetBundleAssetLoader::Acquire(const std::string& argBundlePath, const std::string& argAssetPath,
                                                KRTLoadedAsset::Loader argLoad) {
    const std::string key = GenerateAssetLookupPath(argBundlePath, argAssetPath);
    if (const auto* known = AssetRefCounts().GetReferenceAndIncrementForKey(key)) return &known->asset.object;
    const AssetFolder* bundle = AcquireBundle(argBundlePath);
    if (!bundle) return nullptr;
    KRTLoadedAsset loaded = argLoad(*bundle, argAssetPath, true);
    // A decoded picture has its own copy of the pixels and no longer needs the bundle.
    if (loaded.wasDecoded) BundleRefCounts().DecrementReferenceForKey(argBundlePath);
    return &AssetRefCounts().AddReferenceForKey(key, {{}, std::move(loaded), argBundlePath}).asset.object;
}

const AssetFolder* KRTAssetBundleAssetLoader::AcquireBundle(const std::string& argBundlePath) {
    if (const auto* known = BundleRefCounts().GetReferenceAndIncrementForKey(argBundlePath))
        return known->assetBundle.get();
    auto bundle = AssetFolder::Open(GetAssetBundlePathForCurrentPlatform(argBundlePath));
    if (!bundle) {
        KRTLogger::LogErrorFormat("AssetBundleLoader.Load() - Unable to load asset bundle from path: {0}",
                                  argBundlePath);
        return nullptr;
    }
    return BundleRefCounts().AddReferenceForKey(argBundlePath, {{}, std::move(bundle)}).assetBundle.get();
}

bool KRTAssetBundleAssetLoader::IsAssetLoaded(const std::string& argBundlePath, const std::string& argAssetPath) {
    return AssetRefCounts().Has(GenerateAssetLookupPath(argBundlePath, argAssetPath));
}

void KRTAssetBundleAssetLoader::UnloadAsset(const std::string& argBundlePath, const std::string& argAssetPath) {
    AssetRefCounts().DecrementReferenceForKey(GenerateAssetLookupPath(argBundlePath, argAssetPath));
}

void KRTAssetBundleAssetLoader::UnloadAllAssetsFromBundle(const std::string& argBundlePath) {
    BundleRefCounts().DecrementReferenceForKey(argBundlePath);
}

std::string KRTAssetBundleAssetLoader::GetAssetBundlePathForCurrentPlatform(const std::string& argRelativePath) {
    std::string path = files::Join(Resources().Path(), "streaming/AssetBundles/Android/" + argRelativePath);
    if (!path.ends_with(kBundleSuffix)) path += kBundleSuffix;
    return path;
}

std::string KRTAssetBundleAssetLoader::GenerateAssetLookupPath(const std::string& argBundlePath,
                                                               const std::string& argAssetName) {
    return argBundlePath + "/" + argAssetName;
}

void KRTAssetBundleAssetLoader::DebugOutputLoadedAssets() {
    std::string list = text::Format("KRTAssetBundleAssetLoader - OpenAssets: {0} OpenAssetBundles: {1}\n",
                                    AssetRefCounts().Count(), BundleRefCounts().Count());
    list += text::Format("Open Assets ({0}):\n", AssetRefCounts().Count());
    AssetRefCounts().ExecuteForEachReference([&](const AssetBundleAssetRefCounter& argRecord) {
        list += text::Format("Asset: {0} Type: {1} RefCount: {2}\n", argRecord.refKey,
                             ReadableName(argRecord.asset.typeName), argRecord.refCount);
    });
    list += text::Format("Open AssetBundles ({0}):\n", BundleRefCounts().Count());
    BundleRefCounts().ExecuteForEachReference([&](const AssetBundleRefCounter& argRecord) {
        list += text::Format("AssetBundle: {0} RefCount: {1}\n", argRecord.refKey, argRecord.refCount);
    });
    log_sink::Write(LogLevel::Info, list);
}

}  // namespace KRT
