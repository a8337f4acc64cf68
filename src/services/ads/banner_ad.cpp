#include "services/ads/banner_ad.h"

#include "app/app_screen_manager.h"
#include "app/device.h"
#include "platform/program/program.h"
#include "services/ads/ad_manager.h"
#include "ui/ui_manager.h"

#include <utility>

namespace KRT {

int KRTBannerAd::GetUIAdjustedHeight() {
    constexpr float kReferenceDPI = 160.0f;  // the resolution for which GetBannerAdHeight is given
    const auto height = static_cast<float>(KRTAdManager::GetBannerAdHeight(KRTAppScreenManager::IsDeviceTablet()));
    const float pixels = height * KRTUtil::GetScreenDPI() / kReferenceDPI;
    return static_cast<int>(pixels / KRTUIManager::instance->GetCanvasScaleFactor().y);
}

void KRTBannerAd::Wake() {
    if (parts.internalAdButton) Listen(parts.internalAdButton->onClick, [this] { OnInternalAdButtonPressed(); });
}

void KRTBannerAd::Show(std::shared_ptr<const KRTInternalBannerAdDefinition> argDefinitionToShow) {
    internalAdDefinition = std::move(argDefinitionToShow);
    const auto height = static_cast<float>(GetUIAdjustedHeight());
    GetNode().SetLocalScale({1.0f, 1.0f, 1.0f});
    if (parts.internalAdButton) parts.internalAdButton->GetNode().SetActive(internalAdDefinition != nullptr);
    if (internalAdDefinition && parts.internalAdImage) {
        parts.internalAdImage->SetSprite(internalAdDefinition->image.sprite);
        const float shown = height * INTERNAL_BANNER_SCALE;
        parts.internalAdImage->GetRect().SetSize({shown * INTERNAL_BANNER_ASPECT_RATIO, shown});
    }
    if (parts.spacer) parts.spacer->SetMin(Axis::Vertical, height);
}

void KRTBannerAd::Hide(bool argResetHeight) {
    if (parts.internalAdButton) parts.internalAdButton->GetNode().SetActive(false);
    if (!argResetHeight) return;
    GetNode().SetLocalScale({1.0f, 0.0f, 1.0f});
    if (parts.spacer) parts.spacer->SetMin(Axis::Vertical, 0.0f);
}

void KRTBannerAd::OnInternalAdButtonPressed() {
    if (!internalAdDefinition) return;
    if (KRTAdManager::instance) KRTAdManager::instance->HandleInternalBannerAdClicked(*internalAdDefinition);
    if (!internalAdDefinition->androidClickUrl.empty()) TheProgram().OpenAddress(internalAdDefinition->androidClickUrl);
}

Ref<KRTBannerAd> BannerStripTemplate(const Build& argColumn) {
    constexpr float kBeyondScreen = 600.0f;  // extends the strip behind notches and round corners
    constexpr Vec2 kWordmark{612.0f, 68.0f};
    const auto height = static_cast<float>(KRTBannerAd::GetUIAdjustedHeight());
    const Build strip = argColumn.Add("banner", Flowing({.min = {-1.0f, height}, .flexible = {1.0f, -1.0f}}));
    strip.Picture("strip", Fill({.left = -kBeyondScreen, .right = -kBeyondScreen, .top = -kBeyondScreen}),
                  {.sprite = "banner_strip"});
    strip.Picture("wordmark", Center(kWordmark), {.sprite = "wordmark", .catchesTouches = false});
    const auto advertisement = strip.Picture("advertisement", Center(Vec2()), {});
    advertisement.Hidden();
    return strip.Attach<KRTBannerAd>(
        {.spacer = strip.GetNode().Get<LayoutElement>(),
         .internalAdButton = advertisement.Attach<KRTButton>({.button = {.target = advertisement}}),
         .internalAdImage = advertisement});
}

}  // namespace KRT
