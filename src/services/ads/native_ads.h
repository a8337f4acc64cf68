#pragma once

#include "platform/draw/texture.h"
#include "services/ads/revlane/client.h"

#include <memory>
#include <optional>
#include <string>

namespace KRT {

class KRTAdManager;

// Ads that the game lays out itself, one at a time, and when the next one is due. This one is for a game without ads:
// there never is any.
class KRTNativeAds {
public:
    virtual ~KRTNativeAds() = default;

    // --- How often: every few games ---
    virtual bool displaying() const { return false; }  // one is due
    virtual void IncrementGamesPlayed() {}
    virtual void DecrementGamesPlayed() {}
    virtual void ResetGameCounter() {}

    // --- The ad ---
    virtual void SetupNativeAd() {}     // once, for the first to be loaded
    virtual void RetrieveNativeAd() {}  // the next one, where none is held
    virtual void DismissNativeAd() {}
    virtual const NativeAd* HeldAd() const { return nullptr; }
    virtual std::shared_ptr<Texture> iconImage() { return nullptr; }
    virtual std::shared_ptr<Texture> privacyImage() { return nullptr; }

    virtual void AdClicked() {}
    virtual void PrivacyButtonClicked() {}
    virtual bool nativeAdWasClicked() const { return false; }
    bool nativeAdWasShown = false;  // and counted
};

// Those of the advertising library.
class KRTNativeAdsRL2 final : public KRTNativeAds, public Tracked {
public:
    explicit KRTNativeAdsRL2(KRTAdManager& argAds);  // must outlive it

    bool displaying() const override { return gameCount >= frequency; }
    void IncrementGamesPlayed() override { ++gameCount; }
    void DecrementGamesPlayed() override { --gameCount; }
    void ResetGameCounter() override { gameCount = 1; }

    void SetupNativeAd() override;
    void RetrieveNativeAd() override;
    void DismissNativeAd() override;
    const NativeAd* HeldAd() const override { return ad ? &*ad : nullptr; }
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
    std::shared_ptr<Texture> icon, privacy;  // once they have been asked for
};

}  // namespace KRT
