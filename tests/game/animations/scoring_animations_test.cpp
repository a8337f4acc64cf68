#include "game/animations/player_scoring_animation_group.h"
#include "game/animations/pulse_animations.h"
#include "game/animations/score_text_animations.h"
#include "game/animations/tile_dimming_animation.h"
#include "game/hud/hud_controller.h"
#include "game/table_test.h"
#include "game/view/tile_pips_positioner.h"
#include "platform/draw/mesh.h"
#include "platform/draw/mesh_renderer.h"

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

TEST_F(ScoringAnimations, PulseWaitsForItsDelaysAndRestoresTheScale) {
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

TEST_F(ScoringAnimations, PipsPulseOneAfterTheOther) {
    TileModel& tile = **std::ranges::max_element(Human().hand.GetTiles(), {}, &TileModel::TotalPips);
    const auto pips = View(tile).GetAllActivePips();
    const PipsPulseAnimationConfig config{
        PulseAnimationConfig{.scaleUpTweenConfig = {.duration = 0.2f}, .scaleDownTweenConfig = {.duration = 0.2f}},
        0.0f, 0.1f};
    const auto count = std::make_shared<TilePipsPulseAnimation>(
        std::vector<TilePipPulseAnimationData>{{&View(tile), pips}}, 0.0f, config);
    int grown = 0;
    count->onTweenerScaleUp = [&] { ++grown; };
    Play(count);
    run->StepSeconds(0.25);
    EXPECT_EQ(count->GetScaledUpPipCount(), 1) << "two more pips are still growing";
    EXPECT_EQ(grown, 1);
    run->StepSeconds(2.0);
    EXPECT_EQ(grown, static_cast<int>(pips.size()));
    EXPECT_EQ(ends, 1);
    EXPECT_TRUE(pips.front()->IsOutlinedPipActive());
    count->ResetOutlinedPips();
    EXPECT_FALSE(pips.front()->IsOutlinedPipActive());

    grown = 0;
    Play(count);
    run->StepSeconds(0.25);
    count->Cancel();
    EXPECT_EQ(grown, static_cast<int>(pips.size()));
    EXPECT_EQ(ends, 2);
    EXPECT_FLOAT_EQ(pips.front()->GetNode().LocalScale().x, GameView::instance->GetTilePipsPositioner().pipScale);
}

TEST_F(ScoringAnimations, TilesDimGraduallyAndStayDimmed) {
    TileView& tile = View(*Human().hand.GetTiles().front());
    TileDimAnimationConfig config;
    config.tileBaseDimmingColor = Color::Hex(0x808080);
    config.tileDimmingConfig.duration = 0.4f;
    const auto bodyColor = [&] { return tile.GetNode().Get<MeshRenderer>()->mesh->colors.front().r; };
    tile.SetTileViewVisible(true);
    const float bright = bodyColor();
    Play(std::make_shared<TileDimmingAnimation>(TileViews{&tile}, false, 0.1f, config));
    run->StepSeconds(0.3);
    EXPECT_LT(bodyColor(), bright - 0.1f);
    EXPECT_GT(bodyColor(), config.tileBaseDimmingColor.r + 0.1f);
    AnimationManager::instance->ForceCompleteAllAnimations();
    EXPECT_FLOAT_EQ(bodyColor(), config.tileBaseDimmingColor.r);
    Play(std::make_shared<TileDimmingAnimation>(TileViews(), true, 0.1f, config));
    EXPECT_EQ(ends, 2);  // completes at once without tiles
}

// Both if the animation runs to its end and if it is ended early.
TEST_F(ScoringAnimations, PointsAreAddedToTheScoreCardOnce) {
    const PlayerScoringAnimationConfig& config =
        AnimationManager::instance->animationsParameters.scoringAnimationTimingConfig;
    TileModel& tile = *Human().hand.GetTiles().front();
    const ScoringTileFaces faces{{&View(tile), {AttachmentID::Major, AttachmentID::Minor}}};
    for (const double watched : {5.0, 0.5}) {
        Human().totalScore += 10;
        ends = 0;
        Play(std::make_shared<PlayerScoringAnimationGroup>(Human(), Move(&tile), 10, faces, false, config));
        run->StepSeconds(watched);
        EXPECT_EQ(Hud().GetScoringAnimationText()->GetTextLabel().Text(), "10");
        AnimationManager::instance->ForceCompleteAllAnimations();
        run->StepSeconds(0.5);
        EXPECT_EQ(ScoreOnCard(), Human().totalScore);
        EXPECT_EQ(ends, 1);
        EXPECT_EQ(Hud().GetScoringAnimationText()->GetTextCanvasGroupAlpha(), 0.0f);
        for (const Ref<TileVisualPip>& pip : View(tile).GetAllActivePips()) EXPECT_FALSE(pip->IsOutlinedPipActive());
    }
    ends = 0;
    Play(std::make_shared<PlayerScoringAnimationGroup>(Human(), Move(&tile), 0, faces, false, config));
    EXPECT_EQ(ends, 1);  // completes at once if the open ends add up to 0
}

TEST_F(ScoringAnimations, LessonsShowTheAddendsBeforeTheSum) {
    Hud().CurrentlyDisplayedElement()->SetUpTutorialScoringText(HUDController::SCORING_ASSISTANCE_NUM);
    const PlayerTutorialScoringAnimationConfig& config =
        AnimationManager::instance->animationsParameters.ftueScoringAnimationTimingConfig;
    ScoringTileFaces faces;
    for (TileModel* tile : {Human().hand.GetTiles()[0], Human().hand.GetTiles()[1]}) {
        faces.push_back({&View(*tile), {AttachmentID::Major, AttachmentID::Minor}});
    }
    const Move move(faces.front().first->model());
    Play(std::make_shared<PlayerScoringAnimationGroup>(Human(), move, 10, faces, false, config));
    const HUDScoreText& sum = *Hud().GetScoringAnimationText();
    const auto partsShown = [] {
        return std::ranges::count_if(Hud().GetTutorialScoringTexts(), [](const Ref<HUDScoreText>& argText) {
            return argText->GetTextCanvasGroupAlpha() > 0.0f;
        });
    };
    run->StepSeconds(0.5);
    EXPECT_EQ(partsShown(), 2);
    while (ends == 0 && sum.GetTextCanvasGroupAlpha() == 0.0f) run->Step();
    EXPECT_EQ(partsShown(), 0);
    EXPECT_EQ(sum.GetTextLabel().Text(), "10");
    EXPECT_EQ(ends, 0);
}

}  // namespace
}  // namespace Tessaron
