#include "game/hud/game_screen_test.h"

namespace Tessaron {

class ScoresPanel : public GameScreenTest {
protected:
    static const ScoresPanelElements::Parts& Panel() {
        return UI().GetShowingUI<ScoresPanelController>()->CurrentlyDisplayedElement()->parts;
    }
};

TEST_F(ScoresPanel, BeginsOneRoundHoweverOftenItIsPressed) {
    Start(played_game::IsRoundOver);
    const int round = Game().GetCurrentRoundNumber();
    const Ref<KRTTMPButton> next = Panel().nextRound;
    next->Click();
    next->Click();
    EXPECT_EQ(Game().GetCurrentRoundNumber(), round + 1);
}

TEST_F(ScoresPanel, WaitsUntilNothingElseShows) {
    Start(played_game::IsRoundOver);
    UI().DismissAllViewsImmediately();
    UI().ShowForfeitConfirmationDialog([](bool) {});
    UI().ShowRoundResultsPopup(true);
    EXPECT_FALSE(UI().IsShowingUI<ScoresPanelController>());
    UI().DismissAllViewsImmediately();
    ASSERT_TRUE(UI().IsShowingUI<ScoresPanelController>());
    Panel().nextRound->Click();
    run->StepSeconds(1.0);
    EXPECT_FALSE(UI().IsViewDisplayed());
}

TEST_F(ScoresPanel, OffersBothGamesAfterOneAndDealsTheChosen) {
    for (const GameType type : {GameType::AllFives, GameType::Draw}) {
        Start(played_game::IsGameOver);
        EXPECT_FALSE(Panel().nextRound->GetNode().IsActive());
        Tap(type == GameType::Draw ? *Panel().draw : *Panel().allFives);
        run->StepSeconds(1.0);
        EXPECT_EQ(TessaronUserSettings::instance.gameType, type);
        EXPECT_EQ(Game().GetConfig().gameType, type);
        EXPECT_TRUE(GameLogic::instance->IsGameInProgress());
        EXPECT_FALSE(UI().IsViewDisplayed());
    }
}

}  // namespace Tessaron
