#include "game/hud/game_screen_test.h"

#include "screens/message_box_controller.h"
#include "screens/play_menu.h"
#include "screens/toolbar_controller.h"

namespace Tessaron {

class PlayMenu : public GameScreenTest {
protected:
    using Offer = TessaronPlayMenuButtons;

    static const QDZPlayMenuElements& Menu() { return *UI().PlayMenu()->CurrentlyDisplayedElement(); }
    void Open() {
        TapPlay();
        run->StepSeconds(0.5);
        ASSERT_TRUE(UI().IsViewDisplayed(UI().PlayMenu()));
    }
    void TapPlay() { Tap(*UI().Toolbar()->CurrentlyDisplayedElement()->GetButton(QDZToolbarButtonSlot::Center)); }
    void Choose(Offer argOffer) {
        Tap(*Menu().GetButton(static_cast<int>(argOffer)));
        run->StepSeconds(0.5);
    }
    void Answer(bool argIsSure) {
        const auto& box = UI().GetShowingUI<QDZMessageBoxController>()->CurrentlyDisplayedElement()->parts;
        Tap(argIsSure ? *box.button2 : *box.button1);
        run->StepSeconds(0.5);
    }
};

TEST_F(PlayMenu, ForfeitsTheGameOnlyAfterConfirmation) {
    Start(played_game::HumanHasChoice);
    const int score = Human().totalScore;
    Open();
    Choose(Offer::NewDrawGame);
    Answer(false);
    EXPECT_FALSE(UI().IsViewDisplayed());
    EXPECT_TRUE(GameLogic::instance->IsGameInProgress());
    EXPECT_EQ(Human().totalScore, score);
    EXPECT_EQ(TessaronUserSettings::instance.gameType, GameType::AllFives);

    Open();
    Choose(Offer::NewDrawGame);
    Answer(true);
    EXPECT_EQ(Game().GetConfig().gameType, GameType::Draw);
    const auto* play = UI().Toolbar()->CurrentlyDisplayedElement()->GetButton(QDZToolbarButtonSlot::Center);
    EXPECT_EQ(play->Target()->GetNode().Get<Image>()->GetSprite(), pictures::Find("disc_play_draw"));
    EXPECT_EQ(Game().GetCurrentRoundNumber(), 1);
    EXPECT_EQ(Human().totalScore, 0);
}

TEST_F(PlayMenu, DealsOneGameEvenIfClickedTwice) {
    Start(played_game::IsGameOver);
    UI().DismissAllViewsImmediately();
    run->StepSeconds(0.5);  // until the toolbar is visible again
    Open();
    const Ref<QDZPlayMenuElementsButton> draw = Menu().GetButton(static_cast<int>(Offer::NewDrawGame));
    draw->Click();
    const GameModel* game = GameLogic::ActiveGame();
    draw->Click();
    EXPECT_EQ(GameLogic::ActiveGame(), game);
    EXPECT_EQ(game->GetConfig().gameType, GameType::Draw);

    TapPlay();
    EXPECT_FALSE(UI().IsViewDisplayed(UI().PlayMenu())) << "it does not open while tiles are dealt";
}

TEST_F(PlayMenu, OffersBothGamesRightAfterTheLastLesson) {
    run.emplace("phone", false);
    TableStage& table = TableStage::Build(TheStage().Root());
    table.savedGame = played_game::Until(played_game::HumanHasChoice);
    table.hasFinishedLessons = false;
    run->StepSeconds(1.0);
    for (LoopLimit limit; !GameLogic::instance->IsTutorialCompleteForGameType(Game().GetConfig().gameType);
         limit.Count()) {
        GameLogic::instance->SkipTutorialIndex();
    }
    Open();
    EXPECT_TRUE(Menu().GetButton(static_cast<int>(Offer::NewDrawGame))->GetNode().IsActive());
}

TEST_F(PlayMenu, DealsTheNextLessonAfterACompletedOne) {
    run.emplace("phone", false);
    TableStage::Build(TheStage().Root()).hasFinishedLessons = false;
    run->StepSeconds(0.5);
    GameLogic::instance->DealNextGame();
    while (GameLogic::instance->ActiveTurnState() != GameLogic::TurnState::PlayerActiveTurn) run->Step();
    Human().totalScore = Game().GetConfig().scoreToWin;
    GameLogic::instance->PerformMove(Human(), Game().GetPossibleMovesForPlayer(Human()).front());
    run->StepSeconds(8.0);
    UI().DismissAllViewsImmediately();
    run->StepSeconds(0.5);
    Open();
    EXPECT_EQ(Menu().GetButton(static_cast<int>(Offer::SkipTutorial))->label->Text(), "Play now");
    Choose(Offer::SkipTutorial);
    EXPECT_EQ(Game().GetTutorialDealIndex(), 1);
    EXPECT_TRUE(GameLogic::instance->IsGameInProgress());
}

// The end of a lesson already leads to the next one, so the button must not skip that.
TEST_F(PlayMenu, SkipsNoLessonIfOneEndsWhileItIsOpen) {
    for (const double seconds : {0.0, 8.0}) {
        run.emplace("phone", false);
        TableStage::Build(TheStage().Root()).hasFinishedLessons = false;
        run->StepSeconds(0.5);
        GameLogic::instance->DealNextGame();
        while (GameLogic::instance->ActiveTurnState() != GameLogic::TurnState::PlayerActiveTurn) run->Step();
        const int lesson = Game().GetTutorialDealIndex();
        Open();
        Human().totalScore = Game().GetConfig().scoreToWin;
        GameLogic::instance->PerformMove(Human(), Game().GetPossibleMovesForPlayer(Human()).front());
        run->StepSeconds(seconds);
        Choose(Offer::SkipTutorial);
        EXPECT_EQ(Game().GetTutorialDealIndex(), lesson + 1) << seconds;
    }
}

TEST_F(PlayMenu, SkipsLessonsOneByOneAndThenOffersBothGames) {
    run.emplace("phone", false);
    TableStage& table = TableStage::Build(TheStage().Root());
    table.hasFinishedLessons = false;
    run->StepSeconds(0.5);
    GameLogic::instance->DealNextGame();
    const GameType type = TessaronUserSettings::instance.gameType;
    int lessons = 0;
    for (; !GameLogic::instance->IsTutorialCompleteForGameType(type) && lessons < 20; ++lessons) {
        run->StepSeconds(5.0);
        Open();
        Choose(Offer::SkipTutorial);
        EXPECT_TRUE(GameLogic::instance->IsGameInProgress());
    }
    EXPECT_GT(lessons, 1);
    run->StepSeconds(5.0);
    Open();
    EXPECT_TRUE(Menu().GetButton(static_cast<int>(Offer::NewDrawGame))->GetNode().IsActive());
}

}  // namespace Tessaron
