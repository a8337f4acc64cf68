#include "game/animations/end_of_round_scoring_animation_group.h"
#include "game/hud/game_screen_test.h"

#include <set>

namespace Tessaron {
namespace {

class EndOfRound : public GameScreenTest {
protected:
    static int OnCard(const Player& argPlayer) {
        return Shown().GetPlayerElements(HUDController::GetHUDPositionForPlayer(argPlayer))->CurrentScore();
    }
    void GoOut() { GameLogic::instance->PerformMove(Human(), Game().GetPossibleMovesForPlayer(Human()).front()); }
    bool AreResultsShown() {
        return UI().IsShowingUI<RoundResultsController>() || UI().IsShowingUI<GameResultsController>();
    }
    static std::string Read(const HUDScoreText& argText) {
        return argText.GetTextCanvasGroupAlpha() > 0.0f ? argText.GetTextLabel().Text() : "";
    }
};

// The winner's card gets the points at the end of the count, once, also when a touch or another window cuts it short.
TEST_F(EndOfRound, GivesTheWinnerThePointsOnce) {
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

    for (const int cutAt : {1, frames / 4, frames / 2, frames - 15}) {
        for (const bool isTouched : {true, false}) {
            SCOPED_TRACE(testing::Message() << (isTouched ? "touched" : "turned") << " after " << cutAt);
            Start(played_game::HumanCanGoOut, "tablet");
            GoOut();
            while (!GameLogic::instance->IsEndOfRoundSequencePlaying()) run->Step();
            run->Step(cutAt);
            if (isTouched) {  // the words, then the count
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
        }
    }
}

TEST_F(EndOfRound, TakesTheWinnersPipsOffAfterABlock) {
    Start(played_game::HumanWouldWinBlock);
    const int own = Human().hand.GetHandPipValue(), others = Opponent().hand.GetHandPipValue();
    const auto count = std::make_shared<EndOfRoundScoringAnimationGroup>(
        Game(), AnimationManager::instance->animationsParameters.endOfRoundScoringAnimationConfig);
    std::set<std::string> counted, subtracted;
    bool isOver = false;
    AnimationManager::instance->PlayAnimation(count, [&] { isOver = true; });
    while (!isOver) {
        run->Step();
        counted.insert(Read(*Hud().GetPrimaryWinningScoreText()));
        subtracted.insert(Read(*Hud().GetSubtractionWinningScoreText()));
    }
    EXPECT_TRUE(counted.contains(std::to_string(others)));
    EXPECT_FALSE(counted.contains(std::to_string(others + 1)));
    EXPECT_TRUE(subtracted.contains((own > 9 ? " - " : "- ") + std::to_string(own)));
    EXPECT_TRUE(counted.contains(std::to_string(others - own)));
    EXPECT_EQ(OnCard(Human()), Human().totalScore);
}

}  // namespace
}  // namespace Tessaron
