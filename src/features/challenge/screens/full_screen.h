#pragma once

#include "services/ads/banner_ad.h"
#include "ui/multi_layout_ui.h"

namespace QDZ {

// What the calendar and the trophy room have in common: they cover the table, have room for a banner where their
// variant says so, and are left through delOnDoneButtonPressed.
template <typename Elements>
class QDZChallengeFullScreen : public KRTMultiLayoutView<Elements, KRTIDimmableView, KRTIFullScreenCover>,
                               public KRTIBannerAdDisplayer {
public:
    using Base = KRTMultiLayoutView<Elements, KRTIDimmableView, KRTIFullScreenCover>;
    using Base::Base;

    Action delOnDoneButtonPressed;  // by its button or the back key

    bool IsCovering() const override { return Base::IsCovering(); }
    bool OnlyDimTablet() const override { return true; }
    bool ShouldDoSafeAreaDim() const override { return false; }
    bool HandleBackButtonPressed() override {
        delOnDoneButtonPressed();
        return true;
    }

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
