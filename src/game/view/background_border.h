#pragma once

#include "platform/base/vectors.h"
#include "platform/scene/component.h"

namespace engine {
class Image;
}

namespace Tessaron {

// A frame around the board, between the two hands. It is in world space, not on a canvas. Not used by this game.
class BackgroundBorder : public Component {
public:
    struct Parts {
        Ref<Image> sprite;                   // on the same node, sliced
        float spriteBorderPixelDist = 0.0f;  // width of the border within the picture, in pixels
        float spritePixelsPerUnit = 100.0f;
    };
    struct Offsets {  // in world units; the padding is multiplied by the scale
        float minimumBackgroundBorderScale = 0.0f;
        float backgroundBorderXPadding = 0.0f;
        float backgroundBorderTopOffset = 0.0f, backgroundBorderBottomOffset = 0.0f,
              backgroundBorderCenterOffset = 0.0f;
    };
    explicit BackgroundBorder(const Parts& argParts) : parts(argParts) {}

    // All rectangles are in world space.
    void SetBackgroundBorderDimensions(const Offsets& argOffsets, const Rect& argFullscreen, const Rect& argBoard,
                                       const Rect& argBottomHand, const Rect& argTopHand);

private:
    Parts parts;
};

}  // namespace Tessaron
