#include "game/animations/boneyard_to_hand_tile_animation.h"
#include "game/animations/tile_move_animation.h"
#include "game/animations/zoom_animation.h"
#include "game/table_test.h"

namespace Tessaron {
namespace {

TEST(TileMove, TurnsTheShorterWay) {
    struct Case {
        float from;
        TileRotation to;
        bool isDouble;
        float angle;
    };
    using enum TileRotation;
    for (const Case& row : {Case{90, ReverseHorizontal, true, 90}, Case{90, ReverseHorizontal, false, -90},
                            Case{300, Vertical, false, 360}, Case{45, ReverseHorizontal, false, -90},
                            Case{180, ReverseHorizontal, false, 270}, Case{90, Vertical, true, 0}}) {
        EXPECT_EQ(TileMoveAnimation::TargetAngle(row.from, row.to, row.isDouble), row.angle)
            << row.from << " to " << static_cast<int>(row.to) << (row.isDouble ? ", a double" : "");
    }
}

class TileAnimations : public TableTest {
protected:
    TileAnimations() {
        Start();
        Deal();
        run->StepSeconds(1.5);
        tile = &View(*Game().GetTilesInBoneyard().back());  // a tile that the game does not move
        tile->GetNode().SetActive(true);
        Table().Detach(*tile);
    }

    std::shared_ptr<BoneyardToHandTileAnimation> DrawTo(Vec3 argPlace) const {
        const TessaronAnimationsParameters& timing = AnimationManager::instance->animationsParameters;
        return std::make_shared<BoneyardToHandTileAnimation>(
            BoneyardToHandTileAnimation::BoneyardToHandAnimationConfigData{.tileView = tile,
                                                                           .startPosition = {3.0f, 3.0f, -5.0f},
                                                                           .startScale = {1.0f, 1.0f, 1.0f},
                                                                           .targetPosition = argPlace,
                                                                           .targetScale = {0.8f, 0.8f, 0.8f}},
            BoneyardToHandTileAnimation::BoneyardToHandTweenData{
                timing.boneyardToHandPosition, timing.boneyardToHandFlipPart1, timing.boneyardToHandFlipPart2},
            true);
    }

    TileView* tile;
    int ends = 0;
};

TEST_F(TileAnimations, ForcedEndMovesTheTileToItsExactTarget) {
    const Vec3 place(1.0f, 2.0f, -0.3f);
    const auto flight = std::make_shared<HandToPlayfieldTileMoveAnimation>(
        TileMoveAnimation::TileAnimationConfigData{.tileView = tile,
                                                   .startPosition = {4.0f, -6.0f, -5.0f},
                                                   .startScale = {1.0f, 1.0f, 1.0f},
                                                   .targetPosition = place,
                                                   .targetRotation = TileRotation::ReverseHorizontal,
                                                   .targetScale = {0.5f, 0.5f, 0.5f}},
        AnimationManager::instance->animationsParameters.relayout);
    AnimationManager::instance->PlayAnimation(flight, [&] { ++ends; });
    run->StepSeconds(0.2);
    EXPECT_LT(tile->GetNode().Position().z, place.z);  // in front of the tiles on the table
    AnimationManager::instance->ForceCompleteAllAnimations();
    run->StepSeconds(1.0);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(tile->GetNode().Position(), place);
    EXPECT_FLOAT_EQ(tile->GetNode().Euler().z, 270.0f);
    EXPECT_FLOAT_EQ(tile->GetNode().LocalScale().x, 0.5f);
}

TEST_F(TileAnimations, BoardZoomContinuesAfterCancel) {
    const auto zoom = std::make_shared<ZoomAnimation>(0.5f, 0.4f);
    zoom->Play([&] { ++ends; });
    run->StepSeconds(0.1);
    zoom->Cancel();
    EXPECT_EQ(ends, 0);
    run->StepSeconds(1.0);
    EXPECT_EQ(ends, 1);
    EXPECT_FLOAT_EQ(Playfield::instance->GetBoardView().BoardParent().WorldScale().x, 0.4f);
}

// Cancelled after its end, before the tile has turned over, and after that.
TEST_F(TileAnimations, DrawnTileArrivesFaceUpWheneverCancelled) {
    for (const double seconds : {1.0, 0.05, 0.25}) {
        SCOPED_TRACE(seconds);
        tile->SetTileFaceDown();
        const Vec3 place(0.0f, -5.0f, -5.0f);
        const auto draw = DrawTo(place);
        ends = 0;
        AnimationManager::instance->PlayAnimation(draw, [&] { ++ends; });
        run->StepSeconds(seconds);
        EXPECT_EQ(ends, seconds < 0.5 ? 0 : 1);
        draw->Cancel();
        run->StepSeconds(0.5);
        EXPECT_EQ(ends, 1);
        EXPECT_TRUE(tile->IsFaceUp());
        EXPECT_EQ(tile->GetNode().Position(), place);
        EXPECT_FLOAT_EQ(tile->GetNode().LocalScale().x, 0.8f);
    }
}

TEST_F(TileAnimations, DrawnTileShrinksGraduallyWhileItTurnsOver) {
    const auto draw = DrawTo({0.0f, -5.0f, -5.0f});
    AnimationManager::instance->PlayAnimation(draw, [&] { ++ends; });
    float height = 1.0f, smallestWidth = 1.0f;
    for (int frames = 0; frames < 30; ++frames) {
        run->Step();
        const Vec3 scale = tile->GetNode().LocalScale();
        EXPECT_NEAR(scale.y, height, 0.02f) << "frame " << frames;
        height = scale.y;
        smallestWidth = std::min(smallestWidth, scale.x);
    }
    EXPECT_EQ(ends, 1);
    EXPECT_LT(smallestWidth, 0.3f);
}

}  // namespace
}  // namespace Tessaron
