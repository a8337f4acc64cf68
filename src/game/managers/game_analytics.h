#pragma once

#include "foundation/dynamic_pair.h"
#include "services/analytics/standard_analytics_manager.h"

#include <memory>
#include <vector>

namespace Tessaron {

// Counts what happens in this game. What every event tells the data warehouse about the player is the list in
// game_analytics.cpp.
class TessaronAnalyticsManager : public QDZStandardAnalyticsManager {
public:
    void PopulateAllTreasureDataParameters(Json& argParameters) const override;

    // For those who help a player: whether the data warehouse knows something, and under which names.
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
