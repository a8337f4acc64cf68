#pragma once

#include "platform/base/listeners.h"
#include "platform/draw/texture.h"
#include "platform/files/asset_folder.h"
#include "platform/scene/template.h"

#include <memory>
#include <string>

namespace KRT {

// A resource that a description names, loaded only when somebody asks for it. The path may be a bare resource name or a
// whole path through a Resources folder to a file.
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

// A screen, a popup, a tile: whatever is built from a template.
class KRTStringBackedSceneObjectAsset : public KRTStringBackedAsset {
public:
    using KRTStringBackedAsset::KRTStringBackedAsset;

    template <typename T>
    Template<T> LoadFromResources() const {  // empty for an unknown name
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
