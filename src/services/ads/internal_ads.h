#pragma once

#include "platform/base/families.h"

#include <optional>
#include <string>
#include <vector>

namespace KRT {

// The house's own ads, in the format of the advertising library.

struct KRTInternalAd {
    std::string creative, lcreative, lcreativeTablet;  // portrait, landscape, landscape on tablets
    std::string clickurl, altclickurl;
};

struct KRTInternalRewardedVideoAd {
    std::string creative, clickurl;
};

template <typename Ad>
struct KRTInternalAdsConfig {
    std::string appName;
    std::optional<Ad> adBaseData = {};  // without it, the ad is skipped
    std::string kochavaurl = {}, impressionUrl = {};
};

struct KRTInternalAdsConfigs {
    std::vector<KRTInternalAdsConfig<KRTInternalAd>> ads;
    std::vector<KRTInternalAdsConfig<KRTInternalRewardedVideoAd>> videoAds;

    // Return {"ads": [...]} and {"videos": [...]}, or an empty text if there are no ads.
    std::string ToImageAdsJSONString() const;
    std::string ToVideoAdsJSONString() const;
};

}  // namespace KRT
