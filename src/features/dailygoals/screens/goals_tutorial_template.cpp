#include "features/dailygoals/goals_manager.h"
#include "features/dailygoals/screens/goals_template.h"
#include "features/dailygoals/screens/goals_tutorial.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "localization/localization.h"
#include "ui/kit.h"

namespace QDZ {

namespace {

Build ScaledPicture(const Build& argWindow) {
    constexpr float kScale = 0.8f;
    const Build picture = argWindow.Add("goals", Center(kHelpPicture / kScale));
    picture.GetNode().SetLocalScale({kScale, kScale, 1.0f});
    return picture;
}

GoalsRow RowTemplate(const Build& argPicture, float argMiddle) {
    const QDZGoalsManager* goals = QDZGoalsManager::instance.Get();
    const GoalsRow row = GoalsRowTemplate(argPicture, Center({kGoalsRow.x, 312.0f}, {0.0f, argMiddle}),
                                          goals ? goals->NumGoalSlots() : QDZGoalsManager::NON_STAR_GOAL_SLOTS);
    for (const Ref<Label>& amount : row.bonusAmounts)
        amount->SetText(std::to_string(goals ? goals->BonusExperience() : 0));
    return row;
}

// The second goal is being achieved; the first one is already ticked.
void PaintGoal(const Build& argWindow) {
    constexpr int kPlace = 1, kExperience = 50;
    const Build picture = ScaledPicture(argWindow);
    const GoalsRow row = RowTemplate(picture, 295.0f);
    row.places[0].tick->SetChecked(true);

    const Ref<QDZGoalView> card = GoalViewTemplate(picture, Center(kGoalCard, {0.0f, -183.0f}), kPlace);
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

void PaintLight(const Build& argWindow, float argSize) {
    argWindow.Picture("light", Center({argSize, argSize}),
                      {.sprite = "rays", .color = kit::kHoney.WithAlpha(0.38f), .catchesTouches = false});
}

void PaintTwoGamesWon(const Build& argWindow) {
    PaintLight(argWindow, 960.0f);
    for (const float across : {-300.0f, 300.0f}) {
        const auto trophy = argWindow.Picture("trophy", Center({480.0f, 560.0f}, {across, 0.0f}),
                                              {.sprite = "trophy_first", .catchesTouches = false});
        trophy.Picture("tick", Center({208.0f, 208.0f}, {150.0f, -190.0f}),
                       {.sprite = "goal_tick", .catchesTouches = false});
    }
}

void PaintBonus(const Build& argWindow) {
    PaintLight(argWindow, 1740.0f);
    const GoalsRow row = RowTemplate(ScaledPicture(argWindow), 0.0f);
    for (int slot = 0; slot < QDZGoalsManager::NON_STAR_GOAL_SLOTS; ++slot)
        row.places[static_cast<std::size_t>(slot)].tick->SetChecked(true);
    row.bonus.tick->SetChecked(true);
    row.openLine->SetAlpha(0.0f);
    row.background->SetColor(kGoalsRowWithBonus);
}

Ref<QDZPaginatedPopupElements> TutorialTemplate(Build argAt, const KRTLayout& argLayout) {
    return HelpPopupTemplate(argAt, argLayout, LocKey::QDZ_GOAL_INFO_POPUP_TITLE,
                             {{LocKey::QDZ_GOAL_INFO_POPUP_DESC, PaintGoal},
                              {LocKey::QDZ_GOAL_INFO_POPUP_EXAMPLE, PaintTwoGamesWon},
                              {LocKey::QDZ_GOAL_INFO_POPUP_BONUS, PaintBonus}});
}

}  // namespace

const Template<QDZGoalsTutorialController> kGoalsTutorialTemplate =
    ScreenTemplate<QDZGoalsTutorialController>("goals/tutorial", kit::PerOrientation(TutorialTemplate));

}  // namespace QDZ
