#include "app/string_backed_asset.h"

namespace KRT {

void KRTStringBackedAsset::SetAssetPath(std::string argAssetPath) {
    if (argAssetPath == assetPath) return;
    assetPath = std::move(argAssetPath);
    assetPathChanged.Trigger(assetPath);
}

std::string KRTStringBackedAsset::GetFixedPath() const {
    constexpr std::string_view RESOURCES_PREFIX = "Resources/";
    const std::size_t prefix = assetPath.find(RESOURCES_PREFIX);
    const std::size_t begin = prefix == std::string::npos ? 0 : prefix + RESOURCES_PREFIX.size();
    const std::size_t dot = assetPath.rfind('.');
    const bool hasExtension = dot != std::string::npos && dot >= begin && assetPath.find('/', dot) == std::string::npos;
    return assetPath.substr(begin, hasExtension ? dot - begin : std::string::npos);
}

}  // namespace KRT
