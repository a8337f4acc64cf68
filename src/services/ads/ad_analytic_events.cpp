#include "services/ads/ad_analytic_events.h"

#include "app/device.h"
#include "platform/device/profile.h"

#include <array>

namespace KRT {

namespace {

using AdType = KRTAdManager::AdType;

void AddKindAndConnection(AdType argAdType, AnalyticsParameters& argTexts) {
    constexpr std::array kNames{"Interstitial", "Rewarded", "Banner", "Native"};
    argTexts["display_type"] = kNames.at(static_cast<std::size_t>(argAdType));
    argTexts["connectionType"] = KRTAdAnalyticEvents::GetConnectionType();
}

}  // namespace

AnalyticsParameters KRTAdAnalyticEvents::GetAdMetaData(AdType argAdType) {
    AnalyticsParameters texts;
    const KRTAdManager* ads = KRTAdManager::instance.Get();
    if (ads && argAdType == AdType::Rewarded) {
        texts["AdNet"] = ads->CurrentRewardedAdNetwork();
        texts["AdSource"] = ads->CurrentRewardedAdSource();
    } else if (ads && argAdType == AdType::Interstitial) {
        texts["AdNet"] = ads->GetLastDisplayAdNetworkName();
    }
    AddKindAndConnection(argAdType, texts);
    return texts;
}

AnalyticsParameters KRTAdAnalyticEvents::GetLastAdMetaData(AdType argAdType) {
    AnalyticsParameters texts;
    if (const KRTAdManager* ads = KRTAdManager::instance.Get()) {
        texts["last_display_network"] = ads->GetLastDisplayAdNetworkName();
        texts["LastRewardedAdNetworkName"] = ads->LastRewardedAdNetwork();
        texts["LastRewardedAdSourceName"] = ads->LastRewardedAdSource();
    }
    AddKindAndConnection(argAdType, texts);
    return texts;
}

std::string KRTAdAnalyticEvents::GetConnectionType() {
    if (!KRTUtil::IsInternetAvailable()) return "notreachable";
    return TheDevice().usesMobileData ? "mobile" : "wireless";
}

}  // namespace KRT
