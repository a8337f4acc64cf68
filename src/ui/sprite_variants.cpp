#include "ui/sprite_variants.h"

#include "foundation/logger.h"
#include "platform/draw/texture.h"

namespace KRT {

KRTSpriteVariants::KRTSpriteVariants(std::vector<Variant> argSpriteVariants, float argUpsamplingBias)
    : spriteVariants(std::move(argSpriteVariants)), upsamplingBias(argUpsamplingBias) {
    for (std::size_t i = 1; i < spriteVariants.size(); ++i) {
        if (spriteVariants[i]->texture->Width() <= spriteVariants[i - 1]->texture->Width()) continue;
        KRTLogger::LogError("Texture variants must be ordered descending by width");
    }
}

KRTSpriteVariants::Variant KRTSpriteVariants::GetBestVariantForTargetWidth(float argTargetWidth) const {
    for (const Variant& variant : spriteVariants) {
        if (static_cast<float>(variant->texture->Width()) * upsamplingBias < argTargetWidth) return variant;
    }
    return spriteVariants.empty() ? nullptr : spriteVariants.back();
}

}  // namespace KRT
