#pragma once

#include "platform/draw/sprite.h"

#include <memory>
#include <vector>

namespace KRT {

// The same picture in several widths, the widest first, for places that show it in very different sizes.
struct KRTSpriteVariants {
    std::vector<std::shared_ptr<const Sprite>> spriteVariants;
    float upsamplingBias = 0.75f;  // below 1, a picture may be shown a little wider than it is

    // The one that suits a width in pixels; null without any.
    std::shared_ptr<const Sprite> GetBestVariantForTargetWidth(float argTargetWidth) const;

    void Validate() const;  // logs those that are wider than the one before
};

}  // namespace KRT
