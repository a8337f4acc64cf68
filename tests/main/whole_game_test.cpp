#include "game/animations/animation_manager.h"
#include "game/flow/game_state_serializer.h"
#include "game/model/serialization_extensions.h"
#include "main/game_fixture.h"
#include "main/table_player.h"

namespace Tessaron {
namespace {

class WholeGameTest : public GameTest {
protected:
    // A player who needs no lessons is offered both games, and chooses one.
    void StartGame(const std::string& argDevice, bool argLandscape, GameType argType, std::uint64_t argSeed) {
        Start(argDevice, argLandscape);
        player.emplace(*run, argSeed);
        while (!Logic().IsTutorialCompleteForGameType(argType)) {
            TessaronUserSettings::instance.gameType = argType;
            Logic().ForfeitGame();
            Logic().SkipTutorialIndex();
        }
        Logic().DealNextGame();
    }
    void PlayToTheEnd() {
        for (int acts = 0; Logic().IsGameInProgress(); ++acts) {
            ASSERT_LT(acts, 20000) << "state " << static_cast<int>(Logic().ActiveTurnState());
            player->GoOn();
            if (AnimationManager::instance->IsTableStill()) CheckBoard();
            if (HasFailure()) return;
        }
        EXPECT_TRUE(Game().GetGameWinner());
        run->StepSeconds(3.0);
        EXPECT_TRUE(UI().IsShowingUI<ScoresPanelController>());
    }

    // Every tile lies where the layout has it, as large as all others, and no two share a place.
    static void CheckBoard() {
        const Playfield& playfield = *Playfield::instance;
        const BoardViewModel* layout = playfield.GetBoardView().GetBoardViewModel();
        if (!layout || !Logic().IsGameInProgress() || Game().IsRoundOver()) return;
        std::vector<Rect> places;
        for (const TileModel* tile : Game().GetBoard().AllTiles()) {
            ASSERT_TRUE(layout->IsOnBoard(tile)) << tile->ToString();
            const TilePosition& place = layout->GetTileViewModel(tile)->position;
            const Rect rect = playfield.ConvertTileSpaceRectToWorldSpace(place.bounds);
            const Node& node = GameView::instance->GetTileViewForModel(*tile)->GetNode();
            EXPECT_LT((node.Position().XY() - rect.Center()).Length(), 0.01f) << tile->ToString();
            EXPECT_NEAR(node.Euler().z, static_cast<float>(place.rotation), 0.1f) << tile->ToString();
            EXPECT_NEAR(node.WorldScale().x, playfield.playfieldCalculator.Sizes().boardTileScale, 0.001f);
            EXPECT_TRUE(node.IsActive()) << tile->ToString();
            for (const Rect& other : places) EXPECT_FALSE(other.Contains(rect.Center())) << tile->ToString();
            places.push_back(rect);
        }
    }

    static GameLogic& Logic() { return *GameLogic::instance; }
    static GameModel& Game() { return *Logic().activeGameModel; }

    std::optional<TablePlayer> player;
};

TEST_F(WholeGameTest, IsPlayedByTouchToItsEnd) {
    struct Case {
        const char* device;
        bool isLandscape;
        GameType type;
        std::uint64_t seed;
    };
    for (const Case& row : {Case{"phone", false, GameType::Draw, 1}, Case{"phone", false, GameType::AllFives, 2},
                            Case{"tablet", false, GameType::AllFives, 3}, Case{"tablet", true, GameType::Draw, 4}}) {
        SCOPED_TRACE(testing::Message() << row.device << ", seed " << row.seed);
        StartGame(row.device, row.isLandscape, row.type, row.seed);
        PlayToTheEnd();
    }
}

TEST_F(WholeGameTest, GoesOnWhereTheWindowWasClosed) {
    StartGame("phone", false, GameType::AllFives, 5);
    Random random(5);
    for (int closed = 0; closed < 40; ++closed) {
        SCOPED_TRACE(testing::Message() << "closed after " << closed << " times");
        for (int acts = random.NextInt(12); acts > 0; --acts) player->GoOn();
        run->Step(random.NextInt(60));
        const bool wasStill = AnimationManager::instance->IsTableStill();
        const Json before = SerializationExtensions::SaveData(GameStateSerializer());
        RestartUntilLoaded();
        const Json after = SerializationExtensions::SaveData(GameStateSerializer());
        ASSERT_EQ(after["GameModel"].Write(), before["GameModel"].Write());
        ASSERT_EQ(after["BoneyardSlots"].Write(), before["BoneyardSlots"].Write());
        if (wasStill && !Game().IsRoundOver()) {
            ASSERT_EQ(after["BoardViewModel"].Write(), before["BoardViewModel"].Write());
        }
        CheckBoard();
        run->StepSeconds(3.0);
    }
}

}  // namespace
}  // namespace Tessaron
