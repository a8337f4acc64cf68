#pragma once

#include "platform/draw/image.h"

namespace KRT {

// Shows an image's picture with more pixels a unit, so that the corners of a stretched one come out smaller.
class KRTUISpriteScale : public Component {
public:
    struct Parts {
        float scaleAmt = 2.0f;
        Ref<Image> targetImage = {};  // none given: the one on the same node
    };

    explicit KRTUISpriteScale(const Parts& argParts) : parts(argParts) {}

    void ImageChanged();             // to be told when the image has another sprite
    static void ClearSpriteCache();  // what is shown stays

protected:
    void Enable() override { ImageChanged(); }

private:
    Parts parts;
};

}  // namespace KRT
