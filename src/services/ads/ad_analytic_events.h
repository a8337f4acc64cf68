#pragma once

#include "app/analytics_event.h"
#include "services/ads/ad_manager.h"

#include <string>

namespace KRT {

// Analytics parameters that describe an ad: its network, its type, and how the phone is connected.
class KRTAdAnalyticEvents {
public:
    KRTAdAnalyticEvents() = delete;

    static AnalyticsParameters GetAdMetaData(KRTAdManager::AdType argAdType);      // of the current ad
    static AnalyticsParameters GetLastAdMetaData(KRTAdManager::AdType argAdType);  // of the last ads of both types
    static std::string GetConnectionType();
};

}  // namespace KRT
