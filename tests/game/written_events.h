#pragma once

#include "app/analytics_event.h"

#include <string>
#include <vector>

namespace Tessaron {

// An event log that keeps each event as a line of text: its name and its parameters.
struct WrittenEvents : Tracked, KRTIEventLog {
    void LogEvent(std::unique_ptr<KRTIAnalyticsEvent> argEvent) override {
        const auto* event = dynamic_cast<const KRTITreasureDataEvent*>(argEvent.get());
        if (!event) return;
        Json parameters = Json::MakeObject();
        event->FillTreasureDataParams(parameters);
        lines.push_back(event->TdEventName() + (parameters.Size() > 0 ? " " + parameters.Write() : ""));
    }
    void PopulateAllTreasureDataParameters(Json&) const override {}

    std::vector<std::string> lines;
};

}  // namespace Tessaron
