#include "game/animations/end_of_round_scoring_animation_group.h"
#include "game/hud/game_results.h"
#include "game/hud/game_screen_test.h"
#include "game/hud/hud_controller.h"
#include "game/hud/round_results.h"
#include "game/view/game_view.h"
#include "game/view/tile_view.h"
#include "platform/scene/canvas_group.h"
#include "platform/text/text_look.h"
#include "screens/header_controller.h"
#include "screens/toolbar_controller.h"

#include <set>

namespace Tessaron {
namespace {

class EndOfRound : public GameScreenTest {
protected:
    static int OnCard(const Player& argPlayer) {
        return Shown().GetPlayerElements(HUDController::GetHUDPositionForPlayer(argPlayer))->CurrentScore();
    }
    static Move LastMove(const GameModel& argGame) {
        return argGame.GetPossibleMovesForPlayer(*argGame.GetHumanPlayer()).front();
    }
    static int PointsOf(const GameModel& argGame, const Move& argMove) {
        const Scorer& scorer = argGame.GetScorer();
        return scorer.CalculatePointsForBoardScore(scorer.GetBoardScoreAfterMove(argGame.GetBoard(), argMove));
    }
    static void GoOut() { GameLogic::instance->PerformMove(Human(), LastMove(Game())); }
    static GameViewAnimationPtr Count(Action argOnCounted = nullptr) {
        const auto count = std::make_shared<EndOfRoundScoringAnimationGroup>(
            Game(), AnimationManager::instance->animationsParameters.endOfRoundScoringAnimationConfig);
        AnimationManager::instance->PlayAnimation(count, std::move(argOnCounted));
        return count;
    }
    bool AreResultsShown() {
        return UI().IsShowingUI<RoundResultsController>() || UI().IsShowingUI<GameResultsController>();
    }
    static void ExpectOpponentsTilesInSight() {
        for (const TileModel* tile : Opponent().hand.GetTiles()) {
            const TileView& view = *GameView::instance->GetTileViewForModel(*tile);
            EXPECT_TRUE(view.IsFaceUp()) << tile->ToString();
            for (const auto& pip : view.GetAllActivePips())
                EXPECT_FALSE(pip->IsOutlinedPipActive()) << tile->ToString();
        }
    }
    static bool CanLeave() {
        return CanvasGroup::IsInteractableAt(UI().Header()->GetButton(QDZHeaderElements::Left)->GetNode()) &&
               CanvasGroup::IsInteractableAt(UI().Toolbar()->GetNode());
    }
    static std::string Read(const HUDScoreText& argText) {
        return argText.GetTextCanvasGroupAlpha() > 0.0f ? argText.GetTextLabel().Text() : "";
    }
};

// The card shows the new total at the end of the count, even if a touch or a rotation of the screen ends it early.
TEST_F(EndOfRound, AddsThePointsToTheWinnersCardOnce) {
    Start(played_game::HumanCanGoOut);
    GoOut();
    const int before = OnCard(Human());
    while (!GameLogic::instance->IsEndOfRoundSequencePlaying()) run->Step();
    EXPECT_LT(OnCard(Human()), Human().totalScore);
    EXPECT_GE(OnCard(Human()), before);
    int frames = 0;
    for (; !AreResultsShown(); ++frames) {
        ASSERT_LT(frames, 600);
        run->Step();
    }
    EXPECT_EQ(OnCard(Human()), Human().totalScore);
    EXPECT_EQ(Shown().parts.bottomPlayer->parts.scoreLabel->Look() == looks::Gold(), Game().IsGameComplete());

    for (const int cutAt : {1, frames / 4, frames / 2, frames - 15}) {
        for (const bool isTouched : {true, false}) {
            SCOPED_TRACE(testing::Message() << (isTouched ? "touched" : "rotated") << " after frame " << cutAt);
            Start(played_game::HumanCanGoOut, "tablet");
            GoOut();
            while (!GameLogic::instance->IsEndOfRoundSequencePlaying()) run->Step();
            run->Step(cutAt);
            if (isTouched) {  // the first touch skips the words, the second one the count
                for (int touches = 0; touches < 2; ++touches) {
                    GameLogic::instance->AttemptToSkipEndOfRoundSequence();
                    run->Step(10);
                }
            } else {
                Turn(ScreenOrientation::LandscapeLeft);
            }
            run->StepSeconds(1.0);
            EXPECT_TRUE(AreResultsShown());
            EXPECT_EQ(OnCard(Human()), Human().totalScore);
            EXPECT_EQ(Read(*Hud().GetPrimaryWinningScoreText()), "");
            EXPECT_EQ(Read(*Hud().GetSubtractionWinningScoreText()), "");
            ExpectOpponentsTilesInSight();
        }
    }
}

// The count would use the sizes of the old screen.
TEST_F(EndOfRound, SkipsTheCountIfTheScreenTurnsBeforeIt) {
    Start(played_game::HumanCanGoOut, "tablet");
    GoOut();
    run->Step(5);
    Turn(ScreenOrientation::LandscapeLeft);
    run->StepSeconds(1.0);
    EXPECT_TRUE(AreResultsShown());
    EXPECT_EQ(OnCard(Human()), Human().totalScore);
}

// A touch on the table cancels the count.
TEST_F(EndOfRound, ShowsTheFinalScoreWhenTheCountIsCancelled) {
    for (const bool isBlocked : {true, false}) {
        for (const int cutAt : {0, 10, 60, 110, 160, 210}) {
            SCOPED_TRACE(testing::Message() << (isBlocked ? "block" : "domino") << ", after " << cutAt << " frames");
            Start(isBlocked ? played_game::HumanWouldWinBlock : played_game::HumanCanGoOut);
            if (!isBlocked) Game().PerformMove(Human(), LastMove(Game()));
            const GameViewAnimationPtr count = Count();
            run->Step(cutAt);
            count->Cancel();
            EXPECT_EQ(OnCard(Human()), Human().totalScore);
            EXPECT_EQ(Read(*Hud().GetPrimaryWinningScoreText()), "");
            EXPECT_EQ(Read(*Hud().GetSubtractionWinningScoreText()), "");
            ExpectOpponentsTilesInSight();
        }
    }
}

TEST_F(EndOfRound, SubtractsTheWinnersPipsAfterABlock) {
    Start(played_game::HumanWouldWinBlock);
    const int own = Human().hand.GetHandPipValue(), others = Opponent().hand.GetHandPipValue();
    std::set<std::string> counted, subtracted;
    std::string first;  // the first number shown; low, even if several pips are counted per frame
    bool isOver = false;
    Count([&] { isOver = true; });
    while (!isOver) {
        run->Step();
        counted.insert(Read(*Hud().GetPrimaryWinningScoreText()));
        if (first.empty()) first = Read(*Hud().GetPrimaryWinningScoreText());
        subtracted.insert(Read(*Hud().GetSubtractionWinningScoreText()));
    }
    EXPECT_LE(std::stoi(first), 1 + others / 30);
    EXPECT_TRUE(counted.contains(std::to_string(others)));
    EXPECT_FALSE(counted.contains(std::to_string(others + 1)));
    EXPECT_TRUE(subtracted.contains((own > 9 ? " - " : "- ") + std::to_string(own)));
    EXPECT_TRUE(counted.contains(std::to_string(others - own)));
    EXPECT_EQ(OnCard(Human()), Human().totalScore);
}

// In All Fives, the points of the last tile can win the game before the remaining tiles are counted.
TEST_F(EndOfRound, AddsTheLastPointsToTheCardEvenIfSkipped) {
    Start([](const GameModel& argGame) {
        return played_game::HumanCanGoOut(argGame) && PointsOf(argGame, LastMove(argGame)) > 0;
    });
    Human().totalScore = Game().GetConfig().scoreToWin - PointsOf(Game(), LastMove(Game()));
    GoOut();
    for (int frames = 0; !GameLogic::instance->AttemptToSkipLastPoints(); ++frames) {
        ASSERT_LT(frames, 200);
        run->Step();
    }
    EXPECT_TRUE(GameLogic::instance->IsEndOfGameSequencePlaying());
    EXPECT_EQ(OnCard(Human()), Human().totalScore);
}

// Otherwise the next game could be dealt in the leagues while the tile is still moving, before the result is reported.
TEST_F(EndOfRound, DisablesHeaderAndToolbarWhileTheLastTileIsDrawn) {
    run.emplace("phone", false);
    TableStage::Build(TheStage().Root()).savedGame = played_game::Until([](const GameModel& argGame) {
        const auto isStuck = [&](const Player* argPlayer) {
            return argGame.GetPossibleMovesForPlayer(*argPlayer).empty();
        };
        return !argGame.IsRoundOver() && argGame.GetActivePlayer()->IsAIPlayer() &&
               argGame.GetNumTilesInBoneyard() == 1 && std::ranges::all_of(argGame.GetPlayers(), isStuck) &&
               AttachmentUtils::GetTargetableTilesOnBoard(argGame.GetTilesInBoneyard(), argGame.GetBoard()).empty();
    });
    run->Step();
    ASSERT_TRUE(Game().IsRoundOver());
    EXPECT_FALSE(AnimationManager::instance->IsTableStill());
    EXPECT_FALSE(CanLeave());
}

TEST_F(EndOfRound, EnablesHeaderAndToolbarWhenANewGameIsDealt) {
    Start(played_game::HumanCanGoOut);
    GoOut();
    while (!GameLogic::instance->IsEndOfRoundSequencePlaying()) run->Step();
    EXPECT_FALSE(CanLeave());
    GameLogic::instance->DealNextGame();
    EXPECT_TRUE(CanLeave());
}

}  // namespace
}  // namespace Tessaron
