#pragma once

#include "foundation/dynamic_pair.h"
#include "services/analytics/standard_analytics_manager.h"

#include <memory>
#include <vector>

namespace Tessaron {

// Reports what happens in this game. The parameters that all events send to Treasure Data are listed in
// game_analytics.cpp.
class TessaronAnalyticsManager : public QDZStandardAnalyticsManager {
public:
    void PopulateAllTreasureDataParameters(Json& argParameters) const override;

    // Information for customer support: whether Treasure Data is enabled, and its IDs of the player and the session.
    std::vector<std::shared_ptr<const KRTIKeyValuePair>> CustomerServiceTreasureDataMetaData();

protected:
    void RegisterGameSystemAnalytics() override;
    std::unique_ptr<QDZConversionValueAnalytics> CreateConversionAnalytics() const override;

private:
    void RegisterAdManagerAnalytics();
    void RegisterCrossPromoManagerAnalytics();
    void RegisterPromptAnalytics();
    void HandleAdImpression();
};

}  // namespace Tessaron
