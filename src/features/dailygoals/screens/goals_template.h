#pragma once

#include "features/dailygoals/screens/goals_elements.h"
#include "platform/scene/build.h"

namespace QDZ {

// Parts of the goals screen and its tutorial. Sizes are in phone units.
inline constexpr Vec2 kGoalsRow{1856.0f, 416.0f};
inline constexpr Vec2 kGoalCard{1838.0f, 484.0f};  // without its lip
inline constexpr float kGoalCardLip = 18.0f;
inline constexpr Color kGoalsRowWithBonus = Color::Hex(0xECBC56);

struct GoalsRow {
    Build root;
    Ref<Image> background;
    Ref<CanvasGroup> openLine = {};
    std::vector<QDZGoalPlace> places = {};
    QDZGoalPlace bonus = {};
    std::vector<Ref<Label>> bonusAmounts = {};
    Ref<Node> bonusCoin = {};
};
GoalsRow GoalsRowTemplate(const Build& argAt, const Place& argPlace, int argSlots);

Ref<QDZGoalView> GoalViewTemplate(const Build& argAt, const Place& argPlace, int argSlot);

}  // namespace QDZ
