#include "game/flow/game_hint_manager.h"

#include "game/flow/presentation.h"
#include "game/hud/boneyard_ui_controller.h"
#include "game/hud/game_screen_test.h"
#include "game/hud/hud_controller.h"
#include "game/view/game_view.h"
#include "game/view/playfield.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "screens/header_controller.h"
#include "screens/hints_banner.h"
#include "screens/toolbar_controller.h"
#include "ui/rect_functions.h"
#include "ui/rect_node_functions.h"

#include <functional>
#include <string>

namespace Tessaron {
namespace {

class Hints : public GameScreenTest {
protected:
    static TessaronHintManager& Manager() { return GameLogic::instance->HintManager(); }
    void TapHintButton() {
        Tap(*UI().Toolbar()->CurrentlyDisplayedElement()->GetButton(QDZToolbarButtonSlot::MidRight));
    }
    void TapFelt() { run->Tap({540.0f, 1500.0f}); }

    // Returns the text of the hint banner, or an empty text if there is no banner.
    static std::string Text() {
        const QDZHintsBannerController& banner = *UI().HintBanner();
        return banner.GetNode().IsActive() ? banner.CurrentlyDisplayedElement()->parts.hintLabel->Text() : "";
    }
    static float Opacity() {
        return CanvasGroup::AlphaAt(*UI().HintBanner()->CurrentlyDisplayedElement()->parts.hintBanner);
    }
    static bool DoEndsScore() { return Game().GetScorer().CalculatePointsForBoard(Game().GetBoard()) > 0; }
    static std::optional<Move> MoveThatScores(Player& argPlayer) {
        for (const Move& move : Game().GetPossibleMovesForPlayer(argPlayer)) {
            if (Game().GetScorer().CalculatePointsForBoardAfterMove(Game().GetBoard(), move) > 0) return move;
        }
        return std::nullopt;
    }
    // Marks all situational texts as shown, except argKey.
    static void LoadTextsReadExcept(const std::string& argKey) {
        KRTDictionaryStorage saved;
        TableStage::MarkTextsReadExcept(saved, argKey);
        Manager().HandleNewRoundStarted();
        Manager().LoadMyData(saved);
    }
};

TEST_F(Hints, LastUntilATouchOutsideTheHintButton) {
    Start(played_game::HumanHasChoice);
    TapHintButton();
    run->Step(10);
    EXPECT_TRUE(Manager().ShowingHints());
    TapHintButton();
    run->Step(10);
    EXPECT_TRUE(Manager().ShowingHints());
    EXPECT_EQ(Manager().NumTimesHintsRequested(), 1) << "the first hint was still visible";
    TapFelt();
    run->Step(3);
    EXPECT_FALSE(Manager().ShowingHints());
}

TEST_F(Hints, AppearAfterTenSecondsWithoutATouch) {
    Start(played_game::HumanHasChoice);
    Manager().ClearSituationalHints();
    TapFelt();
    run->StepSeconds(9.5);
    EXPECT_FALSE(Manager().ShowingHints());
    run->StepSeconds(1.0);
    EXPECT_TRUE(Manager().ShowingHints());
    EXPECT_EQ(Manager().NumTimesHintsRequested(), 0);

    UI().ShowForfeitConfirmationDialog([](bool) {});
    run->StepSeconds(11.0);
    EXPECT_FALSE(Manager().ShowingHints());
    UI().DismissAllViewsImmediately();
    run->StepSeconds(10.5);
    EXPECT_TRUE(Manager().ShowingHints()) << "ten seconds after the dialog, without a touch";
}

TEST_F(Hints, ExplainEachSituationOnce) {
    struct Case {
        const char* key;
        LocKey text;
        played_game::Moment moment;
        int humansScore, opponentsScore;
        int points;  // 0 if no text is expected
    };
    for (const Case& row : {
             Case{"Boneyard", LocKey::TESSARON_SITUATIONAL_TEXT_BONEYARD, played_game::HumanMustDraw, 0, 0, 1},
             Case{"Boneyard", LocKey::TESSARON_SITUATIONAL_TEXT_BONEYARD, played_game::HumanHasChoice, 0, 0, 0},
             Case{"MultiPlacement", LocKey::TESSARON_SITUATIONAL_TEXT_MULTI_PLACEMENT, played_game::HumanHasTwoPlaces,
                  0, 0, 1},
             Case{"AlmostWinning", LocKey::TESSARON_SITUATIONAL_TEXT_ALMOST_WINNING, played_game::HumanHasChoice, 81, 0,
                  19},
             Case{"AlmostWinning", LocKey::TESSARON_SITUATIONAL_TEXT_ALMOST_WINNING, played_game::HumanHasChoice, 80, 0,
                  0},
             Case{"AlmostLosing", LocKey::TESSARON_SITUATIONAL_TEXT_ALMOST_LOSING, played_game::HumanHasChoice, 0, 95,
                  5},
         }) {
        SCOPED_TRACE(row.key);
        Start(row.moment);
        UI().DismissAllViewsImmediately();
        Human().totalScore = row.humansScore;
        Opponent().totalScore = row.opponentsScore;
        LoadTextsReadExcept(row.key);
        Manager().ShowHumanPlayerTurnStartHintTextIfAny();
        EXPECT_EQ(Text(), row.points ? LocStringExtentions::Format(row.text, row.points) : "");

        KRTDictionaryStorage saved;
        Manager().SaveMyData(saved);
        Manager().HandleNewRoundStarted();
        TessaronHintManager next(nullptr, nullptr);  // as after a restart of the program
        next.LoadMyData(saved);
        next.ShowHumanPlayerTurnStartHintTextIfAny();
        EXPECT_EQ(Text(), "");
    }
}

TEST_F(Hints, ExplainAtMostThreeSituationsPerRound) {
    Start(played_game::HumanHasTwoPlaces);
    LoadTextsReadExcept("");
    const auto isExplainedAgain = [] {
        KRTDictionaryStorage saved;  // the count is saved, too
        Manager().SaveMyData(saved);
        saved.SetBool("HintTextMultiPlacement", false);
        Manager().ClearSituationalHints();
        Manager().LoadMyData(saved);
        Manager().ShowHumanPlayerTurnStartHintTextIfAny();
        return !Text().empty();
    };
    for (const bool isExplained : {true, true, true, false, false}) EXPECT_EQ(isExplainedAgain(), isExplained);
    GameLogic::instance->StartNewRound();
    run->StepSeconds(1.0);
    KRTDictionaryStorage saved;
    Manager().SaveMyData(saved);
    EXPECT_EQ(saved.GetInt("HintTextShownForRound", -1), 0);
}

TEST_F(Hints, FadeWhileATileIsPickedUp) {
    Start(played_game::HumanHasTwoPlaces);
    LoadTextsReadExcept("MultiPlacement");
    Manager().ShowHumanPlayerTurnStartHintTextIfAny();
    run->StepSeconds(0.5);
    EXPECT_FLOAT_EQ(Opacity(), 1.0f);
    const TileModel& tile = *Game().GetPossibleMovesForPlayer(Human()).front().tileToPlace;
    const std::function<void()> waysBack[] = {[&] { TapFelt(); }, [&] { Turn(ScreenOrientation::LandscapeLeft); }};
    for (const auto& putBack : waysBack) {
        const Vec3 place = GameView::instance->GetTileViewForModel(tile)->GetNode().Position();
        run->Tap(GameView::instance->MainCamera().WorldToScreen(place).XY());
        run->StepSeconds(0.3);
        EXPECT_LT(Opacity(), 0.7f) << "the text must not hide the table below";
        putBack();
        run->StepSeconds(0.3);
        EXPECT_FLOAT_EQ(Opacity(), 1.0f);
    }
}

bool HumansFirstMoveScores(const GameModel& argGame) {
    return played_game::HumanHasChoice(argGame) &&
           argGame.GetScorer().CalculatePointsForBoardAfterMove(
               argGame.GetBoard(), argGame.GetPossibleMovesForPlayer(*argGame.GetHumanPlayer()).front()) > 0;
}

TEST_F(Hints, ExplainPointsAfterTheirAnimationUntilTheEndsChange) {
    Start(HumansFirstMoveScores);
    LoadTextsReadExcept("AllFivesScoring");
    GameLogic::instance->PerformMove(Human(), Game().GetPossibleMovesForPlayer(Human()).front());
    float secondsToRead = 0.0f;
    for (int frames = 0; GameLogic::instance->ActiveTurnState() != GameLogic::TurnState::PlayerActiveTurn; ++frames) {
        ASSERT_LT(frames, 1800);
        run->Step();
        if (Text().empty()) continue;
        secondsToRead += Clock().RealDelta();
        EXPECT_EQ(Hud().GetScoringAnimationText()->GetTextCanvasGroupAlpha(), 0.0f) << "it hides the points";
    }
    EXPECT_GT(secondsToRead, 4.0f);
    ASSERT_FALSE(DoEndsScore());
    EXPECT_EQ(Text(), "");
}

// In Draw, the heavy double would be the better move.
TEST_F(Hints, SuggestAScoringMoveInAllFives) {
    static const auto points = [](const GameModel& argGame, const Move& argMove) {
        return argGame.GetScorer().CalculatePointsForBoardAfterMove(argGame.GetBoard(), argMove);
    };
    Start([](const GameModel& argGame) {
        if (!played_game::HumanHasChoice(argGame)) return false;
        const std::vector<Move> moves = argGame.GetPossibleMovesForPlayer(*argGame.GetHumanPlayer());
        return std::ranges::any_of(moves, [&](const Move& argMove) { return points(argGame, argMove) >= 10; }) &&
               std::ranges::any_of(moves, [&](const Move& argMove) {
                   const TileModel& tile = *argMove.tileToPlace;
                   return tile.IsDouble() && tile.TotalPips() > 6 && points(argGame, argMove) == 0;
               });
    });
    const QDZHintMoves hints = Manager().GetUsefulMovesList();
    ASSERT_EQ(hints.size(), 1u);
    EXPECT_GT(points(Game(), static_cast<const TessaronHintManager::TessaronHintMove&>(*hints[0]).move), 0);
}

TEST_F(Hints, DisappearBeforeTheNextPointsAreShown) {
    Start(HumansFirstMoveScores);
    LoadTextsReadExcept("AllFivesScoring");
    GameLogic::instance->enableAIOpponent = false;
    GameLogic::instance->PerformMove(Human(), *MoveThatScores(Human()));
    while (Text().empty()) run->Step();
    while (!MoveThatScores(Opponent())) ASSERT_TRUE(Game().DrawRandomTileFromBoneyard(Opponent()));
    GameLogic::instance->PerformMove(Opponent(), *MoveThatScores(Opponent()));
    while (Hud().GetScoringAnimationText()->GetTextCanvasGroupAlpha() == 0.0f) run->Step();
    EXPECT_EQ(Text(), "");
}

// Long phones have room for the hint below the board, wide windows beside the score card.
TEST_F(Hints, StayBelowTheBoardOnLongAndWideScreens) {
    for (const auto& [width, height] : {std::pair{1080, 2400}, {1366, 700}, {1920, 1050}}) {
        SCOPED_TRACE(testing::Message() << width << " x " << height);
        Start(played_game::HumanHasTwoPlaces);
        run->Surface().size = {width, height};
        run->StepSeconds(1.0);
        LoadTextsReadExcept("MultiPlacement");
        Manager().ShowHumanPlayerTurnStartHintTextIfAny();
        UI().HintBanner()->SetHintText("A long one.\nIt has two lines.");
        run->Step();
        const Rect strip = UIRectExtensions::GetWorldSpaceRectRelativeToCamera(
            *UI().HintBanner()->CurrentlyDisplayedElement()->parts.hintBanner, UI().GetUiCamera(),
            GameView::instance->MainCamera());
        EXPECT_GT(strip.height, 0.0f);
        const auto place = [](const RectNode& argRect) { return UIRectExtensions::GetCanvasSpaceRect(argRect, true); };
        EXPECT_FALSE(
            RectExtensions::Intersects(place(*UI().HintBanner()->CurrentlyDisplayedElement()->parts.hintBanner),
                                       place(Shown().parts.bottomPlayer->GetRect())));
        EXPECT_LE(strip.YMax(), Playfield::instance->GetBounds().y + 0.01f);
    }
}

TEST_F(Hints, DelayTheBoneyardPickerUntilTheyAreRead) {
    Start(played_game::HumanMustDraw);
    UI().DismissAllViewsImmediately();
    LoadTextsReadExcept("Boneyard");
    Manager().ShowHumanPlayerTurnStartHintTextIfAny();
    presentation::ShowBoneyardAfterAnimations();
    run->StepSeconds(4.0);
    EXPECT_NE(Text(), "");
    run->StepSeconds(2.0);
    EXPECT_TRUE(IsPickerShowing());
    EXPECT_EQ(Text(), "");
}

TEST_F(Hints, DelayNothingAfterATapOnTheTableOrTheBoneyard) {
    const std::function<void()> taps[] = {[&] { TapFelt(); },
                                          [&] { Tap(*UI().Header()->GetButton(QDZHeaderElements::Right)); }};
    for (const auto& tap : taps) {
        Start(played_game::HumanMustDraw);
        UI().DismissBoneyardUI(true);
        LoadTextsReadExcept("Boneyard");
        Manager().ShowHumanPlayerTurnStartHintTextIfAny();
        presentation::ShowBoneyardAfterAnimations();
        run->StepSeconds(1.0);
        EXPECT_FALSE(IsPickerShowing());
        tap();
        run->StepSeconds(0.5);
        EXPECT_TRUE(IsPickerShowing());
        UI().DismissBoneyardUI(true);
        run->StepSeconds(4.0);
        EXPECT_FALSE(IsPickerShowing()) << "the rest of the delay must not open it in a later turn";
    }

    Start(HumansFirstMoveScores);
    LoadTextsReadExcept("AllFivesScoring");
    GameLogic::instance->PerformMove(Human(), Game().GetPossibleMovesForPlayer(Human()).front());
    while (Text().empty()) run->Step();
    run->StepSeconds(1.0);
    EXPECT_EQ(GameLogic::instance->ActiveTurnState(), GameLogic::TurnState::BotsActiveTurn);
    TapFelt();
    run->Step(3);
    EXPECT_EQ(GameLogic::instance->ActiveTurnState(), GameLogic::TurnState::BotsAnimation);
}

TEST_F(Hints, AskForADrawOnlyUntilATileFits) {
    Start(played_game::HumanMustDraw);
    UI().DismissAllViewsImmediately();
    LoadTextsReadExcept("Boneyard");
    Manager().ShowHumanPlayerTurnStartHintTextIfAny();
    for (int draws = 0; GameLogic::instance->ShouldBoneyardUIBeShown(); ++draws) {
        ASSERT_LT(draws, 14);
        EXPECT_NE(Text(), "");
        GameLogic::instance->DrawRandomTileFromBoneyard(Human(), nullptr);
        run->StepSeconds(1.5);
    }
    EXPECT_EQ(Text(), "");
}

}  // namespace
}  // namespace Tessaron
