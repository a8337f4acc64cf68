#pragma once

#include "platform/draw/texture.h"
#include "platform/files/asset_folder.h"

#include <memory>
#include <string>
#include <type_traits>
#include <utility>

namespace KRT {

// An asset loaded by name from an asset folder.
struct KRTLoadedAsset {
    Asset object;
    const char* typeName = "";
    bool wasDecoded = false;  // true for a picture that was stored as a raw file

    using Loader = KRTLoadedAsset (*)(const AssetFolder& argFolder, const std::string& argName, bool argMayDecode);

    // Loads the asset as a T, or returns an empty one. With argMayDecode, a texture may also be stored as a raw file.
    template <typename T>
    static KRTLoadedAsset From(const AssetFolder& argFolder, const std::string& argName, bool argMayDecode) {
        std::shared_ptr<T> object = argFolder.Load<T>(argName);
        const bool wasFound = object != nullptr;
        if constexpr (std::is_same_v<T, Texture>) {
            if (!wasFound && argMayDecode) object = DecodePicture(argFolder, argName);
        }
        if (!object) return {};
        return {Asset(std::move(object)), typeid(T).name(), !wasFound};
    }

private:
    static std::shared_ptr<Texture> DecodePicture(const AssetFolder& argFolder, const std::string& argName);
};

}  // namespace KRT
