#pragma once

#include "game/hud/game_ui_manager.h"
#include "game/managers/analytics_events.h"
#include "game/written_events.h"
#include "main/whole_game.h"
#include "screens/menus/list_view_controller.h"

#include <algorithm>
#include <string>
#include <vector>

namespace Tessaron {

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
