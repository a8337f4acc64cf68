#pragma once

#include "game/animations/animation_manager.h"
#include "game/flow/game_state_serializer.h"
#include "game/model/serialization_extensions.h"
#include "main/game_fixture.h"
#include "main/table_player.h"
#include "support/loop_limit.h"

namespace Tessaron {

// The whole game, with a simulated player.
class WholeGameTest : public GameTest {
protected:
    // Starts a game after completing the tutorials.
    void StartGame(const std::string& argDevice, bool argLandscape, GameType argType, std::uint64_t argSeed) {
        Start(argDevice, argLandscape);
        player.emplace(*run, argSeed);
        TessaronUserSettings::instance.gameType = argType;
        for (LoopLimit limit; !Logic().IsTutorialCompleteForGameType(argType); limit.Count()) {
            Logic().SkipTutorialIndex();
            Logic().ForfeitGame();
        }
        Logic().DealNextGame();
    }

    // Checks that every tile on the board has the place, rotation and size of the layout, and that no two tiles share a
    // place.
    static void CheckBoard() {
        const Playfield& playfield = *Playfield::instance;
        const BoardViewModel* layout = playfield.GetBoardView().GetBoardViewModel();
        if (!layout || !Logic().IsGameInProgress() || Game().IsRoundOver()) return;
        std::vector<Rect> places;
        for (const TileModel* tile : Game().GetBoard().AllTiles()) {
            ASSERT_TRUE(layout->IsOnBoard(tile)) << tile->ToString();
            const TilePosition& place = layout->GetTileViewModel(tile)->position;
            const Rect rect = playfield.ConvertTileSpaceRectToWorldSpace(place.bounds);
            const TileView& view = *GameView::instance->GetTileViewForModel(*tile);
            const Node& node = view.GetNode();
            EXPECT_TRUE(node.IsActive() && view.IsFaceUp()) << tile->ToString();
            EXPECT_LT((node.Position().XY() - rect.Center()).Length(), 0.01f) << tile->ToString();
            EXPECT_NEAR(node.Euler().z, static_cast<float>(place.rotation), 0.1f) << tile->ToString();
            EXPECT_NEAR(node.WorldScale().x, playfield.playfieldCalculator.Sizes().boardTileScale, 0.001f);
            for (const Rect& other : places) EXPECT_FALSE(other.Contains(rect.Center())) << tile->ToString();
            places.push_back(rect);
        }
    }

    static GameLogic& Logic() { return *GameLogic::instance; }
    static GameModel& Game() { return *Logic().activeGameModel; }

    std::optional<TablePlayer> player;
};

}  // namespace Tessaron
