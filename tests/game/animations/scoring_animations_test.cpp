#include "game/animations/player_scoring_animation_group.h"
#include "game/animations/pulse_animations.h"
#include "game/animations/score_text_animations.h"
#include "game/table_test.h"

namespace Tessaron {
namespace {

class ScoringAnimations : public TableTest {
protected:
    ScoringAnimations() {
        Start();
        Deal();
        run->StepSeconds(1.5);
    }
    void Play(GameViewAnimationPtr argAnimation) {
        AnimationManager::instance->PlayAnimation(std::move(argAnimation), [this] { ++ends; });
    }
    static HUDController& Hud() { return *TessaronUIManager::gameInstance->Hud(); }
    static int ScoreOnCard() {
        return Hud().CurrentlyDisplayedElement()->GetPlayerElements(HUDElements::Bottom)->CurrentScore();
    }

    int ends = 0;
};

TEST_F(ScoringAnimations, PulseKeepsItsTimesAndLeavesTheSizeAlone) {
    Node& node = TheStage().Root().AddChild("pulsing");
    const PulseAnimationConfig config{.pulseScale = 1.5f,
                                      .scaleUpTweenConfig = {.duration = 0.2f, .delay = 0.1f},
                                      .scaleDownTweenConfig = {.duration = 0.2f}};
    Play(std::make_shared<PulseAnimation>(&node, 0.5f, config));
    run->StepSeconds(0.65);
    EXPECT_FLOAT_EQ(node.LocalScale().x, 1.0f);
    run->StepSeconds(0.2);
    EXPECT_GT(node.LocalScale().x, 1.2f);
    AnimationManager::instance->ForceCompleteAllAnimations();
    run->StepSeconds(1.0);
    EXPECT_FLOAT_EQ(node.LocalScale().x, 1.0f);
    EXPECT_EQ(ends, 1);
}

// The points reach the card once, whether they are watched or the table is cleared for something else.
TEST_F(ScoringAnimations, PointsArriveOnTheCardOnce) {
    const PlayerScoringAnimationConfig& config =
        AnimationManager::instance->animationsParameters.scoringAnimationTimingConfig;
    TileModel& tile = *Human().hand.GetTiles().front();
    const ScoringTileFaces faces{{&View(tile), {AttachmentID::Major, AttachmentID::Minor}}};
    for (const double watched : {5.0, 0.5}) {
        Human().totalScore += 10;
        ends = 0;
        Play(std::make_shared<PlayerScoringAnimationGroup>(Human(), Move(&tile), 10, faces, false, config));
        run->StepSeconds(watched);
        AnimationManager::instance->ForceCompleteAllAnimations();
        run->StepSeconds(0.5);
        EXPECT_EQ(ScoreOnCard(), Human().totalScore);
        EXPECT_EQ(ends, 1);
        EXPECT_EQ(Hud().GetScoringAnimationText()->GetTextCanvasGroupAlpha(), 0.0f);
        for (const Ref<TileVisualPip>& pip : View(tile).GetAllActivePips()) EXPECT_FALSE(pip->IsOutlinedPipActive());
    }
    ends = 0;
    Play(std::make_shared<PlayerScoringAnimationGroup>(Human(), Move(&tile), 0, faces, false, config));
    EXPECT_EQ(ends, 1);  // ends that add up to nothing
}

}  // namespace
}  // namespace Tessaron
