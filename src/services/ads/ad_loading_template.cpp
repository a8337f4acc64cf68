#include "services/ads/ad_loading_template.h"

#include "services/ads/ad_manager.h"
#include "ui/kit_controls.h"

namespace KRT {

namespace {

constexpr Color kDimmed{0.0f, 0.0f, 0.0f, 0.6f};

// Blocks all touches while the advertising library prepares an ad.
Ref<Component> AdLoadingTemplate(Build argAt) {
    const auto screen = argAt.Picture("adLoading", Fill(), {.sprite = "white", .color = kDimmed});
    kit::Spinner(screen, "spinner", Center({160, 160}));
    return screen;
}

}  // namespace

const Template<Component> kAdLoadingTemplate(KRTAdManager::AD_LOADING_LOCATION, AdLoadingTemplate);

}  // namespace KRT
