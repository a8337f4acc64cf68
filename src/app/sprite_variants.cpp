#include "app/sprite_variants.h"

#include "foundation/logger.h"
#include "platform/draw/texture.h"

#include <algorithm>
#include <limits>

namespace KRT {

namespace {

float PixelWidth(const std::shared_ptr<const Sprite>& argSprite) {
    return argSprite->uv.width * static_cast<float>(argSprite->texture->Width());
}

}  // namespace

std::shared_ptr<const Sprite> KRTSpriteVariants::GetBestVariantForTargetWidth(float argTargetWidth) const {
    const auto best = std::find_if(spriteVariants.begin(), spriteVariants.end(), [&](const auto& argSprite) {
        return PixelWidth(argSprite) * upsamplingBias < argTargetWidth;
    });
    if (best != spriteVariants.end()) return *best;
    return spriteVariants.empty() ? nullptr : spriteVariants.back();
}

void KRTSpriteVariants::Validate() const {
    float widest = std::numeric_limits<float>::max();
    for (const auto& sprite : spriteVariants) {
        if (!sprite) continue;
        if (PixelWidth(sprite) > widest) KRTLogger::LogError("Texture variants must be ordered descending by width");
        widest = PixelWidth(sprite);
    }
}

}  // namespace KRT
