#pragma once

#include "app/storage.h"

namespace KRT {

// Counts the full-screen ads that have been shown.
class KRTAdCounts final : public KRTISaveable {
public:
    void CountAd();  // called when an ad of any type starts

    int adsShownInSession = 0;
    int adsShownToday = 0;
    int adsShownLifetime = 0;
    int interstitialAdsShownLifetime = 0;
    int paidInterstitialAndRVAdsShownLifetime = 0;  // without the publisher's own ads

    void SaveMyData(KRTIStorageWriter& argWriter) override;
    void LoadMyData(KRTIStorageReader& argReader) override;

private:
    void CheckIfDateRolledOver();

    DateTime lastDayAdsShown;
};

}  // namespace KRT
