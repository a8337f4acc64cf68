#pragma once

#include "platform/draw/texture.h"
#include "platform/files/asset_folder.h"

#include <memory>
#include <string>
#include <type_traits>
#include <utility>

namespace KRT {

// What a folder of assets had under a name.
struct KRTLoadedAsset {
    Asset object;
    const char* typeName = "";
    bool wasDecoded = false;  // a picture that was packed as plain bytes

    using Loader = KRTLoadedAsset (*)(const AssetFolder& argFolder, const std::string& argName, bool argMayDecode);

    // As a T; empty where there is none.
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
