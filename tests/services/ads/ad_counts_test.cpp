#include "services/ads/ad_counts.h"

#include "app/dictionary_storage.h"
#include "support/fixed_time.h"
#include "support/time_zone.h"

#include <gtest/gtest.h>

namespace KRT {
namespace {

TEST(AdCounts, RestartEveryDay) {
    FixedTime clock(DateTime(2024, 3, 7, 12));
    KRTAdCounts counts;
    counts.CountAd();
    counts.CountAd();
    KRTDictionaryStorage saved;
    counts.SaveMyData(saved);
    clock.now = DateTime(2024, 3, 8, 12);
    KRTAdCounts loaded;
    loaded.LoadMyData(saved);
    EXPECT_EQ(loaded.adsShownToday, 0);
    EXPECT_EQ(loaded.adsShownLifetime, 2);
    counts.CountAd();
    EXPECT_EQ(counts.adsShownToday, 1) << "also if the game is running at midnight";
    EXPECT_EQ(counts.adsShownInSession, 3);
}

TEST(AdCounts, AreKeptWhenTravellingWestOnTheSameDay) {
    const FixedTime clock(DateTime(2024, 3, 7, 12, 0, 0, DateTime::Kind::Utc));
    KRTAdCounts counts;
    KRTDictionaryStorage saved;
    {
        const Zone zone("CET-1");
        counts.CountAd();
        counts.SaveMyData(saved);
    }
    const Zone zone("EST5");
    counts.LoadMyData(saved);
    EXPECT_EQ(counts.adsShownToday, 1);
}

TEST(AdCounts, IncludeAdsCountedBeforeTypesWereDistinguished) {
    KRTDictionaryStorage saved;
    saved.SetInt("ADMANAGER_adsShownLifetime", 12);
    KRTAdCounts counts;
    counts.LoadMyData(saved);
    counts.CountAd();
    ++counts.interstitialAdsShownLifetime;
    counts.SaveMyData(saved);
    counts.LoadMyData(saved);
    EXPECT_EQ(counts.adsShownLifetime, 13);
    EXPECT_EQ(counts.interstitialAdsShownLifetime, 13);
    EXPECT_EQ(counts.paidInterstitialAndRVAdsShownLifetime, 12);
}

}  // namespace
}  // namespace KRT
