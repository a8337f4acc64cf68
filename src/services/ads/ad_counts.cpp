#include "services/ads/ad_counts.h"

#include "foundation/date_functions.h"

namespace KRT {

namespace {

using DateTimeExtensions::ToCalendarDay;

constexpr const char* kLastDay = "ADMANAGER_lastDayAdShown";
constexpr const char* kToday = "ADMANAGER_adsShownToday";
constexpr const char* kLifetime = "ADMANAGER_adsShownLifetime";
constexpr const char* kInterstitials = "ADMANAGER_interstitialAdsShownLifetime";
constexpr const char* kPaid = "ADMANAGER_paidInterstitialAndRVAdsShownLifetime";
constexpr const char* kAreKindsCounted = "ADMANAGER_paidInterstitialAdsMigrationComplete";

}  // namespace

void KRTAdCounts::CountAd() {
    CheckIfDateRolledOver();
    ++adsShownInSession;
    ++adsShownToday;
    ++adsShownLifetime;
}

void KRTAdCounts::CheckIfDateRolledOver() {
    const DateTime today = ToCalendarDay(KRTDateTime::Today());
    if (lastDayAdsShown == today) return;
    adsShownToday = 0;
    lastDayAdsShown = today;
}

void KRTAdCounts::SaveMyData(KRTIStorageWriter& argWriter) {
    argWriter.SetDateTime(kLastDay, lastDayAdsShown);
    argWriter.SetInt(kToday, adsShownToday);
    argWriter.SetInt(kLifetime, adsShownLifetime);
    argWriter.SetInt(kInterstitials, interstitialAdsShownLifetime);
    argWriter.SetInt(kPaid, paidInterstitialAndRVAdsShownLifetime);
    argWriter.SetBool(kAreKindsCounted, true);
}

void KRTAdCounts::LoadMyData(KRTIStorageReader& argReader) {
    lastDayAdsShown = ToCalendarDay(argReader.GetDateTime(kLastDay, DateTime::kMinValue));
    adsShownToday = argReader.GetInt(kToday, 0);
    CheckIfDateRolledOver();
    adsShownLifetime = argReader.GetInt(kLifetime, 0);
    interstitialAdsShownLifetime = argReader.GetInt(kInterstitials, 0);
    paidInterstitialAndRVAdsShownLifetime = argReader.GetInt(kPaid, 0);
    // Earlier versions did not count the types separately, and showed almost only paid interstitials.
    if (!argReader.GetBool(kAreKindsCounted, false)) {
        interstitialAdsShownLifetime = paidInterstitialAndRVAdsShownLifetime = adsShownLifetime;
    }
}

}  // namespace KRT
