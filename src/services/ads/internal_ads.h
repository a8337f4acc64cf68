#pragma once

#include "platform/base/families.h"

#include <optional>
#include <string>
#include <vector>

namespace KRT {

// The house's own ads, as the advertising library wants them told.

struct KRTInternalAd {
    std::string creative, lcreative, lcreativeTablet;  // upright, on its side, and there on a tablet
    std::string clickurl, altclickurl;
};

struct KRTInternalRewardedVideoAd {
    std::string creative, clickurl;
};

template <typename Ad>
struct KRTInternalAdsConfig {
    std::string appName;
    std::optional<Ad> adBaseData = {};  // without it the ad is left out
    std::string kochavaurl = {}, impressionUrl = {};
};

struct KRTInternalAdsConfigs {
    std::vector<KRTInternalAdsConfig<KRTInternalAd>> ads;
    std::vector<KRTInternalAdsConfig<KRTInternalRewardedVideoAd>> videoAds;

    // {"ads": [...]} and {"videos": [...]}; empty without any.
    std::string ToImageAdsJSONString() const;
    std::string ToVideoAdsJSONString() const;
};

}  // namespace KRT
