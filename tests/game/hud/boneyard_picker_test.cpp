#include "game/hud/boneyard_ui_controller.h"
#include "game/hud/game_screen_test.h"
#include "game/hud/round_results.h"
#include "game/model/attachment_utils.h"
#include "game/view/game_view.h"
#include "game/view/tile_view.h"
#include "main/table_player.h"
#include "screens/header_controller.h"
#include "screens/toolbar_controller.h"
#include "ui/message_box_config.h"
#include "ui/rect_node_functions.h"

#include <algorithm>

namespace Tessaron {

class BoneyardPicker : public GameScreenTest {
protected:
    static bool HasTileThatFits(const GameModel& argGame) {
        return std::ranges::any_of(argGame.GetTilesInBoneyard(), [&](TileModel* argTile) {
            return !AttachmentUtils::GetTargetableAttachmentsOnBoard(argTile, argGame.GetBoard()).empty();
        });
    }
    static int FreeSlots() { return static_cast<int>(std::ranges::count(Picker().GetBoneyardSlotsState(), true)); }
    static std::string Counter() {
        const Node& boneyard = UI().Header()->GetButton(QDZHeaderElements::Right)->GetNode();
        return boneyard.Find("counter/number")->Get<Label>()->Text();
    }
    static const BoneyardUITileButton& Slot(int argIndex) {
        return *Picker().CurrentlyDisplayedElement()->GetTileButtonAtIndex(argIndex);
    }
    static int FirstFreeSlot() {
        const std::vector<bool>& slots = Picker().GetBoneyardSlotsState();
        return static_cast<int>(std::ranges::find(slots, true) - slots.begin());
    }
};

TEST_F(BoneyardPicker, AlwaysHasAsManyTilesAsTheBoneyard) {
    Start([](const GameModel& argGame) { return argGame.IsFirstRound() && played_game::HumanMustDraw(argGame); });
    TablePlayer player(*run, 5);
    int mostByHuman = 0, mostByBot = 0;  // in one round
    while (!Game().IsGameComplete()) {
        player.PlayStep();
        ASSERT_EQ(FreeSlots(), Game().GetNumTilesInBoneyard());
        if (GameLogic::instance->ActiveTurnState() != GameLogic::TurnState::Dealing) {
            ASSERT_EQ(Counter(), std::to_string(Game().GetNumTilesInBoneyard()));
        }
        mostByHuman = std::max(mostByHuman, Game().GetHumanPlayerBoneyardTileDrawn());
        mostByBot = std::max(mostByBot, Game().GetAiPlayerBoneyardTileDrawn());
    }
    EXPECT_GT(mostByHuman, 1);
    EXPECT_GT(mostByBot, 1);
}

TEST_F(BoneyardPicker, DrawsOneTilePerTap) {
    Start(played_game::HumanMustDraw);
    ASSERT_TRUE(IsPickerShowing());
    const int tiles = Game().GetNumTilesInBoneyard();
    EXPECT_EQ(Counter(), std::to_string(tiles));
    const int first = FirstFreeSlot();
    Tap(Slot(first));
    Tap(Slot(FirstFreeSlot()));  // ignored, because the first tile is still moving
    EXPECT_EQ(Game().GetNumTilesInBoneyard(), tiles - 1);
    run->StepSeconds(1.0);
    Tap(Slot(first));  // ignored, because this slot is empty
    EXPECT_EQ(Game().GetNumTilesInBoneyard(), tiles - 1);
}

TEST_F(BoneyardPicker, ReleasesTheDrawnTileInTheSizeOfItsSlot) {
    Start(played_game::HumanMustDraw);
    const int slot = FirstFreeSlot();
    const Rect place = UIRectExtensions::GetWorldSpaceRectRelativeToCamera(Slot(slot).GetRect(), UI().GetUiCamera(),
                                                                           GameView::instance->MainCamera());
    const std::vector<TileModel*> before = Human().hand.GetTiles();
    Tap(Slot(slot));
    const std::vector<TileModel*>& hand = Human().hand.GetTiles();
    const auto drawn = std::ranges::find_if(
        hand, [&](TileModel* argTile) { return std::ranges::find(before, argTile) == before.end(); });
    ASSERT_NE(drawn, hand.end());
    const Vec2 size = GameView::instance->GetTileViewForModel(**drawn)->scaledSize();
    EXPECT_NEAR(size.x, place.width, 0.15f * place.width) << "it has already begun to grow";
}

TEST_F(BoneyardPicker, IsReplacedByThePassButtonWhenEmpty) {
    Start([](const GameModel& argGame) {
        return played_game::IsHumanStuck(argGame) && argGame.GetNumTilesInBoneyard() == 2 &&
               !HasTileThatFits(argGame) && !argGame.GetPossibleMovesForPlayer(*argGame.GetAIPlayers().front()).empty();
    });
    for (int tiles = 2; tiles > 0; --tiles) {
        ASSERT_TRUE(IsPickerShowing());
        ASSERT_EQ(Game().GetNumTilesInBoneyard(), tiles);
        EXPECT_FALSE(Shown().parts.passButton->IsActiveAndEnabled());
        Tap(Slot(FirstFreeSlot()));
        run->StepSeconds(1.0);
    }
    EXPECT_FALSE(IsPickerShowing());
    EXPECT_TRUE(Shown().parts.passButton->IsActiveAndEnabled());
    EXPECT_TRUE(CanvasGroup::IsInteractableAt(UI().Toolbar()->GetNode()));
}

TEST_F(BoneyardPicker, KeepsTheToolbarDisabledIfItsLastTileEndsTheRound) {
    Start([](const GameModel& argGame) {
        return played_game::IsHumanStuck(argGame) && argGame.GetNumTilesInBoneyard() == 1 &&
               !HasTileThatFits(argGame) && argGame.GetPossibleMovesForPlayer(*argGame.GetAIPlayers().front()).empty();
    });
    const auto isToolbarDisabled = [] { return !CanvasGroup::IsInteractableAt(UI().Toolbar()->GetNode()); };
    Tap(Slot(FirstFreeSlot()));
    ASSERT_TRUE(Game().IsRoundOver());
    for (int frames = 0; !UI().IsShowingUI<RoundResultsController>(); ++frames) {
        ASSERT_LT(frames, 900);
        ASSERT_TRUE(isToolbarDisabled()) << "after " << frames << " frames";
        run->Step();
    }
    EXPECT_FALSE(isToolbarDisabled()) << "the results are visible";
}

TEST_F(BoneyardPicker, ArrangesTilesInTwoRows) {
    Start(played_game::HumanMustDraw);
    struct Case {
        int tiles, inFirstRow;
    };
    for (const Case& row : {Case{14, 7}, Case{8, 4}, Case{7, 3}}) {
        Picker().InitializeBoneyardUI(row.tiles);
        const float top = Slot(0).GetRect().AnchoredPosition().y;
        int inFirstRow = 0;
        for (int i = 0; i < row.tiles; ++i) inFirstRow += Slot(i).GetRect().AnchoredPosition().y == top;
        EXPECT_EQ(inFirstRow, row.inFirstRow) << row.tiles << " tiles";
        EXPECT_EQ(Slot(row.inFirstRow).GetRect().AnchoredPosition().x, Slot(0).GetRect().AnchoredPosition().x);
    }
}

TEST_F(BoneyardPicker, KeepsTilesCloseTogetherInEveryWindow) {
    for (const auto& [width, height] : {std::pair{1080, 1920}, {960, 1020}, {1366, 700}, {2560, 1050}}) {
        SCOPED_TRACE(testing::Message() << width << " x " << height);
        Start(played_game::HumanMustDraw);
        run->Surface().size = {width, height};
        run->StepSeconds(0.5);
        const float apart = Slot(1).GetRect().AnchoredPosition().x - Slot(0).GetRect().AnchoredPosition().x;
        EXPECT_GT(Slot(0).GetRect().Size().x, 0.4f * apart);
    }
}

TEST_F(BoneyardPicker, OpensAfterOtherViewsIfStillNeeded) {
    Start(played_game::HumanMustDraw);
    UI().DismissBoneyardUI(true);
    UI().ShowMessageBox({.bodyText = "One moment"});
    UI().ShowBoneyardUI();
    EXPECT_FALSE(IsPickerShowing());
    UI().DismissAllViewsImmediately();
    EXPECT_TRUE(IsPickerShowing());

    UI().DismissBoneyardUI(true);
    UI().ShowMessageBox({.bodyText = "One moment"});
    UI().ShowBoneyardUI();
    Game().CycleToNextPlayer();
    UI().DismissAllViewsImmediately();
    EXPECT_FALSE(IsPickerShowing());
    EXPECT_FALSE(GameView::instance->GetTileViewForModel(*Game().GetTilesInBoneyard().front())->GetNode().IsActive());
}

TEST_F(BoneyardPicker, KeepsTilesAndButtonsTogetherWhenTheScreenRotates) {
    Start(played_game::HumanMustDraw, "tablet");
    Turn(ScreenOrientation::LandscapeLeft);
    run->Step(2);
    ASSERT_TRUE(IsPickerShowing());
    const int tiles = Game().GetNumTilesInBoneyard();
    const int slot = FirstFreeSlot();
    const Vec2 drawn = GameView::instance->MainCamera().WorldToScreen(Picker().GetTilePosition(slot)).XY();
    const Vec2 button = UI().GetUiCamera().WorldToScreen(Slot(slot).GetNode().Position()).XY();
    EXPECT_NEAR((drawn - button).Length(), 0.0f, 1.0f);
    Tap(Slot(slot));
    EXPECT_EQ(Game().GetNumTilesInBoneyard(), tiles - 1);
}

}  // namespace Tessaron
