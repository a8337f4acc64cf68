#include "game/flow/input_processor.h"
#include "game/managers/game_audio_manager.h"
#include "main/whole_game.h"
#include "platform/input/input.h"
#include "screens/header_controller.h"

namespace Tessaron {
namespace {

// The player's touches on the table.
class TouchTest : public WholeGameTest {
protected:
    // Starts a game and plays until it is the human's turn, after at least argMoves moves.
    void StartAtHumansTurn(GameType argType, int argMoves, std::uint64_t argSeed = 1) {
        StartGame("phone", false, argType, argSeed);
        while (Game().GetNumberOfMoves() < argMoves || !IsHumansTurn() || !player->ChooseMove()) player->PlayStep();
        while (UI().IsViewDisplayed()) run->Step();  // the boneyard picker may still be closing
        run->StepSeconds(0.5);
    }
    static bool IsHumansTurn() { return Logic().ActiveTurnState() == GameLogic::TurnState::PlayerActiveTurn; }

    static Vec2 On(const TileModel& argTile) {
        return TablePlayer::OnScreen(GameView::instance->GetTileViewForModel(argTile)->GetNode().Position());
    }
    Vec2 EmptyFelt() const { return {40.0f, static_cast<float>(TheScreen().Height()) * 0.4f}; }
    static std::string State() { return SerializationExtensions::SaveDataToJson(Game()); }
    static int ShownGhosts() {
        return static_cast<int>(
            std::ranges::count_if(GameView::instance->GetTileIndicatorMoveData(),
                                  [](const auto& ghost) { return ghost.tileIndicator->IsActiveAndEnabled(); }));
    }
    // Checks that the hand is sorted in a straight row, and that no tile is chosen or dragged.
    void ExpectHandInPlace() {
        run->StepSeconds(0.6);
        const std::vector<TileModel*> tiles = Game().GetHumanPlayer()->hand.GetTilesInSortingOrder();
        for (std::size_t i = 1; i < tiles.size(); ++i) {
            EXPECT_LT(On(*tiles[i - 1]).x, On(*tiles[i]).x);
            EXPECT_NEAR(On(*tiles[i - 1]).y, On(*tiles[i]).y, 1.0f);
        }
        for (const TileModel* tile : Game().GetAllTiles()) {
            const Node& node = GameView::instance->GetTileViewForModel(*tile)->GetNode();
            EXPECT_EQ(node.Layer(), layer::kTile) << tile->ToString() << " is still drawn above the interface";
        }
        EXPECT_EQ(ShownGhosts(), 0);
        EXPECT_FALSE(InputProcessor::IsInteractingWithTile());
    }
};

TEST_F(TouchTest, ChangesNothingUntilATileIsPlayed) {
    StartAtHumansTurn(GameType::AllFives, 4);
    const std::string before = State();
    const TileModel& playable = *player->ChooseMove()->tileToPlace;
    const TileModel* other = nullptr;
    for (const TileModel* tile : Game().GetHumanPlayer()->hand.GetTiles()) {
        if (!Game().DoesPlayerMovesContainTile(*Game().GetHumanPlayer(), tile)) other = tile;
    }
    ASSERT_TRUE(other);
    const Vec2 atPlayable = On(playable), atOther = On(*other);
    const std::pair<const char*, std::function<void()>> touches[] = {
        {"a tap on the felt", [&] { run->Tap(EmptyFelt()); }},
        {"the same tile twice", [&] { run->Tap(atPlayable), run->Tap(On(playable)); }},
        {"a tile and then the felt", [&] { run->Tap(atPlayable), run->Tap(EmptyFelt()); }},
        {"a tile, then a drag from its ghost to the felt",
         [&] {
             run->Tap(atPlayable);
             run->Step();
             run->Drag(
                 TablePlayer::OnScreen(GameView::instance->GetTileIndicatorMoveData().front().indicatorRect.Center()),
                 EmptyFelt());
             run->Tap(EmptyFelt());
         }},
        {"a tile that doesn't fit", [&] { run->Tap(atOther); }},
        {"a drag of a tile that doesn't fit", [&] { run->Drag(atOther, EmptyFelt()); }},
        {"a drag along the hand",
         [&] {
             run->Drag(atPlayable, {atPlayable.x - 200.0f, atPlayable.y});
         }},
        {"a drop on the header",
         [&] {
             run->Drag(atPlayable, {500.0f, TheScreen().Height() - 30.0f});
         }},
    };
    for (const auto& [name, touch] : touches) {
        SCOPED_TRACE(name);
        touch();
        ExpectHandInPlace();
        EXPECT_EQ(State(), before);
    }
}

TEST_F(TouchTest, ChoosesATileByADoubleClickAndPutsItBackByAnother) {
    StartAtHumansTurn(GameType::AllFives, 4);
    const Vec2 at = On(*player->ChooseMove()->tileToPlace);
    for (const bool isChosen : {true, false, true}) {
        for (const bool isRepeated : {false, true}) {
            TheInput().AddTouch(Touch::kMouse, TouchPhase::Began, at, isRepeated);
            TheInput().AddTouch(Touch::kMouse, TouchPhase::Ended, at, isRepeated);
            run->Step(3);
            EXPECT_EQ(ShownGhosts() > 0, isChosen);
        }
    }
}

TEST_F(TouchTest, TakesEffectInTheNextFrame) {
    StartAtHumansTurn(GameType::Draw, 4);
    const Move move = *player->ChooseMove();
    const Vec2 at = On(*move.tileToPlace);
    run->Down(at);
    run->Up(at);
    run->Step();
    run->Step();
    EXPECT_GT(ShownGhosts(), 0);
    run->Tap(EmptyFelt());

    run->Down(at);
    run->Step();
    run->Move({at.x, at.y + 150.0f});
    run->Step();
    EXPECT_TRUE(InputProcessor::currentlySelectedTileView);
    for (const auto& ghost : GameView::instance->GetTileIndicatorMoveData())
        EXPECT_NE(ghost.tileIndicator->GetNode().Position().z, table_depth::kChosenTileIndicator)
            << "the tile would return to the hand";
    run->Move({at.x, at.y + 250.0f});
    run->Step();
    EXPECT_NEAR(On(*move.tileToPlace).y, at.y + 250.0f, 2.0f) << "it follows the finger";
    run->Up(at);
}

TEST_F(TouchTest, PlaysATileThatIsReleasedInTheFrameOfItsLastMovement) {
    StartAtHumansTurn(GameType::AllFives, 4);
    const Vec2 at = On(*player->ChooseMove()->tileToPlace);
    run->Down(at);
    run->Step();
    run->Move(at + Vec2{0.0f, 60.0f});
    run->Step(2);
    const Vec2 ghost =
        TablePlayer::OnScreen(GameView::instance->GetTileIndicatorMoveData().front().indicatorRect.Center());
    run->Move(ghost);
    run->Up(ghost);
    run->Step();
    EXPECT_FALSE(IsHumansTurn());
}

// If a tile is dragged by its lower end, it can be over one open end while the finger is nearer to another.
TEST_F(TouchTest, PlaysADraggedTileAtTheHighlightedPlace) {
    const auto shownTarget = [] {
        for (const auto& ghost : GameView::instance->GetTileIndicatorMoveData()) {
            if (ghost.tileIndicator->GetNode().Position().z == table_depth::kChosenTileIndicator)
                return ghost.move.targetAttachment->tile;
        }
        return static_cast<TileModel*>(nullptr);
    };
    int drops = 0;
    for (std::uint64_t seed = 1; seed <= 12 && drops <= 10; ++seed) {
        StartAtHumansTurn(GameType::AllFives, 4, seed);
        while (!Game().IsRoundOver() && !Game().IsGameComplete()) {
            const std::optional<Move> move = IsHumansTurn() ? player->ChooseMove() : std::nullopt;
            if (!move) {
                player->PlayStep();
                continue;
            }
            const Vec2 middle = On(*move->tileToPlace), foot = middle - Vec2{0.0f, 90.0f};
            run->Down(foot);
            run->Step();
            run->Move(foot + Vec2{0.0f, 100.0f});
            run->Step(2);
            const auto ghosts = GameView::instance->GetTileIndicatorMoveData();
            if (ghosts.empty()) break;
            const Vec2 from = TablePlayer::OnScreen(ghosts.front().indicatorRect.Center());
            const Vec2 to = TablePlayer::OnScreen(ghosts.back().indicatorRect.Center());
            Vec2 finger;
            const TileModel* first = nullptr;
            const TileModel* shown = nullptr;
            for (int step = 0; step <= 40 && shown == first; ++step) {  // until another end is highlighted
                finger = Lerp(from, to, static_cast<float>(step) / 40.0f) + foot - middle;
                run->Move(finger);
                run->Step();
                shown = shownTarget();
                if (!first) first = shown;
            }
            run->Up(finger);
            run->Step(2);
            TileModel& tile = *move->tileToPlace;
            const auto joined = tile.AllAttachments();
            if (!shown || std::ranges::find(Game().GetBoard().AllTiles(), &tile) == Game().GetBoard().AllTiles().end())
                continue;
            ++drops;
            EXPECT_TRUE(std::ranges::any_of(joined, [&](const auto* point) { return point->AttachedTile() == shown; }))
                << tile.ToString() << " was shown at " << shown->ToString();
        }
    }
    EXPECT_GT(drops, 10);
}

TEST_F(TouchTest, ChangesNothingDuringTheOpponentsTurn) {
    StartAtHumansTurn(GameType::Draw, 2);
    player->Tap(*player->ChooseMove());
    EXPECT_FALSE(InputProcessor::IsInteractingWithTile());
    while (Logic().ActiveTurnState() != GameLogic::TurnState::BotsActiveTurn) run->Step();
    const std::string before = State();
    TheInput().clickedAt = 1;
    for (const Player* owner : Game().GetPlayers()) {
        const TileModel& tile = *owner->hand.GetTiles().front();
        run->Tap(On(tile));
        run->Drag(On(tile), EmptyFelt(), 3);
    }
    EXPECT_EQ(TheInput().clickedAt, 0u) << "the next click must not count as a double click";
    EXPECT_EQ(State(), before);
    while (!IsHumansTurn() && !Game().IsRoundOver()) run->Step();
    ExpectHandInPlace();
}

TEST_F(TouchTest, LeavesTilesInTheirRowWhenTappedBeforeTheTurn) {
    StartAtHumansTurn(GameType::Draw, 4);
    const float row = On(*Game().GetHumanPlayer()->hand.GetTiles().front()).y;
    player->Drag(*player->ChooseMove());
    Random random(1);
    for (int frames = 0; frames < 180 && !Game().IsRoundOver(); frames += 2) {
        const std::vector<TileModel*>& tiles = Game().GetHumanPlayer()->hand.GetTiles();
        if (!IsHumansTurn()) run->Tap(On(*tiles[static_cast<std::size_t>(random.NextInt(std::ssize(tiles)))]));
        run->Step();
        if (InputProcessor::IsInteractingWithTile()) break;  // the turn began during the tap, so the tile is chosen
        for (const TileModel* tile : tiles) ASSERT_NEAR(On(*tile).y, row, 1.0f) << "after " << frames << " frames";
    }
}

TEST_F(TouchTest, ShakesAnUnplayableTileAsSoonAsTheTurnBegins) {
    StartAtHumansTurn(GameType::Draw, 4);
    player->Drag(*player->ChooseMove());
    while (!IsHumansTurn()) run->Step();
    const Player& human = *Game().GetHumanPlayer();
    const TileModel& tile = **std::ranges::find_if_not(human.hand.GetTiles(), [&](const TileModel* argTile) {
        return Game().DoesPlayerMovesContainTile(human, argTile);
    });
    const float place = On(tile).x;
    float most = 0.0f;
    run->Tap(On(tile));
    for (int frames = 0; frames < 10; ++frames, run->Step()) most = std::max(most, On(tile).x - place);
    EXPECT_GT(most, 3.0f);
    EXPECT_TRUE(TessaronAudioManager::gameInstance->AudioHooks().errorSound.IsClipLoaded());
}

// A finger rests on a tile of the opponent until that tile is played or its row closes up. Later it taps on tiles while
// they are dealt.
TEST_F(TouchTest, DoesNotInterruptMovingTiles) {
    for (std::size_t which = 0; which < 5; ++which) {
        SCOPED_TRACE(which);
        StartAtHumansTurn(GameType::Draw, 2);
        player->Drag(*player->ChooseMove());
        while (Logic().ActiveTurnState() != GameLogic::TurnState::BotsActiveTurn) run->Step();
        const Hand& hand = Game().GetAIPlayers().front()->hand;
        const float row = On(*hand.GetTiles().front()).y;
        const Vec2 belowHeader = On(*hand.GetTiles()[which]) - Vec2{0.0f, 60.0f};
        run->Down(belowHeader);
        while (Logic().ActiveTurnState() == GameLogic::TurnState::BotsActiveTurn) run->Step();
        run->Step(8);
        run->Up(belowHeader);
        run->StepSeconds(1.0);
        for (const TileModel* tile : hand.GetTiles()) EXPECT_NEAR(On(*tile).y, row, 1.0f) << tile->ToString();
        CheckBoard();
    }
    Logic().DealNextGame();
    const std::vector<TileModel*> tiles = Game().GetHumanPlayer()->hand.GetTilesInSortingOrder();
    std::vector<float> before(tiles.size(), std::numeric_limits<float>::max());
    while (Logic().ActiveTurnState() != GameLogic::TurnState::Dealing || On(*tiles.back()).x < TheScreen().Width())
        run->Step();
    while (Logic().ActiveTurnState() == GameLogic::TurnState::Dealing) {
        run->Tap(On(*tiles.front()));
        for (std::size_t i = 1; i < tiles.size(); ++i) {
            const float now = On(*tiles[i]).x;
            EXPECT_LE(now, std::exchange(before[i], now) + 1.0f) << tiles[i]->ToString() << " is dealt again";
        }
    }
}

// The row of the hand may still be moving, or may be laid out again meanwhile.
TEST_F(TouchTest, KeepsAChosenTileRaisedUntilItIsPutBack) {
    StartAtHumansTurn(GameType::AllFives, 4);
    const float row = On(*Game().GetHumanPlayer()->hand.GetTiles().front()).y;
    const std::pair<const char*, std::function<void()>> moments[] = {
        {"at the beginning of a turn",
         [&] {
             player->Drag(*player->ChooseMove());
             while (!IsHumansTurn() || !player->ChooseMove()) player->PlayStep();
             run->Tap(On(*player->ChooseMove()->tileToPlace));
         }},
        {"after a drop that played nothing",
         [&] {
             const Vec2 at = On(*player->ChooseMove()->tileToPlace);
             run->Drag(at, at + Vec2{0.0f, 60.0f});
             run->Tap(at);
         }},
        {"before the highlighting of tiles changes",
         [&] {
             run->Tap(On(*player->ChooseMove()->tileToPlace));
             run->StepSeconds(0.5);
             GameView::instance->UpdatePlayerHandTileState(*Game().GetHumanPlayer(), false);
         }},
    };
    for (const auto& [name, choose] : moments) {
        SCOPED_TRACE(name);
        choose();
        run->StepSeconds(0.6);
        ASSERT_GT(ShownGhosts(), 0);
        const TileModel& chosen = *GameView::instance->GetTileIndicatorMoveData().front().move.tileToPlace;
        EXPECT_GT(On(chosen).y, row + 10.0f);
        EXPECT_EQ(GameView::instance->GetTileViewForModel(chosen)->GetNode().Layer(), layer::kTile);
        run->Tap(EmptyFelt());
        ExpectHandInPlace();
    }
}

TEST_F(TouchTest, LetsTheRowMoveOnWhenAnotherTileIsDragged) {
    TileViews playable;
    for (std::uint64_t seed = 1; playable.size() < 2; ++seed) {
        StartAtHumansTurn(GameType::AllFives, 2, seed);
        playable = GameView::instance->GetPlayableTilesForPlayer(*Game().GetHumanPlayer());
    }
    const TileModel &first = *playable.front()->model(), &second = *playable.back()->model();
    const Vec2 place = On(first), from = On(second), onBoard = from + Vec2{0.0f, 600.0f};
    run->Drag(place, place + Vec2{400.0f, 0.0f}, 3);
    run->Down(from);
    run->Step();
    run->Move(onBoard);
    run->Step();
    ASSERT_TRUE(InputProcessor::IsInteractingWithTile());
    const float visible = On(first).x;
    EXPECT_GT(visible, place.x + 50.0f) << "it is still on its way back";
    run->Up(onBoard);
    run->Step();
    ASSERT_FALSE(IsHumansTurn());
    EXPECT_NEAR(On(first).x, visible, 20.0f) << "the row must not jump when it closes up";
    run->StepSeconds(0.5);
    EXPECT_GT(std::abs(On(first).x - place.x), 50.0f);
}

TEST_F(TouchTest, ReleasesATileWhenANewGameIsDealt) {
    StartAtHumansTurn(GameType::Draw, 4);
    for (const float dragged : {0.0f, 250.0f}) {
        const Vec2 at = On(*player->ChooseMove()->tileToPlace);
        run->Down(at);
        run->Step();
        run->Move({at.x, at.y + dragged});
        run->Step();
        Logic().DealGame(GameConfig(GameType::Draw, PlayerCount::Two, 100, 3));
        while (!IsHumansTurn()) run->Step();
        const std::string before = State();
        run->Move({at.x, at.y + 400.0f});
        run->Step();
        run->Up({at.x, at.y + 400.0f});
        run->Step();
        EXPECT_EQ(State(), before);
        ExpectHandInPlace();
    }
}

TEST_F(TouchTest, ReleasesATileWhenAMenuOpens) {
    StartAtHumansTurn(GameType::Draw, 4);
    const std::string before = State();
    const Vec2 at = On(*player->ChooseMove()->tileToPlace), overBoard = at + Vec2{0.0f, 400.0f};
    run->Down(at);
    run->Step();
    run->Move(overBoard);
    run->Step();
    EXPECT_TRUE(InputProcessor::IsInteractingWithTile());
    TessaronUIManager::gameInstance->ShowPlayMenu();
    run->Step();
    ExpectHandInPlace();
    run->Up(overBoard);
    run->Step();
    EXPECT_EQ(State(), before);
}

// Touches are cancelled when a call comes in or another window opens. This is reported only once, and a paused program
// does not notice it.
TEST_F(TouchTest, PlaysNothingWhenTheWindowLosesTheFocus) {
    StartAtHumansTurn(GameType::Draw, 4);
    const std::string before = State();
    const auto leave = [&](bool argIsPaused) {
        run->Surface().focused = false;
        run->Surface().minimized = argIsPaused;
        TheInput().CancelAll();
        run->Step(3);
        run->Surface().ComeToFront();
        run->Step(3);
    };
    for (const bool isPaused : {false, true}) {
        SCOPED_TRACE(isPaused ? "paused" : "still visible");
        const Vec2 at = On(*player->ChooseMove()->tileToPlace);
        run->Down(at);
        run->Step();
        run->Move(at + Vec2{0.0f, 500.0f});
        run->Step();
        ASSERT_TRUE(InputProcessor::currentlySelectedTileView);
        leave(isPaused);
        EXPECT_EQ(State(), before);
        ExpectHandInPlace();

        run->Tap(at);
        run->Step();
        const int ghosts = ShownGhosts();
        EXPECT_GT(ghosts, 0);
        run->Down(TablePlayer::OnScreen(GameView::instance->GetTileIndicatorMoveData().front().indicatorRect.Center()));
        run->Step();
        leave(isPaused);
        EXPECT_EQ(State(), before);
        EXPECT_EQ(ShownGhosts(), ghosts) << "a tile chosen by a tap stays chosen";
        run->Tap(EmptyFelt());
        ExpectHandInPlace();
    }
}

TEST_F(TouchTest, IgnoresASecondFinger) {
    StartAtHumansTurn(GameType::Draw, 4);
    const Vec2 at = On(*player->ChooseMove()->tileToPlace);
    const KRTTMPButton& gear = *UI().Header()->GetButton(QDZHeaderElements::Left);
    const Vec2 onGear = UI().GetUiCamera().WorldToScreen(gear.GetRect().WorldPoint({0.5f, 0.5f})).XY();
    run->Down(at);
    run->Step();
    run->Move(at + Vec2{0.0f, 300.0f});
    run->Step();
    run->Down(onGear, 1);
    run->Step();
    run->Up(onGear, 1);
    run->Step(2);
    EXPECT_FALSE(UI().IsViewDisplayed());
    EXPECT_TRUE(InputProcessor::currentlySelectedTileView);

    run->Down(at, 1);  // where the dragged tile was, and will be again
    run->Step();
    run->Move(at);
    run->Step();
    run->Up(at);
    run->StepSeconds(0.6);
    run->Up(at, 1);
    run->Step(2);
    ExpectHandInPlace();
}

TEST_F(TouchTest, PassesOnceIfTheButtonIsPressedTwice) {
    StartAtHumansTurn(GameType::Draw, 3);
    Player& human = *Game().GetHumanPlayer();
    Player& bot = *Game().GetAIPlayers().front();
    for (LoopLimit limit; Game().GetNumTilesInBoneyard() > 0; limit.Count()) Game().DrawRandomTileFromBoneyard(bot);
    for (const Move& move : Game().GetPossibleMovesForPlayer(human)) {
        if (human.hand.RemoveFromHand(move.tileToPlace)) bot.hand.AddToHand(move.tileToPlace);
    }
    Restart();  // the button appears when a turn begins
    ASSERT_TRUE(TablePlayer::PassButton()->IsActiveAndEnabled());

    const Vec2 at = TessaronUIManager::gameInstance->GetUiCamera()
                        .WorldToScreen(TablePlayer::PassButton()->GetRect().WorldPoint({0.5f, 0.5f}))
                        .XY();
    run->Tap(at);
    run->Tap(at);
    EXPECT_EQ(Logic().ActiveTurnState(), GameLogic::TurnState::BotsActiveTurn);
    EXPECT_FALSE(TablePlayer::PassButton()->IsActiveAndEnabled());
}

}  // namespace
}  // namespace Tessaron
