#pragma once

#include "services/ads/banner_ad.h"
#include "ui/multi_layout_ui.h"

#include <memory>

namespace QDZ {

// Base class of screens that cover the table, or on tablets a part of it. Layouts that set parts.bannerAd have space
// for a banner.
template <typename Elements>
class QDZBannerScreen : public KRTMultiLayoutView<Elements, KRTIDimmableView, KRTIFullScreenCover>,
                        public KRTIBannerAdDisplayer {
public:
    using Base = KRTMultiLayoutView<Elements, KRTIDimmableView, KRTIFullScreenCover>;
    using Base::Base;

    bool IsCovering() const override { return Base::IsCovering(); }
    bool ShouldDoSafeAreaDim() const override { return false; }  // the table stays visible behind notches and corners

    bool ShouldShowBannerAd() const override {
        const Elements* shown = this->CurrentlyDisplayedElement();
        return shown && shown->parts.bannerAd;
    }
    BVBannerAdPosition GetBannerAdPosition() const override { return BVBannerAdPosition::TopCenter; }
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
