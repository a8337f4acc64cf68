#include "game/hud/game_results.h"
#include "game/hud/game_screen_test.h"
#include "game/hud/results_score_box.h"
#include "game/hud/round_results.h"
#include "game/view/game_view.h"
#include "game/view/tile_view.h"
#include "screens/toolbar_controller.h"

namespace Tessaron {
namespace {

class Results : public GameScreenTest {
protected:
    static const RoundResultsElements::Parts& Round() {
        return UI().GetShowingUI<RoundResultsController>()->CurrentlyDisplayedElement()->parts;
    }
    static const GameResultsElements::Parts& End() {
        return UI().GetShowingUI<GameResultsController>()->CurrentlyDisplayedElement()->parts;
    }
    static std::string Total(const Ref<ResultsScoreBox>& argBox) { return argBox->parts.totalScoreText->Text(); }
    static float Height(const Ref<ResultsScoreBox>& argBox) { return argBox->GetNode().Position().y; }

    // Starts with a game that was saved after its last move, and shows its results.
    void StartAtEnd(played_game::Moment argMoment) {
        Start(argMoment);
        UI().DismissAllViewsImmediately();
        UI().ShowGameResultsPopup(true);
        run->StepSeconds(0.5);
    }
};

TEST_F(Results, VictoryTextCallsBackOnceUnlessCancelled) {
    Start(played_game::HumanHasTwoPlaces);
    const Node& words = *UI().GetUiRoot().Find("victory");
    for (const bool isCutShort : {false, true}) {
        int ends = 0;
        const auto step = UI().CreateVictorySequence("Domino!");
        step->StartSequence([&] { ++ends; });
        run->StepSeconds(0.5);
        EXPECT_TRUE(words.IsActive());
        if (isCutShort) step->CancelSequence(false, true);
        run->StepSeconds(3.0);
        EXPECT_FALSE(words.IsActive());
        EXPECT_EQ(ends, isCutShort ? 0 : 1);
    }
}

TEST_F(Results, StartOneRoundEvenIfClickedTwice) {
    Start(played_game::IsRoundOver);
    const int round = Game().GetCurrentRoundNumber();
    const Ref<KRTTMPButton> next = Round().nextButton;
    next->Click();
    next->Click();
    EXPECT_EQ(Game().GetCurrentRoundNumber(), round + 1);
}

TEST_F(Results, AppearAfterARepeatedStart) {
    Start(played_game::IsRoundOver);
    TheStage().Root().GetInChildren<TableStage>()->StartApplication();
    run->StepSeconds(1.0);
    EXPECT_TRUE(UI().IsShowingUI<RoundResultsController>());
}

TEST_F(Results, HaveAnEmptyTableAfterARestartEvenIfTheScreenRotates) {
    Start(played_game::IsRoundOver);
    EXPECT_FALSE(GameView::instance->IsAnyTileVisible());
    Turn(ScreenOrientation::LandscapeLeft);
    EXPECT_FALSE(GameView::instance->IsAnyTileVisible());
    Round().nextButton->Click();
    run->StepSeconds(3.0);
    EXPECT_TRUE(GameView::instance->IsAnyTileVisible());
}

TEST_F(Results, CloseWhenTheGameIsForfeited) {
    Start(played_game::IsRoundOver);
    UI().ShowForfeitConfirmationDialog([](bool) {});
    GameLogic::instance->ForfeitGame();
    UI().DismissView(UI().GetTopDisplayedView());
    run->StepSeconds(1.0);
    EXPECT_FALSE(UI().IsViewDisplayed());
}

TEST_F(Results, CloseWhenAnotherGameIsDealt) {
    for (const played_game::Moment moment : {played_game::IsRoundOver, played_game::HasHumanWon}) {
        Start(moment);
        ASSERT_TRUE(UI().IsViewDisplayed());
        GameLogic::instance->DealGame(GameConfig(GameType::Draw, PlayerCount::Two, 100, 3));
        run->StepSeconds(1.0);
        EXPECT_FALSE(UI().IsViewDisplayed());
    }
}

TEST_F(Results, OpenAfterOtherViewsUnlessTheGameIsForfeited) {
    for (const bool isGivenUp : {false, true}) {
        Start(played_game::IsRoundOver);
        UI().DismissAllViewsImmediately();
        UI().ShowForfeitConfirmationDialog([](bool) {});
        UI().ShowRoundResultsPopup(true);
        EXPECT_FALSE(UI().IsShowingUI<RoundResultsController>());
        if (isGivenUp) GameLogic::instance->ForfeitGame();
        UI().DismissAllViewsImmediately();
        EXPECT_EQ(UI().IsShowingUI<RoundResultsController>(), !isGivenUp);
    }
}

TEST_F(Results, AddTheRoundToTheTotalsEvenIfTheScreenRotates) {
    const auto hasLeaderGainedLess = [](const GameModel& argGame) {
        const Player &human = *argGame.GetHumanPlayer(), &opponent = *argGame.GetAIPlayers().front();
        return played_game::IsRoundOver(argGame) && human.roundScore > opponent.roundScore &&
               human.totalScore < opponent.totalScore;
    };
    for (const bool isTurned : {false, true}) {
        Start(hasLeaderGainedLess, "tablet");
        const std::string total = std::to_string(Human().totalScore);
        ASSERT_GT(Human().roundScore, 0);
        EXPECT_EQ(Total(Round().playerResults), total);
        EXPECT_EQ(Round().playerResults->parts.currentRoundScoreText->Text(), "+" + std::to_string(Human().roundScore));
        EXPECT_FALSE(Round().playerResults->parts.gleamEffectImage->IsActiveSelf());
        EXPECT_TRUE(Round().opponentResults->parts.gleamEffectImage->IsActiveSelf());
        EXPECT_LT(Height(Round().playerResults), Height(Round().opponentResults));
        EXPECT_EQ(Round().endingLabel->Text(), "First to 100 wins");
        EXPECT_EQ(Round().headerView->GetNode().Find("title")->Get<Label>()->Text(), "Round 2 results");
        EXPECT_NE(Round().playerResults->parts.avatar->GetSprite(), Round().opponentResults->parts.avatar->GetSprite());
        UI().DismissAllViewsImmediately();
        UI().ShowRoundResultsPopup(true);
        EXPECT_EQ(Total(Round().playerResults), std::to_string(Human().totalScore - Human().roundScore));
        run->StepSeconds(0.6);
        EXPECT_NE(Total(Round().playerResults), total);
        if (isTurned) {
            Turn(ScreenOrientation::LandscapeLeft);
        } else {
            run->StepSeconds(3.0);
        }
        EXPECT_EQ(Total(Round().playerResults), total);
        EXPECT_FALSE(Round().playerResults->parts.countEffectText->GetNode().IsActive());
    }
}

TEST_F(Results, ShowTheWinnerInFirstPlace) {
    for (const bool hasWon : {true, false}) {
        StartAtEnd(hasWon ? played_game::HasHumanWon : played_game::HasHumanLost);
        EXPECT_EQ(End().headerView->GetNode().Find("title")->Get<Label>()->Text(), hasWon ? "You win!" : "Good game");
        EXPECT_EQ(End().pageTwoTrophyImage->GetSprite(), pictures::Find(hasWon ? "trophy_first" : "trophy_second"));
        EXPECT_EQ(End().pageTwoPlayerBox->parts.leaguesPointsBadge.points->Text(), hasWon ? "+3" : "-2");
        EXPECT_EQ(End().pageTwoOpponentBox->parts.leaguesPointsBadge.points->Text(), hasWon ? "-2" : "+3");
        EXPECT_EQ(End().pageTwoPlayerBox->GetNode().Position().x < End().pageTwoOpponentBox->GetNode().Position().x,
                  hasWon);
        End().headerView->GetNode().Find("left")->Get<Button>()->Click();
        EXPECT_TRUE(End().pageOne->IsActive());
        EXPECT_EQ(Height(End().pageOnePlayerBox) > Height(End().pageOneOpponentBox), hasWon);
        EXPECT_EQ(End().pageTwoPlayerBox->parts.gleamEffectImage->IsActiveSelf(), hasWon);
        EXPECT_EQ(End().pageTwoOpponentBox->parts.gleamEffectImage->IsActiveSelf(), !hasWon);

        End().headerView->GetNode().Find("right")->Get<Button>()->Click();
        const ResultsScoreBox::Parts& box = End().pageTwoPlayerBox->parts;
        EXPECT_TRUE(box.leaguesPointsContainer->IsActive());
        for (int frames = 0; frames < 300; ++frames, run->Step())
            ASSERT_FALSE(box.leaguesPointsAnimation->IsPlaying()) << "the points are already visible";
    }
}

TEST_F(Results, ShowTheToolbarAgainWhenDismissed) {
    StartAtEnd(played_game::HasHumanWon);
    EXPECT_FALSE(UI().Toolbar()->IsToolbarShowing());
    UI().DismissAllViewsImmediately();
    EXPECT_TRUE(UI().Toolbar()->IsToolbarShowing());
}

TEST_F(Results, DealOneNextGameAndNoneOnTheBackKey) {
    StartAtEnd(played_game::HasHumanWon);
    const Ref<KRTTMPButton> next = End().nextButton;
    next->Click();
    const GameModel* dealt = &Game();
    next->Click();
    run->StepSeconds(1.0);
    EXPECT_TRUE(GameLogic::instance->IsGameInProgress());
    EXPECT_EQ(&Game(), dealt);
    EXPECT_FALSE(UI().IsViewDisplayed());
    EXPECT_TRUE(UI().Toolbar()->IsToolbarShowing());

    StartAtEnd(played_game::HasHumanWon);
    GameView::instance->GetTileViewForModel(*Game().GetAllTiles().front())->GetNode().SetActive(true);
    UI().OnAndroidBackButtonPressed();
    run->StepSeconds(1.0);
    EXPECT_FALSE(GameLogic::instance->IsGameInProgress());
    EXPECT_FALSE(UI().IsViewDisplayed());
    EXPECT_TRUE(UI().Toolbar()->IsToolbarShowing());
    EXPECT_FALSE(GameView::instance->GetTileViewForModel(*Game().GetAllTiles().front())->GetNode().IsActive());
    const auto* play = UI().Toolbar()->CurrentlyDisplayedElement()->GetButton(QDZToolbarButtonSlot::Center);
    EXPECT_TRUE(KRTTweenManager::instance->HasTweenersForTarget(play->Target()->GetMaterial().get()))
        << "the Play button must flash";
}

}  // namespace
}  // namespace Tessaron
