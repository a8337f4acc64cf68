#include "assets/loaded_asset.h"

#include <filesystem>
#include <span>

namespace KRT {

std::shared_ptr<Texture> KRTLoadedAsset::DecodePicture(const AssetFolder& argFolder, const std::string& argName) {
    const std::shared_ptr<RawAsset> file = argFolder.Load<RawAsset>(argName);
    if (!file) return nullptr;
    std::optional<Bitmap> pixels = Bitmap::Decode(std::as_bytes(std::span(file->content)));
    if (!pixels) return nullptr;
    auto texture = std::make_shared<Texture>(std::move(*pixels), Texture::Options{.mipmaps = false});
    texture->name = std::filesystem::path(argName).stem().string();
    return texture;
}

}  // namespace KRT
