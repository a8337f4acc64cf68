#pragma once

#include "app/analytics_event.h"
#include "services/ads/ad_manager.h"

#include <string>

namespace KRT {

// What an event may tell of ads: whose they are, of which kind, and how the phone is connected.
class KRTAdAnalyticEvents {
public:
    KRTAdAnalyticEvents() = delete;

    static AnalyticsTexts GetAdMetaData(KRTAdManager::AdType argAdType);      // of the one on the screen
    static AnalyticsTexts GetLastAdMetaData(KRTAdManager::AdType argAdType);  // of the last ones of either kind
    static std::string GetConnectionType();
};

}  // namespace KRT
