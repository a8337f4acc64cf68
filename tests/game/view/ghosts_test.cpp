#include "game/table_test.h"
#include "ui/rect_functions.h"
#include "ui/rect_node_functions.h"

#include <set>

namespace Tessaron {
namespace {

class Ghosts : public TableTest {
protected:
    // Plays to the human's next turn with a tile to choose. False at the end of the round.
    bool FindTurn() {
        while (!Game().IsRoundOver() && !Game().IsGameComplete()) {
            run->Step();
            const bool isTurn = Logic().ActiveTurnState() == GameLogic::TurnState::PlayerActiveTurn;
            if (!isTurn || !AnimationManager::instance->IsTableStill()) continue;
            if (Game().GetBoard().FirstTile() && !Game().GetPossibleMovesForPlayer(Human()).empty()) return true;
            PlayForHuman();
        }
        return false;
    }
    static int ShownTexts() {
        return static_cast<int>(std::ranges::count_if(
            Texts(), [](const Ref<HUDScoreText>& argText) { return argText->GetTextCanvasGroupAlpha() > 0.0f; }));
    }
    static int CountPlaces() {  // the sides of a double may share one
        std::set<std::pair<float, float>> places;
        for (const auto& ghost : Table().GetTileIndicatorMoveData()) {
            places.emplace(ghost.indicatorRect.x, ghost.indicatorRect.y);
        }
        return static_cast<int>(places.size());
    }
    // On the board, and on no other tile.
    static void ExpectRoomForGhosts() {
        const Playfield& table = *Playfield::instance;
        const BoardViewModel& layout = *table.GetBoardView().GetBoardViewModel();
        for (const Move& move : Game().GetPossibleMovesForPlayer(Human())) {
            const Rect ghost = layout.GetTileIndicatorPosition(move)->bounds;
            EXPECT_TRUE(table.GetBounds().Contains(table.ConvertTileSpaceRectToWorldSpace(ghost).Center()))
                << move.ToString();
            for (const TileModel* tile : Game().GetBoard().AllTiles())
                EXPECT_FALSE(ghost.Overlaps(layout.GetTileViewModel(tile)->position.bounds)) << move.ToString();
        }
    }
    static const std::vector<Ref<HUDScoreText>>& Texts() {
        return TessaronUIManager::gameInstance->Hud()->GetScoringAssistanceTexts();
    }
};

TEST_F(Ghosts, ShowWhereATileMayGoAndWhatTheBoardWouldCount) {
    Start();
    int scoring = 0, plain = 0;
    for (int seed = 1; seed <= 3; ++seed) {
        Deal(GameType::AllFives, seed);
        while (FindTurn()) {
            TileModel* tile = Game().GetPossibleMovesForPlayer(Human()).back().tileToPlace;
            const AttachmentPoints targets = AttachmentUtils::GetTargetableAttachmentsOnBoard(tile, Game().GetBoard());
            Table().HandleTileSelected(*tile, targets);
            const auto& ghosts = Table().GetTileIndicatorMoveData();
            ASSERT_EQ(ghosts.size(), targets.size());
            EXPECT_EQ(ShownTexts(), CountPlaces());
            for (std::size_t i = 0; i < ghosts.size(); ++i) {
                const int count = Game().GetScorer().GetBoardScoreAfterMove(Game().GetBoard(), ghosts[i].move);
                const bool isScoring = count > 0 && count % 5 == 0;
                const Label& label = Texts()[i]->GetTextLabel();
                const GameViewSettings& look = Table().Settings();
                EXPECT_TRUE(ghosts[i].tileIndicator->GetNode().IsActive());
                EXPECT_EQ(label.Text(), std::to_string(count));
                EXPECT_EQ(label.GetColor(),
                          isScoring ? look.scoringAssistanceEarnPointsColor : look.scoringAssistanceNoPointColor);
                ++(isScoring ? scoring : plain);
            }
            PlayForHuman();
            EXPECT_EQ(ShownTexts(), 0);
            for (const auto& ghost : ghosts) EXPECT_FALSE(ghost.tileIndicator->GetNode().IsActive());
        }
        run->StepSeconds(2.0);
    }
    EXPECT_GT(scoring, 0);
    EXPECT_GT(plain, 0);
}

// Where two ends of the line come close to each other, one ghost may cover the middle of another.
TEST_F(Ghosts, AreEachPlayedAtByATapOnTheirMiddle) {
    Start();
    const auto tap = [&](Vec3 argPlace) { run->Tap(Table().MainCamera().WorldToScreen(argPlace).XY()); };
    for (int seed = 1; seed <= 400; ++seed) {
        Deal(GameType::AllFives, seed);
        while (FindTurn()) {
            const TileModel& tile = *Game().GetPossibleMovesForPlayer(Human()).back().tileToPlace;
            tap(View(tile).GetNode().Position());
            run->Step();
            const std::vector<GameView::TileIndicatorRectData> ghosts = Table().GetTileIndicatorMoveData();
            const Vec2 middle = ghosts.back().indicatorRect.Center();
            if (ghosts.size() > 1 && ghosts.front().indicatorRect.Contains(middle)) {
                tap(middle);
                run->Step();
                EXPECT_EQ(Game().GetMovesStack().back(), ghosts.back().move);
                return;
            }
            tap(View(tile).GetNode().Position());
            PlayForHuman();
        }
    }
    FAIL() << "no ghosts have met";
}

// Also where ghosts meet, and in the smallest gap.
TEST_F(Ghosts, HaveEachANumberOfTheirOwn) {
    Start();
    int crowded = 0;
    for (int seed = 1; seed <= 120 && crowded < 2; ++seed) {
        Deal(GameType::AllFives, seed);
        while (FindTurn()) {
            TileModel* tile = Game().GetPossibleMovesForPlayer(Human()).back().tileToPlace;
            Table().HandleTileSelected(*tile,
                                       AttachmentUtils::GetTargetableAttachmentsOnBoard(tile, Game().GetBoard()));
            std::vector<Rect> numbers;
            for (const Ref<HUDScoreText>& text : Texts()) {
                if (text->GetTextCanvasGroupAlpha() == 0.0f) continue;
                const Rect number = UIRectExtensions::GetCanvasSpaceRect(text->GetRect(), true);
                for (const Rect& other : numbers) {
                    EXPECT_FALSE(RectExtensions::Intersects(number, other)) << tile->ToString() << ", seed " << seed;
                }
                numbers.push_back(number);
            }
            EXPECT_EQ(static_cast<int>(numbers.size()), CountPlaces());
            const auto& ghosts = Table().GetTileIndicatorMoveData();
            crowded += ghosts.size() > 1 && ghosts[0].indicatorRect != ghosts[1].indicatorRect &&
                       RectExtensions::Intersects(ghosts[0].indicatorRect, ghosts[1].indicatorRect);
            PlayForHuman();
        }
    }
    EXPECT_GT(crowded, 0);
}

// The board has made room only for what the opponent might have laid.
TEST_F(Ghosts, HaveRoomWhenTheOpponentPasses) {
    Start();
    for (int seed = 1; seed <= 4; ++seed) {
        SCOPED_TRACE(seed);
        Deal(GameType::Draw, seed);
        while (!Game().IsRoundOver() && !Logic().ShouldPassButtonBeShown()) {
            run->Step();
            const bool isOpen = Game().GetBoard().FirstTile();
            Logic().enableAIOpponent = !isOpen;
            if (!AnimationManager::instance->IsTableStill()) continue;
            if (Game().GetActivePlayer()->IsHumanPlayer()) {
                if (isOpen) ExpectRoomForGhosts();
                PlayForHuman();
            } else if (isOpen) {
                Logic().ForfeitTurn();
            }
        }
    }
}

TEST_F(Ghosts, CountNothingInDraw) {
    Start();
    Deal(GameType::Draw);
    ASSERT_TRUE(FindTurn());
    TileModel* tile = Game().GetPossibleMovesForPlayer(Human()).back().tileToPlace;
    Table().HandleTileSelected(*tile, AttachmentUtils::GetTargetableAttachmentsOnBoard(tile, Game().GetBoard()));
    EXPECT_TRUE(Table().GetTileIndicatorMoveData().front().tileIndicator->GetNode().IsActive());
    EXPECT_EQ(ShownTexts(), 0);
}

}  // namespace
}  // namespace Tessaron
