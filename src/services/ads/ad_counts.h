#pragma once

#include "app/storage.h"

namespace KRT {

// How many ads over the whole screen have been shown.
class KRTAdCounts final : public KRTISaveable {
public:
    void CountAd();  // of any kind, when it begins

    int adsShownInSession = 0;
    int adsShownToday = 0;
    int adsShownLifetime = 0;
    int interstitialAdsShownLifetime = 0;
    int paidInterstitialAndRVAdsShownLifetime = 0;  // by other companies than the makers

    void SaveMyData(KRTIStorageWriter& argWriter) override;
    void LoadMyData(KRTIStorageReader& argReader) override;

private:
    void CheckIfDateRolledOver();

    DateTime lastDayAdsShown;
};

}  // namespace KRT
