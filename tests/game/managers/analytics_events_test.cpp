#include "game/managers/analytics_events.h"

#include <gtest/gtest.h>

namespace Tessaron {
namespace {

using Events = TessaronAnalyticsEvents;

struct Log : KRTIEventLog, Tracked {
    Log() { instance = this; }
    void LogEvent(std::unique_ptr<KRTIAnalyticsEvent> argEvent) override {
        names += dynamic_cast<const KRTIAppsFlyerEvent&>(*argEvent).AppsFlyerEventName() + " ";
    }
    void PopulateAllTreasureDataParameters(Json&) const override {}
    std::string names;
};

TEST(AdEvents, ReportTypeAndRevenueOfAnAd) {
    struct Case {
        Events::AdData data;
        const char *type, *revenue, *source;
    };
    for (const Case& row : {
             Case{{{"price", "2500"}, {"td_session_event", "Rewarded"}}, "RWD", "2.5", "price"},
             Case{{{"pricefloor", "800"}, {"td_session_event", "Ad"}}, "INT", "0.8", "floor"},
             Case{{{"price", "2000"}, {"pricefloor", "0"}, {"tier", "Internal"}}, "CP", "2.", "price"},
             Case{{{"price", "12 dollars"}, {"td_session_event", "Banner"}}, "BAN", "0.", "None"},
             Case{{{"price", "1,234.5"}}, "INT", "1.2345", "price"},
             Case{{{"price", " $1,234,500+"}}, "INT", "1234.5", "price"},
             Case{{{"price", "2.5E+3"}}, "INT", "2.5", "price"},
             Case{{{"price", "1.234,5"}}, "INT", "0.", "None"},
             Case{{{"price", "$"}}, "INT", "0.", "None"},
             Case{{{"price", "inf"}}, "INT", "0.", "None"},
             Case{{{"price", "1e999"}}, "INT", "0.", "None"},
         }) {
        AnalyticsParameters parameters;
        Events::AppsFlyerAdDataLog(row.data).FillAppsFlyerParams(parameters);
        EXPECT_EQ(parameters["af_adrev_ad_type"], row.type);
        EXPECT_EQ(parameters["af_revenue"], row.revenue);
        EXPECT_EQ(parameters["revenue_source"], row.source) << row.data.front().second;
    }
}

TEST(AdEvents, LogAClickBeforeTheView) {
    Log log;
    KRTIEventLog::Log<Events::AppsFlyerAdDataLog>(Events::AdData{{"clicked", "Y"}});
    EXPECT_EQ(log.names, "af_ad_click af_ad_view ");
}

}  // namespace
}  // namespace Tessaron
