#pragma once

#include "platform/draw/image.h"
#include "services/ads/native_ads.h"
#include "ui/tmp_button.h"

namespace KRT {

// Room for an ad that the game lays out itself. A screen shows it when one is due, and hides with it.
//
//   if (KRTAdManager::instance->NativeAds().displaying()) advertisement->Display();
class KRTNativeAdsView : public Component {
public:
    struct Parts {
        Ref<Label> adTitleText, adText, callToActionButtonText;
        Ref<KRTButton> callToActionButton, iconButton, privacyButton;
        Ref<Image> iconImage, privacyIcon;
    };
    explicit KRTNativeAdsView(const Parts& argParts) : parts(argParts) {}

    void Display();  // hides where there is none
    void Hide();

protected:
    void Wake() override;

private:
    Parts parts;
};

}  // namespace KRT
