#include "game/view/felt.h"

#include "game/layout/board_view_model.h"
#include "game/model/game_model.h"
#include "game/view/table_settings.h"
#include "platform/files/asset_folder.h"
#include "support/loop_limit.h"

#include <algorithm>
#include <cmath>

namespace Tessaron {

namespace {

class TileViewTest : public Felt {
protected:
    TileModel& Model(int argMajor, int argMinor) {
        return *models.emplace_back(std::make_unique<TileModel>(argMajor, argMinor, TileSet::doubleSix));
    }

    std::vector<std::unique_ptr<TileModel>> models;
};

// --- Joints ---

// Returns the centre of the half of a tile that is nearest to argPoint.
Vec2 HalfNear(const TilePosition& argPosition, Vec2 argPoint) {
    const bool isVertical = TileRotationExtensions::IsVertical(argPosition.rotation);
    const Vec2 middle = argPosition.bounds.Center(), along = isVertical ? Vec2{0.0f, 1.0f} : Vec2{1.0f, 0.0f};
    return ((middle + along) - argPoint).Length() < ((middle - along) - argPoint).Length() ? middle + along
                                                                                           : middle - along;
}

TEST_F(TileViewTest, EqualHalvesMeetAtEveryJoint) {
    int joints = 0;
    bool wasSeen[4] = {};
    for (int seed = 0; seed < 6; ++seed) {
        GameModel game(GameConfig(GameType::AllFives, PlayerCount::Two, 100, seed, false));
        BoardViewModel layout(game, {28, 28});
        game.StartNewRound();
        for (LoopLimit limit; !game.IsRoundOver(); limit.Count()) {
            Player& player = *game.GetActivePlayer();
            for (LoopLimit limit; game.GetPossibleMovesForPlayer(player).empty() && game.GetNumTilesInBoneyard() > 0;
                 limit.Count()) {
                game.DrawRandomTileFromBoneyard(player);
            }
            const std::vector<Move> moves = game.GetPossibleMovesForPlayer(player);
            if (!moves.empty()) {
                game.PerformMove(player, moves.back());
                layout.AddTile(moves.back());
            }
            game.CycleToNextPlayer();
        }

        std::vector<TileView*> views;
        const auto placeOf = [&](const TileModel* argTile) -> const TilePosition& {
            return layout.GetTileViewModel(argTile)->position;
        };
        for (TileModel* tile : game.GetBoard().AllTiles()) {
            const TilePosition& place = placeOf(tile);
            const float z = -0.1f * static_cast<float>(views.size());
            views.push_back(&Add(*tile, {place.bounds.Center(), z}, place.rotation));
            wasSeen[static_cast<int>(place.rotation) / 90] = true;
        }
        TakePicture();

        for (TileModel* tile : game.GetBoard().AllTiles()) {
            for (const AttachmentPoint* end : tile->AllAttachments()) {
                const TileModel* other = end->AttachedTile();
                if (!other) continue;
                const TilePosition &here = placeOf(tile), &there = placeOf(other);
                const Vec2 low{std::max(here.bounds.x, there.bounds.x), std::max(here.bounds.y, there.bounds.y)};
                const Vec2 high{std::min(here.bounds.XMax(), there.bounds.XMax()),
                                std::min(here.bounds.YMax(), there.bounds.YMax())};
                const Vec2 joint = (low + high) * 0.5f;
                for (const TilePosition* place : {&here, &there}) {
                    EXPECT_EQ(PipsAt(HalfNear(*place, joint), TileRotationExtensions::IsHorizontal(place->rotation)),
                              end->attachmentValue)
                        << "seed " << seed << ": " << tile->ToString() << " at " << other->ToString();
                }
                for (float across = -0.15f; across <= 0.15f; across += 0.05f) {
                    EXPECT_FALSE(IsClothAt(joint + (high.x > low.x ? Vec2{0.0f, across} : Vec2{across, 0.0f})))
                        << "a gap between " << tile->ToString() << " and " << other->ToString();
                }
                ++joints;
            }
        }
        for (TileView* view : views) view->GetNode().Destroy();
    }
    EXPECT_GT(joints, 100);
    EXPECT_TRUE(wasSeen[0] && wasSeen[1] && wasSeen[2] && wasSeen[3]);
}

// --- One tile ---

TEST_F(TileViewTest, ShowsThePipsOfEachNewModel) {
    TileView& tile = Add(Model(0, 0));
    EXPECT_TRUE(tile.GetMajorPipsForModel().empty());
    struct Case {
        int major, minor;
    };
    for (const Case& row : {Case{6, 5}, Case{2, 1}, Case{3, 0}, Case{6, 6}, Case{4, 2}}) {
        tile.SetTileFaceDown();
        tile.SetModel(Model(row.major, row.minor), *TilePipsPositioner::OfThisGame());
        TakePicture();
        EXPECT_EQ(PipsAt({0.0f, 0.965f}, false), row.minor) << tile.model()->ToString();
        EXPECT_EQ(PipsAt({0.0f, -0.965f}, false), row.major) << tile.model()->ToString();
        EXPECT_EQ(tile.GetMajorPipsForModel().size(), static_cast<std::size_t>(row.major)) << tile.model()->ToString();
    }
    tile.SetTileFaceDown();
    TakePicture();
    EXPECT_FALSE(IsClothAt({0.0f, 0.0f}));
    EXPECT_EQ(PipsAt({0.0f, -0.965f}, false), 9) << "the back is dark";
}

TEST_F(TileViewTest, ScalesPipsWithTheirNodes) {
    TileView& tile = Add(Model(1, 0));
    const std::span<const Ref<TileVisualPip>> pips = tile.GetMajorPipsForModel();
    const Vec2 leftOfPip{-0.4f, -0.965f};
    TakePicture();
    EXPECT_GT(PixelAt(leftOfPip)[0], 200);
    pips[0]->GetNode().SetLocalScale({5.0f, 5.0f, 5.0f});
    TakePicture();
    EXPECT_LT(PixelAt(leftOfPip)[0], 100);
    TileView::SetOutlinedPipsActive(pips, true);
    TakePicture();
    EXPECT_GT(PixelAt(leftOfPip)[0], 200) << "outlined pips are bright";
}

TEST_F(TileViewTest, CastsItsShadowToTheSameSideInEveryRotation) {
    for (const TileRotation rotation : {TileRotation::Vertical, TileRotation::Horizontal, TileRotation::ReverseVertical,
                                        TileRotation::ReverseHorizontal}) {
        TileView& tile = Add(Model(6, 6), {2.0f, 3.0f, -1.5f}, rotation);
        for (const bool isOnBoard : {true, false}) {
            tile.GetNode().SetLocalScale({0.5f, 0.5f, 0.5f});
            tile.SetTileViewShadowOffset({0.2f, -0.2f}, rotation, isOnBoard);
            const Vec3 shadow = tile.GetNode().Find("shadow")->Position();
            EXPECT_NEAR(shadow.x, 2.1f, 0.001f) << static_cast<int>(rotation);
            EXPECT_NEAR(shadow.y, 2.9f, 0.001f) << static_cast<int>(rotation);
            EXPECT_NEAR(shadow.z, isOnBoard ? 0.1f : -1.45f, 0.001f);
        }
    }
}

// Returns the contrast of two pixels: how many times as bright the brighter one appears.
double Contrast(const std::uint8_t* argFirst, const std::uint8_t* argSecond) {
    const auto light = [](const std::uint8_t* argPixel) {
        const auto part = [&](int argIndex) { return std::pow(argPixel[argIndex] / 255.0, 2.2); };
        return 0.2126 * part(0) + 0.7152 * part(1) + 0.0722 * part(2) + 0.05;
    };
    const auto [darker, brighter] = std::minmax({light(argFirst), light(argSecond)});
    return brighter / darker;
}

TEST_F(TileViewTest, HasAStrongContrastToOtherTilesWhenHinted) {
    TableSettings settings;
    ASSERT_EQ(settings.Load(Resources().Find("config/table")), "");
    TileView& other = Add(Model(1, 0), {-5.0f, 0.0f, -1.0f});
    TileView& hinted = Add(Model(2, 0), {5.0f, 0.0f, -1.0f});
    for (const std::string& set : StyleNames("config/tile_sets")) {
        const std::shared_ptr<TileSetAtlas> look = TileSetAtlas::Load(TileSetVisualOption::Find(set));
        look->SetLightDirection(settings.gameView.tileLightDirection);
        for (TileView* tile : {&other, &hinted}) {
            tile->Init(look, false);
            tile->GetNode().SetLocalScale({4.0f, 4.0f, 1.0f});
        }
        hinted.SetTileOutlineVertexColor(settings.gameView.tileHintOutlineColorEnd);
        hinted.SetHintGlowOutlineEnabled(true);
        TakePicture();
        EXPECT_GT(Contrast(PixelAt({1.0f, 2.0f}), PixelAt({-7.0f, 2.0f})), 2.0) << set;
    }
}

TEST_F(TileViewTest, IsFoundByAPointOnTheTable) {
    TileView& lower = Add(Model(1, 0), {0.0f, 0.0f, -0.1f}, TileRotation::Horizontal);
    TileView& upper = Add(Model(2, 0), {1.0f, 0.0f, -5.0f});
    using Tiles = std::vector<TileView*>;
    EXPECT_EQ(TileView::At({0.5f, 0.5f}), (Tiles{&upper, &lower}));
    EXPECT_EQ(TileView::At({0.5f, 0.5f}, -1.0f), Tiles{&lower});
    EXPECT_EQ(TileView::At({-1.9f, 0.9f}), Tiles{&lower});
    EXPECT_EQ(TileView::At({-0.5f, 1.5f}), Tiles{});
    lower.GetNode().SetLocalScale({0.5f, 0.5f, 1.0f});
    EXPECT_EQ(TileView::At({-1.9f, 0.9f}), Tiles{});
    upper.GetNode().SetActive(false);
    lower.GetNode().SetLayerOfTree(layer::kOverlay);
    EXPECT_EQ(TileView::At({0.5f, 0.25f}), Tiles{});
}

}  // namespace

}  // namespace Tessaron
