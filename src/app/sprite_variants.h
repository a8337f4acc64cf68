#pragma once

#include "platform/draw/sprite.h"

#include <memory>
#include <vector>

namespace KRT {

// A picture in several widths, the widest first, for use at very different sizes.
struct KRTSpriteVariants {
    std::vector<std::shared_ptr<const Sprite>> spriteVariants;
    float upsamplingBias = 0.75f;  // the widest variant is used whose width times this is less than the target width

    // Returns the best variant for a width in pixels, or null if there are none.
    std::shared_ptr<const Sprite> GetBestVariantForTargetWidth(float argTargetWidth) const;

    void Validate() const;  // logs an error if they are not in this order
};

}  // namespace KRT
