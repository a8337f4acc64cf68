#pragma once

#include "app/storage.h"

namespace KRT {

// How many ads over the whole screen have been shown.
class KRTAdCounts final : public KRTISaveable {
public:
    // One has begun. Paid are those of other companies, not the makers' own.
    void CountAd();
    void CountInterstitial(bool argIsPaid);
    void CountPaid() { ++paidInterstitialAndRVAdsShownLifetime; }

    int adsShownInSession = 0;
    int adsShownToday = 0;
    int adsShownLifetime = 0;
    int interstitialAdsShownLifetime = 0;
    int paidInterstitialAndRVAdsShownLifetime = 0;

    void SaveMyData(KRTIStorageWriter& argWriter) override;
    void LoadMyData(KRTIStorageReader& argReader) override;

private:
    void CheckIfDateRolledOver();

    DateTime lastDayAdsShown;
};

}  // namespace KRT
