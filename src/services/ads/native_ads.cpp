#include "services/ads/native_ads.h"

#include "app/timer_manager.h"
#include "services/ads/ad_manager.h"

#include <utility>

namespace KRT {

namespace {

constexpr int kFrequency = 3, kStartOnDeal = 1, kSecondsUntilFirst = 3;

// Returns null if argFile is not an image.
std::shared_ptr<Texture> Decode(const BridgeBytes& argFile) {
    std::optional<Bitmap> pixels = Bitmap::Decode(argFile);
    return pixels ? std::make_shared<Texture>(std::move(*pixels)) : nullptr;
}

}  // namespace

KRTNativeAdsRL2::KRTNativeAdsRL2(KRTAdManager& argAds)
    : ads(argAds),
      frequency(ads.GetAdParamInt("NativeAdsFrequency", kFrequency)),
      gameCount(frequency + 1 - ads.GetAdParamInt("NativeAdsStartOnDeal", kStartOnDeal)) {}

void KRTNativeAdsRL2::SetupNativeAd() {
    if (std::exchange(isSetUp, true)) return;
    const int seconds = ads.GetAdParamInt("NativeAdsInitDelay", kSecondsUntilFirst);
    KRTTimerManager::instance->StartCountdownTimer(static_cast<float>(seconds),
                                                   {this, [this](KRTTimerBase&) { ads.RequestNativeAd(); }});
}

void KRTNativeAdsRL2::RetrieveNativeAd() {
    if (ad) return;
    nativeAdWasShown = false;
    ad = ads.RetrieveNativeAd();
}

void KRTNativeAdsRL2::DismissNativeAd() {
    if (ad) ads.DismissNativeAD(*ad);
    ad.reset();
    icon = privacy = nullptr;
    nativeAdWasShown = wasClicked = false;
    ads.RequestNativeAd();
}

std::shared_ptr<Texture> KRTNativeAdsRL2::iconImage() {
    if (!icon && ad) icon = Decode(ad->iconImage);
    return icon;
}

std::shared_ptr<Texture> KRTNativeAdsRL2::privacyImage() {
    if (!privacy && ad) privacy = Decode(ad->privacyImage);
    return privacy;
}

// After a click, the next ad is due later than usual.
void KRTNativeAdsRL2::AdClicked() {
    gameCount = -1;
    if (ad) ads.NativeAdClick(*ad);
    wasClicked = true;
}

void KRTNativeAdsRL2::PrivacyButtonClicked() {
    if (ad) ads.NativeAdPrivacyClick(*ad);
}

}  // namespace KRT
