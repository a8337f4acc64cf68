#pragma once

#include "platform/draw/sprite.h"

#include <memory>
#include <vector>

namespace KRT {

// One picture in several sizes, the widest first.
class KRTSpriteVariants {
public:
    using Variant = std::shared_ptr<const Sprite>;

    // A variant may be enlarged by so much before a wider one is taken.
    explicit KRTSpriteVariants(std::vector<Variant> argSpriteVariants, float argUpsamplingBias = 0.75f);

    Variant GetBestVariantForTargetWidth(float argTargetWidth) const;  // pixels; null without any

private:
    std::vector<Variant> spriteVariants;
    float upsamplingBias;
};

}  // namespace KRT
