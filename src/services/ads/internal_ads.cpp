#include "services/ads/internal_ads.h"

#include "foundation/json.h"

namespace KRT {

namespace {

Json ToJson(const KRTInternalAd& argAd) {
    return Json::Object{{"creative", argAd.creative},
                        {"lcreative", argAd.lcreative},
                        {"lcreativeTablet", argAd.lcreativeTablet},
                        {"clickurl", argAd.clickurl},
                        {"altclickurl", argAd.altclickurl}};
}

Json ToJson(const KRTInternalRewardedVideoAd& argAd) {
    return Json::Object{{"creative", argAd.creative}, {"clickurl", argAd.clickurl}};
}

template <typename Ad>
std::string Write(const char* argName, const std::vector<KRTInternalAdsConfig<Ad>>& argAds) {
    if (argAds.empty()) return "";
    Json list = Json::MakeArray();
    for (const KRTInternalAdsConfig<Ad>& config : argAds) {
        if (!config.adBaseData) continue;
        Json ad = ToJson(*config.adBaseData);
        ad.Set("kochavaurl", config.kochavaurl).Set("impurl", config.impressionUrl);
        list.Add(std::move(ad));
    }
    return Json::MakeObject().Set(argName, std::move(list)).Write();
}

}  // namespace

std::string KRTInternalAdsConfigs::ToImageAdsJSONString() const {
    return Write("ads", ads);
}

std::string KRTInternalAdsConfigs::ToVideoAdsJSONString() const {
    return Write("videos", videoAds);
}

}  // namespace KRT
