#pragma once

#include "platform/draw/texture.h"
#include "services/ads/revlane/client.h"

#include <memory>
#include <optional>
#include <string>

namespace KRT {

class KRTAdManager;

// Native ads, which the game lays out itself: contains the current one and determines when the next one is due. This
// base class is for games without ads.
class KRTNativeAds {
public:
    virtual ~KRTNativeAds() = default;

    // --- How often: every few games ---
    virtual bool displaying() const { return false; }  // true if an ad is due
    virtual void IncrementGamesPlayed() {}
    virtual void DecrementGamesPlayed() {}
    virtual void ResetGameCounter() {}

    // --- The ad ---
    virtual void SetupNativeAd() {}     // requests the first ad; further calls have no effect
    virtual void RetrieveNativeAd() {}  // gets the next ad if there is no current one
    virtual void DismissNativeAd() {}
    virtual const NativeAd* CurrentAd() const { return nullptr; }
    virtual std::shared_ptr<Texture> iconImage() { return nullptr; }
    virtual std::shared_ptr<Texture> privacyImage() { return nullptr; }

    virtual void AdClicked() {}
    virtual void PrivacyButtonClicked() {}
    virtual bool nativeAdWasClicked() const { return false; }
    bool nativeAdWasShown = false;  // true once the current ad has been shown and counted
};

// Native ads of the advertising library.
class KRTNativeAdsRL2 final : public KRTNativeAds, public Tracked {
public:
    explicit KRTNativeAdsRL2(KRTAdManager& argAds);  // argAds must outlive this object

    bool displaying() const override { return gameCount >= frequency; }
    void IncrementGamesPlayed() override { ++gameCount; }
    void DecrementGamesPlayed() override { --gameCount; }
    void ResetGameCounter() override { gameCount = 1; }

    void SetupNativeAd() override;
    void RetrieveNativeAd() override;
    void DismissNativeAd() override;
    const NativeAd* CurrentAd() const override { return ad ? &*ad : nullptr; }
    std::shared_ptr<Texture> iconImage() override;
    std::shared_ptr<Texture> privacyImage() override;

    void AdClicked() override;
    void PrivacyButtonClicked() override;
    bool nativeAdWasClicked() const override { return wasClicked; }

private:
    KRTAdManager& ads;
    int frequency;
    int gameCount;
    bool isSetUp = false;
    bool wasClicked = false;
    std::optional<NativeAd> ad;
    std::shared_ptr<Texture> icon, privacy;  // decoded on first use
};

}  // namespace KRT
