#include "features/events/objective_display.h"

#include "features/events/deal_objective.h"
#include "localization/localization.h"

#include <algorithm>
#include <array>

namespace QDZ {

namespace {

using Display = QDZObjectiveHeaderDisplayBaseSO;

}  // namespace

std::span<const Display> Display::All() {
    static const std::array<Display, 6> kDisplays{{{"description", false, Progress::None},
                                                   {"image", true, Progress::None},
                                                   {"stat", false, Progress::Count},
                                                   {"time", false, Progress::Time},
                                                   {"imageStat", true, Progress::Count},
                                                   {"imageTime", true, Progress::Time}}};
    return kDisplays;
}

const Display* Display::Find(std::string_view argName) {
    const auto found = std::ranges::find(All(), argName, &Display::name);
    return found == All().end() ? nullptr : &*found;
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
    // With a picture, an achieved goal never shows more than its target.
    return text::Format("{0}/{1}", hasImage ? argGoal.GetProgressCurValue() : value, maximum);
}

}  // namespace QDZ
