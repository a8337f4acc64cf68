#include "features/dailygoals/goals_manager.h"
#include "features/dailygoals/screens/goals_template.h"
#include "features/dailygoals/screens/goals_tutorial.h"
#include "localization/loc_string.h"
#include "localization/localization.h"

namespace QDZ {

namespace {

// The second of the day's goals is reached, the first stands already.
void PaintGoal(const Build& argWindow) {
    constexpr float kScale = 0.8f;
    constexpr int kPlace = 1, kExperience = 50;
    const Build picture = argWindow.Add("goals", Center(kHelpPicture / kScale));
    picture.GetNode().SetLocalScale({kScale, kScale, 1.0f});
    const auto at = [](Vec2 argSize, float argMiddle) { return Center(argSize, {0.0f, argMiddle}); };

    const int slots = QDZGoalsManager::instance ? QDZGoalsManager::instance->NumGoalSlots() : 3;
    const GoalsRow row = GoalsRowTemplate(picture, at({kGoalsRow.x, 312.0f}, 295.0f), slots);
    row.places[0].tick->SetChecked(true);
    const int bonus = QDZGoalsManager::instance ? QDZGoalsManager::instance->BonusExperience() : 0;
    for (const Ref<Label>& amount : row.bonusAmounts) amount->SetText(std::to_string(bonus));

    const Ref<QDZGoalView> card = GoalViewTemplate(picture, at(kGoalCard, -183.0f), kPlace);
    for (const QDZGoalView::Look* look : {&card->parts.incomplete, &card->parts.complete}) {
        look->description->SetText(
            LocStringExtentions::Format(LocKey::QDZ_GOAL_WIN_GAMES, KRTLocalization::GetWrittenOutFormForInt(2, true)));
        look->reward->SetText(std::to_string(kExperience));
    }
    card->isMuted = true;
    card->parts.parentProgress->SetActive(false);
    card->SetSkipButtonVisible(false);
    card->SetPlayButtonVisible(false);
    picture.Attach<QDZGoalsTutorialExample>({.goalView = card, .place = row.places[kPlace].tick});
}

void PaintTwoGamesWon(const Build& argWindow) {
    argWindow.Picture("light", Center({960.0f, 960.0f}),
                      {.sprite = "rays", .color = Color::Hex(0xFFD36B).WithAlpha(0.38f), .catchesTouches = false});
    for (const float across : {-300.0f, 300.0f}) {
        const auto trophy = argWindow.Picture("trophy", Center({480.0f, 560.0f}, {across, 0.0f}),
                                              {.sprite = "trophy_first", .catchesTouches = false});
        trophy.Picture("tick", Center({208.0f, 208.0f}, {150.0f, -190.0f}),
                       {.sprite = "goal_tick", .catchesTouches = false});
    }
}

Ref<QDZPaginatedPopupElements> TutorialTemplate(Build argAt, const KRTLayout& argLayout) {
    return HelpPopupTemplate(
        argAt, argLayout, LocKey::QDZ_GOAL_INFO_POPUP_TITLE,
        {{LocKey::QDZ_GOAL_INFO_POPUP_DESC, PaintGoal}, {LocKey::QDZ_GOAL_INFO_POPUP_EXAMPLE, PaintTwoGamesWon}});
}

}  // namespace

const Template<QDZGoalsTutorialController> kGoalsTutorialTemplate = ScreenTemplate<QDZGoalsTutorialController>(
    "goals/tutorial", {{{.orientation = KRTLayout::Portrait}, TutorialTemplate},
                       {{.orientation = KRTLayout::Landscape}, TutorialTemplate}});

}  // namespace QDZ
