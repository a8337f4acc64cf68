#pragma once

#include "platform/draw/image.h"
#include "ui/hot_swap_bank.h"

namespace QDZ {

enum class SelectedImages { Selected, NotSelected };

// Shows one of two pictures, depending on whether something is selected.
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
