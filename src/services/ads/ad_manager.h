#pragma once

#include "app/ad_services.h"
#include "app/singleton.h"

namespace KRT {

// Shows ads and has the remote parameters, as far as the application manager knows it.
class KRTAdManager : public KRTSingletonManagerBehaviour<KRTAdManager>, public KRTIAdServices {
public:
    using KRTSingletonBehaviour<KRTAdManager>::instance;

    virtual void InitializeAds(bool argDoLoadAds) = 0;
    virtual void SetAdAudioEnabled(bool argIsEnabled) = 0;
    // An ad over the whole screen. Calls back once: when it has closed, or when there was none to show.
    virtual void DisplayAd(Action argOnStarted, Action argOnFinished, Action argOnNoAd) = 0;

    // A banner over the game, where the screen leaves room for it. A manager that has none leaves these alone.
    enum class BannerAdPosition {
        TopLeft,
        TopCenter,
        TopRight,
        Centered,
        BottomLeft,
        BottomCenter,
        BottomRight,
    };
    virtual bool AreAdsEnabled() const { return true; }
    virtual void ShowBannerAd(BannerAdPosition /*argPosition*/) {}
    virtual void DismissBannerAd() {}

    // The phone's own question whether ads may follow the player. Phones without one never answer.
    virtual void ShowTrackingPopup() {}
    virtual void RegisterOnTrackingPopupCompleteCB(const Action& /*argCallback*/) {}  // once; an equal one waits once

protected:
    void RegisterInstance() override {
        KRTSingletonManagerBehaviour::RegisterInstance();
        if (instance == this) KRTIAdServices::instance = this;
    }
};

}  // namespace KRT
