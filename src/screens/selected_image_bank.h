#pragma once

#include "platform/draw/image.h"
#include "ui/hot_swap_bank.h"

namespace QDZ {

enum class SelectedImages { Selected, NotSelected };

// The two pictures of something that can be selected, kept beside the image that shows one of them.
class QDZSelectedImageBank : public Component,
                             public KRTTypedHotSwapImageBank<SelectedImages, SelectedImages::NotSelected> {
public:
    struct Parts {
        Ref<Image> image;
        Picture selected, notSelected;
    };
    explicit QDZSelectedImageBank(const Parts& argParts) : image(argParts.image) {
        items = {argParts.selected, argParts.notSelected};
        Show(SelectedImages::NotSelected);
    }

    void Show(SelectedImages argState) { image->SetSprite((*this)[argState].sprite); }

private:
    const Ref<Image> image;
};

}  // namespace QDZ
