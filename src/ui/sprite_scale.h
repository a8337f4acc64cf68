#pragma once

#include "platform/draw/image.h"

namespace KRT {

// Shows the sprite of an image with more pixels per unit, so that a stretched sprite has smaller corners.
class KRTUISpriteScale : public Component {
public:
    struct Parts {
        float scaleAmt = 2.0f;
        Ref<Image> targetImage = {};  // by default the one on the same node
    };

    explicit KRTUISpriteScale(const Parts& argParts) : parts(argParts) {}

    void ImageChanged();             // call this after the image has got another sprite
    static void ClearSpriteCache();  // visible images do not change

protected:
    void Enable() override { ImageChanged(); }

private:
    Parts parts;
};

}  // namespace KRT
