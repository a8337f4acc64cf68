#pragma once

#include "platform/base/listeners.h"
#include "platform/draw/texture.h"
#include "platform/files/asset_folder.h"
#include "platform/scene/template.h"

#include <memory>
#include <string>

namespace KRT {

// A resource that is referred to by its path and loaded only when it is needed. The path is either a resource name or a
// file path that contains a Resources folder.
class KRTStringBackedAsset {
public:
    KRTStringBackedAsset() = default;
    explicit KRTStringBackedAsset(std::string argAssetPath) : assetPath(std::move(argAssetPath)) {}

    const std::string& AssetPath() const { return assetPath; }
    void SetAssetPath(std::string argAssetPath);
    Listeners<const std::string&> assetPathChanged;

    bool IsSet() const { return !assetPath.empty(); }
    std::string GetFixedPath() const;  // the resource name

private:
    std::string assetPath;
};

// The template of a screen, a popup, a tile or the like.
class KRTStringBackedSceneObjectAsset : public KRTStringBackedAsset {
public:
    using KRTStringBackedAsset::KRTStringBackedAsset;

    template <typename T>
    Template<T> LoadFromResources() const {  // empty if the name is unknown
        return IsSet() ? templates::Find<T>(GetFixedPath()) : Template<T>();
    }
};

class KRTStringBackedTextureAsset : public KRTStringBackedAsset {
public:
    using KRTStringBackedAsset::KRTStringBackedAsset;

    std::shared_ptr<Texture> LoadFromResources() const {
        return IsSet() ? Resources().Load<Texture>(GetFixedPath()) : nullptr;
    }
};

class KRTStringBackedTextAsset : public KRTStringBackedAsset {
public:
    using KRTStringBackedAsset::KRTStringBackedAsset;

    std::shared_ptr<RawAsset> LoadFromResources() const {
        return IsSet() ? Resources().Load<RawAsset>(GetFixedPath()) : nullptr;
    }
};

}  // namespace KRT
