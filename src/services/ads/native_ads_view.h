#pragma once

#include "platform/draw/image.h"
#include "services/ads/native_ads.h"
#include "ui/tmp_button.h"

namespace KRT {

// Shows a native ad. The screen that contains it calls Display when an ad is due.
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

    void Display();  // hides the view if there is no ad
    void Hide();

protected:
    void Wake() override;

private:
    Parts parts;
};

}  // namespace KRT
