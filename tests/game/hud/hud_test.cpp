#include "game/hud/game_screen_test.h"
#include "game/hud/hud_controller.h"
#include "game/view/game_view.h"
#include "game/view/playfield.h"
#include "screens/header_controller.h"
#include "ui/rect_functions.h"
#include "ui/rect_node_functions.h"

namespace Tessaron {

class Hud : public GameScreenTest {};

TEST_F(Hud, KeepsScoresHighlightAndPassButtonWhenTheScreenRotates) {
    Start(played_game::HumanMustPass, "tablet");
    GameScreenTest::Hud().SetPlayerScore(Human(), 35);
    GameScreenTest::Hud().AddToPlayerScore(Human(), 10);
    GameScreenTest::Hud().SetPlayerScore(Opponent(), 5);

    const HUDElements* upright = &Shown();
    Turn(ScreenOrientation::LandscapeLeft);
    const HUDElements& lying = Shown();
    ASSERT_NE(&lying, upright);

    EXPECT_EQ(lying.parts.bottomPlayer->parts.scoreLabel->Text(), "45");
    EXPECT_EQ(lying.parts.topPlayer->parts.scoreLabel->Text(), "5");
    EXPECT_TRUE(lying.parts.bottomPlayer->parts.highlightBackground->GetNode().IsActive());
    EXPECT_FALSE(lying.parts.topPlayer->parts.highlightBackground->GetNode().IsActive());
    EXPECT_TRUE(lying.parts.passButton->GetNode().IsActive());
    // The human player's card of the previous layout must not be visible behind the table.
    EXPECT_FALSE(upright->parts.bottomPlayer->GetNode().IsActive());
}

TEST_F(Hud, PlacesScoreCardsBelowTheBoardAndInTheHeader) {
    struct Case {
        const char* device;
        bool landscape;
    };
    for (const Case& row : {Case{"phone", false}, Case{"tablet", false}, Case{"tablet", true}}) {
        SCOPED_TRACE(std::string(row.device) + (row.landscape ? ", landscape" : ""));
        Start(played_game::HumanMustPass, row.device, row.landscape);
        const auto onTable = [](const RectNode& argThing) {
            return UIRectExtensions::GetWorldSpaceRectRelativeToCamera(argThing, UI().GetUiCamera(),
                                                                       GameView::instance->MainCamera());
        };
        const PlayfieldSizes& table = Playfield::instance->playfieldCalculator.Sizes();
        const Rect own = onTable(Shown().parts.bottomPlayer->GetRect());
        EXPECT_LT(own.YMax(), table.boardRect.y);
        EXPECT_GT(own.y, table.handRects[0].YMax());
        const Rect header = onTable(*UI().Header()->CurrentlyDisplayedElement()->parts.bannerBG);
        EXPECT_TRUE(RectExtensions::Contains(header, onTable(Shown().parts.topPlayer->GetRect())));
        EXPECT_FALSE(RectExtensions::Intersects(own, onTable(Shown().parts.passButton->GetRect())));
    }
}

TEST_F(Hud, PlacesNumbersWhereTheyCoverNoOthers) {
    Start(played_game::HumanMustPass);
    const auto& texts = GameScreenTest::Hud().GetScoringAssistanceTexts();
    ASSERT_EQ(texts.size(), 4u);
    const Vec3 left(-4.0f, 0.0f), nearLeft(-3.9f, 0.1f), right(4.0f, 0.0f), middle(0.0f, 0.0f);
    const auto place = [&](int argText, std::vector<Vec3> argPlaces) {
        const Ref<HUDScoreText>& text = texts[static_cast<std::size_t>(argText)];
        const Vec3 at = GameScreenTest::Hud().GetValidScoringAssistanceCanvasPosition({text, argPlaces, middle});
        text->ShowScoreAtPosition(at, "12");
        return at.XY();
    };
    const auto onCanvas = [](Vec3 argTable) {
        return GameView::instance->GetMainCanvasPositionForPlayfieldPosition(argTable).XY();
    };
    EXPECT_EQ(place(0, {left, right}), onCanvas(left));
    EXPECT_EQ(place(1, {nearLeft, right}), onCanvas(right));
    EXPECT_EQ(place(2, {nearLeft, right}), onCanvas(middle)) << "all places are taken, so the fallback is used";
    texts[0]->SetTextVisibility(false);
    EXPECT_EQ(place(3, {nearLeft, right}), onCanvas(nearLeft)) << "hidden numbers take no place";
}

TEST_F(Hud, PassesOnceEvenIfTheButtonIsTappedTwice) {
    Start(played_game::HumanMustPass);
    int passed = 0;
    UI().ShowPassButton([&passed] { ++passed; });
    const KRTTMPButton& button = *Shown().parts.passButton;
    Tap(button);
    EXPECT_FALSE(button.GetNode().IsActive());
    Tap(button);
    EXPECT_EQ(passed, 1);
}

TEST_F(Hud, ShowsBrieflyThatTheOpponentPasses) {
    run.emplace("tablet");
    TableStage::Build(TheStage().Root()).savedGame = played_game::Until([](const GameModel& argGame) {
        const Player& active = *argGame.GetActivePlayer();
        return !argGame.IsRoundOver() && active.IsAIPlayer() && argGame.GetNumTilesInBoneyard() == 0 &&
               argGame.GetPossibleMovesForPlayer(active).empty();
    });
    run->Step(2);
    for (const ScreenOrientation side : {ScreenOrientation::Portrait, ScreenOrientation::LandscapeLeft}) {
        Turn(side);
        const HUDScoreText& text = *GameScreenTest::Hud().GetScoringAnimationText();
        EXPECT_EQ(text.GetTextCanvasGroupAlpha(), 1.0f);
        EXPECT_EQ(text.GetTextLabel().Text(), "Pass");
        const Vec3 below = Shown().parts.topPlayer->GetRect().WorldPoint({0.5f, -1.0f});
        EXPECT_NEAR((text.GetNode().Position() - below).XY().Length(), 0.0f, 0.01f);
    }
    EXPECT_EQ(GameLogic::instance->ActiveTurnState(), GameLogic::TurnState::BotsActiveTurn);
    run->StepSeconds(1.0);
    EXPECT_EQ(GameScreenTest::Hud().GetScoringAnimationText()->GetTextCanvasGroupAlpha(), 0.0f);
    EXPECT_EQ(GameLogic::instance->ActiveTurnState(), GameLogic::TurnState::PlayerActiveTurn);
}

// Returns a move of the human player that scores, and after which the opponent has to pass.
std::optional<Move> FindMoveThatLeavesNothing(const GameModel& argGame) {
    const Player &human = *argGame.GetHumanPlayer(), &opponent = *argGame.GetAIPlayers().front();
    if (argGame.IsRoundOver() || argGame.GetActivePlayer() != &human || human.hand.GetTiles().size() < 2 ||
        argGame.GetNumTilesInBoneyard() > 0 || !argGame.GetPossibleMovesForPlayer(opponent).empty()) {
        return std::nullopt;
    }
    const Scorer& scorer = argGame.GetScorer();
    for (const Move& move : argGame.GetPossibleMovesForPlayer(human)) {
        const int points = scorer.CalculatePointsForBoardScore(scorer.GetBoardScoreAfterMove(argGame.GetBoard(), move));
        const bool fits = std::ranges::any_of(opponent.hand.GetTiles(), [&](const TileModel* argTile) {
            return argTile->HasValue(move.tileToPlace->majorValue) || argTile->HasValue(move.tileToPlace->minorValue);
        });
        if (points > 0 && !fits) return move;
    }
    return std::nullopt;
}

TEST_F(Hud, ShowsAPassRightAfterPointsAndHidesItOnForfeit) {
    Start([](const GameModel& argGame) { return FindMoveThatLeavesNothing(argGame).has_value(); });
    GameLogic::instance->PerformMove(Human(), *FindMoveThatLeavesNothing(Game()));
    while (GameLogic::instance->ActiveTurnState() != GameLogic::TurnState::BotsActiveTurn) run->Step();
    const HUDScoreText& text = *GameScreenTest::Hud().GetScoringAnimationText();
    EXPECT_EQ(text.GetTextCanvasGroupAlpha(), 1.0f);
    EXPECT_EQ(text.GetTextLabel().Text(), "Pass");
    GameLogic::instance->ForfeitGame();
    EXPECT_EQ(text.GetTextCanvasGroupAlpha(), 0.0f);
}

TEST_F(Hud, ExistsOnceAfterARepeatedFirstUpdate) {
    Start(played_game::HumanMustPass);
    UI().DoFirstUpdate();
    EXPECT_EQ(UI().GetUiRoot().GetAllInChildren<HUDController>(true).size(), 1u);
    EXPECT_TRUE(Shown().parts.passButton->GetNode().IsActive());
}

TEST_F(Hud, HighlightsNoCardWhileAGameIsDealt) {
    Start(played_game::HumanMustPass);
    const Node& glow = Shown().parts.bottomPlayer->parts.highlightBackground->GetNode();
    EXPECT_TRUE(glow.IsActive());
    GameLogic::instance->ForfeitGame();
    GameLogic::instance->DealNextGame();
    EXPECT_FALSE(glow.IsActive());
}

TEST_F(Hud, ShowsTheWinnersScoreInGold) {
    Start(played_game::IsGameOver);
    for (const bool isOver : {true, false}) {
        const Player* winner = Game().GetGameWinner();
        ASSERT_EQ(winner != nullptr, isOver);
        for (const Player* player : Game().GetPlayers()) {
            const HUDPlayerElements& card = *Shown().GetPlayerElements(HUDController::GetHUDPositionForPlayer(*player));
            EXPECT_EQ(card.parts.scoreLabel->Look() == looks::Gold(), player == winner);
        }
        GameLogic::instance->DealNextGame();
    }
}

}  // namespace Tessaron
