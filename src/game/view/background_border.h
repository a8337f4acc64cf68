#pragma once

#include "platform/base/vectors.h"
#include "platform/scene/component.h"

namespace engine {
class Image;
}

namespace Tessaron {

// A frame around the board, stretched between the two hands. It stands in the world, not on a canvas. Nothing shows one
// yet.
class BackgroundBorder : public Component {
public:
    struct Parts {
        Ref<Image> sprite;                   // on the same node, sliced
        float spriteBorderPixelDist = 0.0f;  // how wide the picture's own border is
        float spritePixelsPerUnit = 100.0f;
    };
    struct Offsets {  // world units, but for the scale
        float minimumBackgroundBorderScale = 0.0f;
        float backgroundBorderXPadding = 0.0f;
        float backgroundBorderTopOffset = 0.0f, backgroundBorderBottomOffset = 0.0f,
              backgroundBorderCenterOffset = 0.0f;
    };
    explicit BackgroundBorder(const Parts& argParts) : parts(argParts) {}

    // All rectangles are in the world.
    void SetBackgroundBorderDimensions(const Offsets& argOffsets, const Rect& argFullscreen, const Rect& argBoard,
                                       const Rect& argBottomHand, const Rect& argTopHand);

private:
    Parts parts;
};

}  // namespace Tessaron
