#pragma once

#include "game/hud/game_ui_manager.h"
#include "game/managers/analytics_events.h"
#include "main/whole_game.h"

#include <algorithm>
#include <string>
#include <vector>

namespace Tessaron {

// Writes down what the game counts.
struct WrittenEvents : Tracked, KRTIEventLog {
    void LogEvent(std::unique_ptr<KRTIAnalyticsEvent> argEvent) override {
        const auto& event = dynamic_cast<const KRTITreasureDataEvent&>(*argEvent);
        Json parameters = Json::MakeObject();
        event.FillTreasureDataParams(parameters);
        lines.push_back(event.TdEventName() + (parameters.Size() > 0 ? " " + parameters.Write() : ""));
    }
    void PopulateAllTreasureDataParameters(Json&) const override {}

    std::vector<std::string> lines;
};

class SettingsMenuTest : public WholeGameTest {
protected:
    void Open() {
        UI().DismissAllViewsImmediately();
        UI().ShowSettingsMenu();
        run->StepSeconds(0.5);
        KRTIEventLog::instance = &events;
    }
    std::vector<QDZListViewEntryBase*> Rows() const {
        std::vector<QDZListViewEntryBase*> rows;
        Shown().ForEachEntryView([&](QDZListViewEntryBase& argRow) { rows.push_back(&argRow); });
        return rows;
    }
    void PressRow(const std::string& argID, float argAcross = 0.1f) {
        events.lines.clear();
        const auto rows = Rows();
        const auto row = std::ranges::find(rows, argID, [](const auto* argRow) { return argRow->DataModel()->ID; });
        ASSERT_NE(row, rows.end()) << argID;
        Shown().FocusOnEntry(**row, 0.0f);
        run->Step(3);
        run->Tap(UI().GetUiCamera().WorldToScreen((*row)->GetRect().WorldPoint({argAcross, 0.5f})).XY());
        run->StepSeconds(0.5);
    }
    static QDZListViewElements& Shown() { return *UI().SettingsMenu()->CurrentlyDisplayedElement(); }
    static std::vector<std::string> Selected(const std::string& argName) {
        return {"SettingSelected {\"parameter_settingselection\":\"" + argName + "\"}"};
    }

    WrittenEvents events;
};

}  // namespace Tessaron
