#include "game/table_test.h"
#include "game/view/table_settings.h"
#include "platform/files/asset_folder.h"
#include "screens/header_controller.h"
#include "support/scratch_folder.h"
#include "ui/kit.h"

namespace Tessaron {
namespace {

// Distances are in canvas units from the upper edge of the screen, or from the lower edge if named FromBelow.
struct Screen {
    const char* device;
    bool isLandscape;
    float boardTop, boardBottomFromBelow, margin;
    float handTopFromBelow, handBottomFromBelow;
    float opponentsTilesShow;  // the visible part below the header
    float tileWidth;
    int tileUnitsAcross;
};

class TableLayout : public TableTest, public testing::WithParamInterface<Screen> {};

TEST_P(TableLayout, HasTheExpectedMeasures) {
    const Screen& screen = GetParam();
    Start(screen.device, screen.isLandscape);
    Deal();
    run->StepSeconds(1.3);

    const PlayfieldSizes& sizes = Sizes();
    const Rect& full = sizes.fullscreenRect;
    const float unit = full.width / KRTUIManager::instance->GetCanvasSize().x;
    const auto fromAbove = [&](float argY) { return (full.YMax() - argY) / unit; };
    const auto fromBelow = [&](float argY) { return (argY - full.y) / unit; };
    const Rect& hand = sizes.handRects[0];
    const Rect& opponents = sizes.handRects[1];
    const float header = QDZStandardUIManager::QdzInstance()->Header()->GetTopPanelSize();

    EXPECT_NEAR(fromAbove(sizes.boardRect.YMax()), screen.boardTop, 1.0f);
    EXPECT_NEAR(fromBelow(sizes.boardRect.y), screen.boardBottomFromBelow, 1.0f);
    EXPECT_NEAR((sizes.boardRect.x - full.x) / unit, screen.margin, 1.0f);
    EXPECT_NEAR((full.XMax() - sizes.boardRect.XMax()) / unit, screen.margin, 1.0f);
    EXPECT_NEAR(fromBelow(hand.YMax()), screen.handTopFromBelow, 1.0f);
    EXPECT_NEAR(fromBelow(hand.y), screen.handBottomFromBelow, 1.0f);
    EXPECT_NEAR(fromAbove(opponents.y) - header, screen.opponentsTilesShow, 1.0f);
    EXPECT_NEAR(sizes.nominalTileSize.x / unit, screen.tileWidth, 1.0f);
    EXPECT_EQ(sizes.boardSizeInTileUnits.x, screen.tileUnitsAcross);
    EXPECT_EQ(sizes.boardSizeInTileUnits.y % 2, 0);

    const Rect middleTile = Playfield::instance->ConvertTileSpaceRectToWorldSpace({-1.0f, -2.0f, 2.0f, 4.0f});
    EXPECT_NEAR((middleTile.Center() - sizes.boardRect.Center()).Length(), 0.0f, 0.001f);
    EXPECT_NEAR(middleTile.height * static_cast<float>(screen.tileUnitsAcross), 4.0f * sizes.boardRect.width, 0.01f);

    EXPECT_FALSE(sizes.boardRect.Overlaps(hand));
    EXPECT_FALSE(sizes.boardRect.Overlaps(opponents));
    for (const Player* player : Game().GetPlayers()) {
        for (const TileModel* tile : player->hand.GetTiles()) {
            const Rect& row = player->IsHumanPlayer() ? hand : opponents;
            EXPECT_TRUE(row.Contains(View(*tile).GetNode().Position().XY())) << tile->ToString();
        }
    }
}

INSTANTIATE_TEST_SUITE_P(Screens, TableLayout,
                         testing::Values(Screen{"phone", false, 804, 1164, 88, 896, 428, 172, 234, 16},
                                         Screen{"tablet", false, 360, 844, 72, 654, 308, 128, 173, 22},
                                         Screen{"tablet", true, 328, 757, 96, 575, 276, 100, 149, 34}),
                         [](const auto& argInfo) {
                             return std::string(argInfo.param.device) +
                                    (argInfo.param.isLandscape ? "Landscape" : "Portrait");
                         });

// The player's tiles must be about as large as the buttons, and the board must still have room for a line that turns.
TEST_F(TableTest, HasLargeTilesInWindowsOfAnyShape) {
    for (const auto& [width, height] : {std::pair{1920, 1050}, {1366, 700}, {2560, 1050}, {1000, 1000}, {1000, 1390}}) {
        SCOPED_TRACE(testing::Message() << width << " x " << height);
        Start();
        run->Surface().size = {width, height};
        run->StepSeconds(0.5);
        Deal();
        const float button = kit::kDiscSize * kit::BarScaleFor(KRTUIManager::currentLayout);
        const float unit = Sizes().fullscreenRect.width / KRTUIManager::instance->GetCanvasSize().x;
        EXPECT_GT(Sizes().nominalTileSize.x / unit, 0.9f * button);
        EXPECT_GE(Sizes().boardSizeInTileUnits.y, 10);
    }
}

TEST(TableSettings, LoadTheGamesFileAndReportWrongFields) {
    TableSettings settings;
    EXPECT_EQ(settings.Load(Resources().Find("config/table")), "");
    const ScratchFolder folder;
    ASSERT_TRUE(
        files::Replace(folder / "table.json", R"({"playfields": [{"device": "phone", "tileUnitsOnBoard": 15}]})"));
    EXPECT_EQ(settings.Load(folder / "table.json"),
              "table.json: playfields.0.tileUnitsOnBoard: an even number of tile units is expected, at least a tile's "
              "length");
}

TEST(HandLayout, KeepsTilesInOneRow) {
    const Rect bounds{-10.0f, 0.0f, 20.0f, 4.0f};
    const Vec2 tile{2.0f, 4.0f};
    const auto layOut = [&](int argPlayable, int argOthers, HandPosition argPosition = HandPosition::Bottom) {
        std::vector<bool> playable(static_cast<std::size_t>(argPlayable), true);
        playable.resize(static_cast<std::size_t>(argPlayable + argOthers));
        return HandView::LayOut(playable, argPosition, bounds, tile, 28);
    };
    const auto endOf = [&](const HandView::Row& argRow, float argLastScale) {
        return argRow.centers.back().x + tile.x * argLastScale * 0.5f;
    };

    const HandView::Row seven = layOut(3, 4);
    EXPECT_FLOAT_EQ(seven.centers[3].x, 0.0f);
    EXPECT_FLOAT_EQ(seven.centers[4].x, 2.1f);
    EXPECT_FLOAT_EQ(layOut(0, 6).centers[3].x, 1.05f);
    EXPECT_TRUE(layOut(0, 0).centers.empty());

    const HandView::Row twelve = layOut(2, 10);  // playable tiles keep their size
    EXPECT_FLOAT_EQ(twelve.playableScale, 1.0f);
    EXPECT_LT(twelve.nonPlayableScale, 1.0f);
    EXPECT_FLOAT_EQ(twelve.centers[0].x, -9.0f);
    EXPECT_NEAR(endOf(twelve, twelve.nonPlayableScale), 10.0f, 0.001f);

    const HandView::Row fullest = layOut(15, 6);  // and shrink only if the others cannot shrink further
    EXPECT_LT(fullest.playableScale, 1.0f);
    EXPECT_GT(fullest.playableScale, fullest.nonPlayableScale);
    EXPECT_NEAR(endOf(fullest, fullest.nonPlayableScale), 10.0f, 0.001f);

    const HandView::Row opponents = layOut(0, 12, HandPosition::Top);  // only the lower edge is visible
    EXPECT_NEAR(opponents.centers[0].y - tile.y * opponents.nonPlayableScale * 0.5f, bounds.y, 0.001f);
}

}  // namespace
}  // namespace Tessaron
