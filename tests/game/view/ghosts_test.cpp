#include "game/hud/hud_controller.h"
#include "game/table_test.h"
#include "ui/rect_functions.h"
#include "ui/rect_node_functions.h"

#include <set>

namespace Tessaron {
namespace {

class Ghosts : public TableTest {
protected:
    // Plays until the human player can choose a tile. Returns false if the round has ended.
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
    static int CountPlaces() {  // two sides of a double may share a place
        std::set<std::pair<float, float>> places;
        for (const auto& ghost : Table().GetTileIndicatorMoveData()) {
            places.emplace(ghost.indicatorRect.x, ghost.indicatorRect.y);
        }
        return static_cast<int>(places.size());
    }
    // Checks that the ghosts of all possible moves are on the board and overlap no tile.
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

TEST_F(Ghosts, ShowPossiblePlacesAndTheResultingScores) {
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

// The ghosts overlap if two ends of the line are close to each other.
TEST_F(Ghosts, AreChosenByTheNearestCentreIfTheyOverlap) {
    Start();
    const auto tap = [&](Vec3 argPlace) { run->Tap(Table().MainCamera().WorldToScreen(argPlace).XY()); };
    int played = 0;
    for (int seed = 1; seed <= 400; ++seed) {
        Deal(GameType::AllFives, seed);
        while (FindTurn()) {
            const TileModel& tile = *Game().GetPossibleMovesForPlayer(Human()).back().tileToPlace;
            tap(View(tile).GetNode().Position());
            run->Step();
            const std::vector<GameView::TileIndicatorRectData> ghosts = Table().GetTileIndicatorMoveData();
            const auto& meant = played == 0 ? ghosts.back() : ghosts.front();
            const auto& other = played == 0 ? ghosts.front() : ghosts.back();
            const Vec2 middle = meant.indicatorRect.Center() * 0.8f + other.indicatorRect.Center() * 0.2f;
            if (ghosts.size() > 1 && other.indicatorRect.Contains(middle)) {
                tap(middle);
                run->Step();
                EXPECT_EQ(Game().GetMovesStack().back(), meant.move);
                if (++played == 2) return;
                break;
            }
            tap(View(tile).GetNode().Position());
            PlayForHuman();
        }
    }
    FAIL() << "no ghosts have overlapped";
}

// Even if the ghosts themselves overlap.
TEST_F(Ghosts, HaveNumbersThatDoNotOverlap) {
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

// After the human player's move, the board has room for the opponent's moves only. If the opponent passes, it needs
// room for the human player's next moves.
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

TEST_F(Ghosts, HaveNoNumbersInDraw) {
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
