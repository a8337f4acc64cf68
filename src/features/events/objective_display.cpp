#include "features/events/objective_display.h"

#include "features/events/deal_objective.h"
#include "localization/localization.h"

#include <algorithm>
#include <array>
#include <utility>

namespace QDZ {

namespace {

using Display = QDZObjectiveHeaderDisplayBaseSO;

const std::array<std::pair<std::string_view, Display>, 6> kDisplays{{
    {"description", {false, Display::Progress::None}},
    {"image", {true, Display::Progress::None}},
    {"stat", {false, Display::Progress::Count}},
    {"time", {false, Display::Progress::Time}},
    {"imageStat", {true, Display::Progress::Count}},
    {"imageTime", {true, Display::Progress::Time}},
}};

}  // namespace

const Display* Display::Find(std::string_view argName) {
    const auto* found = std::ranges::find(kDisplays, argName, [](const auto& argEntry) { return argEntry.first; });
    return found == kDisplays.end() ? nullptr : &found->second;
}

std::string Display::GetGoalDisplayDescription(const QDZObjectiveGoal& argGoal) const {
    return argGoal.GetGoalDisplayDescription();
}

std::string Display::GetProgressText(const QDZObjectiveGoal& argGoal) const {
    const int value = argGoal.GetProgressCurValue(true);
    const int maximum = argGoal.GetProgressMaxValue();
    switch (progress) {
        case Progress::None:
            return {};
        case Progress::Time:
            return KRTLocalization::ToTimeString(std::max(maximum - value, 0));
        case Progress::Count:
            break;
    }
    if (maximum <= 0) return std::to_string(value);
    // Beside a picture a goal that is reached shows no more than it asked for.
    return text::Format("{0}/{1}", hasImage ? argGoal.GetProgressCurValue() : value, maximum);
}

}  // namespace QDZ
