#pragma once

#include "services/ads/banner_ad.h"
#include "ui/multi_layout_ui.h"

#include <memory>

namespace QDZ {

// A screen that covers the table, all of it or on tablets a part, and has room for a banner in those of its variants
// that name one (parts.bannerAd).
template <typename Elements>
class QDZBannerScreen : public KRTMultiLayoutView<Elements, KRTIDimmableView, KRTIFullScreenCover>,
                        public KRTIBannerAdDisplayer {
public:
    using Base = KRTMultiLayoutView<Elements, KRTIDimmableView, KRTIFullScreenCover>;
    using Base::Base;

    bool IsCovering() const override { return Base::IsCovering(); }
    bool ShouldDoSafeAreaDim() const override { return false; }  // the table goes on behind notches and round corners

    bool ShouldShowBannerAd() const override {
        const Elements* shown = this->CurrentlyDisplayedElement();
        return shown && shown->parts.bannerAd;
    }
    KRTAdManager::BannerAdPosition GetBannerAdPosition() const override {
        return KRTAdManager::BannerAdPosition::TopCenter;
    }
    void ShowBannerAd(std::shared_ptr<const KRTInternalBannerAdDefinition> argDefinition) override {
        this->ForEachLayout([&](const Elements& argElements) {
            if (argElements.parts.bannerAd) argElements.parts.bannerAd->Show(argDefinition);
        });
    }
    void HideBannerAd() override {
        this->ForEachLayout([](const Elements& argElements) {
            if (argElements.parts.bannerAd) argElements.parts.bannerAd->Hide(true);
        });
    }
};

}  // namespace QDZ
