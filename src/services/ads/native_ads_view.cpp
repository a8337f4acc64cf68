#include "services/ads/native_ads_view.h"

#include "services/ads/ad_manager.h"

#include <utility>

namespace KRT {

void KRTNativeAdsView::Wake() {
    const auto click = [] {
        if (KRTAdManager::instance) KRTAdManager::instance->NativeAds().AdClicked();
    };
    Listen(parts.iconButton->onClick, click);
    Listen(parts.callToActionButton->onClick, click);
    Listen(parts.privacyButton->onClick, [] {
        if (KRTAdManager::instance) KRTAdManager::instance->NativeAds().PrivacyButtonClicked();
    });
}

void KRTNativeAdsView::Display() {
    KRTAdManager* manager = KRTAdManager::instance.Get();
    if (!manager) return Hide();
    KRTNativeAds& ads = manager->NativeAds();
    ads.RetrieveNativeAd();
    const NativeAd* ad = ads.CurrentAd();
    if (!ad) return Hide();
    GetNode().SetActive(true);
    const auto show = [](Image& argImage, std::shared_ptr<Texture> argTexture) {
        argImage.GetNode().SetActive(argTexture != nullptr);
        if (argTexture) argImage.SetSprite(Sprite::From(std::move(argTexture)));
    };
    show(*parts.iconImage, ads.iconImage());
    show(*parts.privacyIcon, ads.privacyImage());
    parts.adTitleText->SetText(ad->titleText);
    parts.adText->SetText(ad->mainText);
    parts.adText->GetNode().SetActive(ad->titleText != ad->mainText);
    parts.callToActionButtonText->SetText(ad->callToAction);
    if (!std::exchange(ads.nativeAdWasShown, true)) manager->HandleNativeAdImpression();
}

void KRTNativeAdsView::Hide() {
    GetNode().SetActive(false);
}

}  // namespace KRT
