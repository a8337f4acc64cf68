#pragma once

#include "app/analytics_event.h"

namespace QDZ::QDZLeaguesAnalyticsEvents {

struct QDZLeaguesAdvanceEvent : KRTTreasureDataEventBase {
    QDZLeaguesAdvanceEvent() : KRTTreasureDataEventBase("LeaguesAdvance") {}
};
struct QDZLeaguesHubShowEvent : KRTFlurryTdEventBase {
    QDZLeaguesHubShowEvent() : KRTFlurryTdEventBase("LeaguesHubShow") {}
};
struct QDZLeaguesFTUEShowEvent : KRTFlurryTdEventBase {
    QDZLeaguesFTUEShowEvent() : KRTFlurryTdEventBase("LeaguesFTUEShow") {}
};
struct QDZLeaguesLevelUpShownEvent : KRTFlurryTdEventBase {
    QDZLeaguesLevelUpShownEvent() : KRTFlurryTdEventBase("LeaguesLevelUpShown") {}
};
struct QDZLeaguesLevelUpClickEvent : KRTFlurryTdEventBase {
    QDZLeaguesLevelUpClickEvent() : KRTFlurryTdEventBase("LeaguesLevelUpClick") {}
};

}  // namespace QDZ::QDZLeaguesAnalyticsEvents
