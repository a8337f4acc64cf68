#include "game/event_beside_game.h"
#include "game/hud/game_screen_test.h"
#include "game/view/game_view.h"
#include "game/view/playfield.h"
#include "main/table_player.h"
#include "services/crosspromo/cross_promo_manager.h"
#include "services/crosspromo/tray_controller.h"
#include "ui/rect_node_functions.h"

#include <set>

namespace Tessaron {
namespace {

class EventButtonTest : public GameScreenTest {
protected:
    void BeginEvent(KRTHandedness argHand) {
        EventBesideGame::Build({.levelsWon = 7});
        TessaronUserSettings::instance.handednessPreference = argHand;
        UI().HandleHandednessChanged(argHand);
        run->StepSeconds(1.0);
    }
    static const RectNode& Button() {
        return *QDZWeeklyEventsManager::instance->UI().EventButton()->CurrentlyDisplayedElement()->parts.buttonRoot;
    }
    // Returns the rectangle in the world space of the table.
    static Rect PlaceOf(const RectNode& argRect) {
        return UIRectExtensions::GetWorldSpaceRectRelativeToCamera(argRect, UI().GetUiCamera(),
                                                                   GameView::instance->MainCamera());
    }
};

TEST_F(EventButtonTest, OverlapsNoPartOfTheGame) {
    struct Case {
        const char* device;
        bool isLandscape;
        KRTHandedness hand;
        bool isShownWhilePassing = true;
    };
    using enum KRTHandedness;
    for (const Case& row : {Case{"phone", false, Right}, Case{"phone", false, Left, false}, Case{"phone", true, Right},
                            Case{"phone", true, Left}, Case{"tablet", false, Right}, Case{"tablet", false, Left},
                            Case{"tablet", true, Right}, Case{"tablet", true, Left}}) {
        SCOPED_TRACE(testing::Message() << row.device << (row.isLandscape ? " in landscape" : "") << ", hand "
                                        << static_cast<int>(row.hand));
        Start(played_game::HumanMustPass, row.device, row.isLandscape);
        BeginEvent(row.hand);
        EXPECT_EQ(Button().IsActive(), row.isShownWhilePassing);
        const Rect pass = PlaceOf(Shown().parts.passButton->GetRect());
        EXPECT_FALSE(Button().IsActive() && PlaceOf(Button()).Overlaps(pass));

        UI().HidePassButton();
        for (const bool isToolbarShowing : {true, false}) {
            UI().SetToolbarShowing(isToolbarShowing);
            run->StepSeconds(1.0);
            const Rect button = PlaceOf(Button());
            const PlayfieldSizes& table = Playfield::instance->playfieldCalculator.Sizes();
            EXPECT_TRUE(Button().IsActive());
            EXPECT_EQ(button.Center().x < 0.0f, row.hand == Right);
            EXPECT_FALSE(button.Overlaps(table.handRects[0]));
            EXPECT_FALSE(button.Overlaps(table.boardRect));
            EXPECT_FALSE(button.Overlaps(PlaceOf(Shown().parts.bottomPlayer->GetRect())));
        }
    }
}

TEST_F(EventButtonTest, IsHiddenByTheCrossPromoTrayInPortrait) {
    for (const bool isLandscape : {false, true}) {
        run.reset();
        run.emplace("phone", isLandscape);
        TheStage().Root().Add<QDZCrossPromoManager>();
        TableStage::Build(TheStage().Root());
        run->StepSeconds(1.0);
        BeginEvent(KRTHandedness::Right);
        EXPECT_TRUE(Button().IsActive());
        UI().CrossPromoTray()->ToggleTrayVisible();
        run->StepSeconds(1.0);
        EXPECT_EQ(Button().IsActive(), isLandscape);
        UI().CrossPromoTray()->ForceCloseTray();
        run->StepSeconds(1.0);
        EXPECT_TRUE(Button().IsActive());
    }
}

TEST_F(EventButtonTest, DealOnTheTableCompletesALevelOnlyIfWon) {
    std::set<bool> ends;
    for (std::uint64_t seed = 1; ends.size() < 2 && seed < 20; ++seed) {
        SCOPED_TRACE(seed);
        Start(played_game::HumanHasChoice);
        EventBesideGame& event = EventBesideGame::Build({.levelsWon = 7});
        event.DealNextWeeklyEventsGame();
        TablePlayer player(*run, seed);
        for (int steps = 0; event.isDealInProgress && steps < 5000; ++steps) player.PlayStep();
        ASSERT_FALSE(event.isDealInProgress);
        const bool isWon = GameLogic::instance->GetActiveGameModel()->GetRoundWinner()->IsHumanPlayer();
        EXPECT_EQ(event.DealsCompleted(), isWon ? 8 : 7);
        run->StepSeconds(6.0);
        EXPECT_EQ(event.UI().SagaMapScreen() != nullptr, isWon);
        EXPECT_TRUE(UI().IsViewDisplayed());
        ends.insert(isWon);
    }
    EXPECT_EQ(ends.size(), 2u);
}

}  // namespace
}  // namespace Tessaron
