#include "game/managers/game_audio_manager.h"
#include "game/table_test.h"
#include "platform/audio/mixer.h"
#include "platform/device/profile.h"
#include "support/expected_log.h"

#include <map>
#include <set>
#include <utility>

namespace Tessaron {
namespace {

class GameOnTable : public TableTest {
protected:
    void Begin(const std::string& argDevice = "phone", bool argLandscape = false) {
        Start(argDevice, argLandscape);
        AnimationManager::instance->animationsParameters.opponentTileRevealDelay = 0.1f;
        Logic().tilePlacementCompleted += {&tracker, [this](const Move& argMove) { atRest.push_back(argMove); }};
    }

    // Runs one frame. The human player plays as soon as possible. Returns false if the round has ended.
    bool PlayStep() {
        if (Game().IsRoundOver() || Game().IsGameComplete()) return false;
        if (AnimationManager::instance->IsTableStill()) PlayForHuman();
        run->Step();
        return true;
    }
    void FinishRound() {
        while (PlayStep()) {
        }
        run->StepSeconds(1.5);
    }

    // Checks that every tile on the board is visible and inside the board, with the position and size of the layout.
    static void ExpectBoardInPlace() {
        const BoardViewModel& layout = *Playfield::instance->GetBoardView().GetBoardViewModel();
        Rect board = Playfield::instance->GetBounds();
        board = {board.x - 0.01f, board.y - 0.01f, board.width + 0.02f, board.height + 0.02f};
        for (const TileModel* tile : Game().GetBoard().AllTiles()) {
            SCOPED_TRACE(tile->ToString());
            const TilePosition& place = layout.GetTileViewModel(tile)->position;
            const Rect rect = Playfield::instance->ConvertTileSpaceRectToWorldSpace(place.bounds);
            const Node& node = View(*tile).GetNode();
            EXPECT_TRUE(node.IsActive());
            EXPECT_NEAR(node.Position().x, rect.Center().x, 0.001f);
            EXPECT_NEAR(node.Position().y, rect.Center().y, 0.001f);
            EXPECT_NEAR(node.WorldScale().x, Sizes().boardTileScale, 0.001f);
            EXPECT_TRUE(board.Contains(rect.Min()) && board.Contains(rect.Max()));
            EXPECT_TRUE(View(*tile).IsFaceUp());
            EXPECT_NEAR(node.Find("shadow")->Position().z, 0.1f, 0.001f) << "shadows are below all tiles";
        }
    }

    std::vector<Move> atRest;  // the moves reported by tilePlacementCompleted
    Tracked tracker;
};

TEST_F(GameOnTable, EveryMoveIsReportedOnce) {
    for (const auto& [device, isLandscape] : {std::pair("phone", false), std::pair("tablet", true)}) {
        SCOPED_TRACE(device);
        Begin(device, isLandscape);
        bool hasBoardGrown = false;
        for (int seed = 1; seed <= 3; ++seed) {
            Deal(seed == 1 ? GameType::Draw : GameType::AllFives, seed);
            atRest.clear();
            FinishRound();
            EXPECT_EQ(atRest, Game().GetMovesStack());
            ExpectBoardInPlace();
            hasBoardGrown |= Playfield::instance->playfieldCalculator.ZoomLevel() > 0;
        }
        EXPECT_TRUE(hasBoardGrown || isLandscape);
    }
}

// The boneyard picker is closed before each round, but it must not play its closing sound if it was not visible.
TEST_F(GameOnTable, DealPlaysOnlyItsOwnSound) {
    Begin();
    const TessaronAudioHooks& sounds = TheStage().Root().AddChild("audio").Add<TessaronAudioManager>().AudioHooks();
    Deal();
    run->StepSeconds(1.0);
    const auto countPlayed = [](const QDZAudioHookArray& argSounds) {
        int played = 0;
        for (std::size_t i = 0; i < argSounds.Count(); ++i) played += argSounds[i].IsClipLoaded();
        return played;
    };
    EXPECT_EQ(countPlayed(sounds.tessaronDealSounds), 1);
    EXPECT_EQ(countPlayed(sounds.tessaronBoneyardWindowCloseSounds), 0);
}

TEST_F(GameOnTable, SoundPlaysWhenATileReachesTheBoard) {
    Begin();
    auto& audio = TheStage().Root().AddChild("audio").Add<TessaronAudioManager>();
    Table().onTileAtRest +=
        {&tracker, [](const Move& argMove) { EXPECT_EQ(TheMixer().SecondsToNextSound(), 0.0) << argMove.ToString(); }};
    Deal();
    while (PlayStep()) audio.DoUpdate({Clock().RealDelta(), Clock().RealDelta()});
}

// Also if the board moves to make room and the tile moves with it.
TEST_F(GameOnTable, PlayedTileIsInFrontOfTilesInHands) {
    Begin();
    Deal();
    int moves = 0;
    while (PlayStep()) {
        if (Game().GetNumberOfMoves() == std::exchange(moves, Game().GetNumberOfMoves())) continue;
        const TileModel& played = *Game().GetMovesStack().back().tileToPlace;
        for (const Player* player : Game().GetPlayers()) {
            for (const TileModel* tile : player->hand.GetTiles())
                EXPECT_LT(View(played).GetNode().Position().z, View(*tile).GetNode().Position().z)
                    << played.ToString() << " is move " << moves;
        }
    }
}

// A row of more than seven tiles changes its scale when a tile leaves it.
TEST_F(GameOnTable, PlayedTileStartsWhereItWasInTheHand) {
    Begin();
    std::size_t mostTiles = 0;
    for (const int seed : {19, 40}) {
        Deal(GameType::Draw, seed);
        std::map<const TileModel*, Vec2> places;
        for (int moves = 0; PlayStep(); moves = Game().GetNumberOfMoves()) {
            if (Game().GetNumberOfMoves() > moves) {
                const TileModel* played = Game().GetMovesStack().back().tileToPlace;
                const float distance = (View(*played).GetNode().Position().XY() - places[played]).Length();
                EXPECT_LT(distance, 0.1f * Sizes().nominalTileSize.x) << played->ToString();
                mostTiles = std::max(mostTiles, Game().GetAIPlayers().front()->hand.GetTiles().size());
            }
            for (const TileModel* tile : Game().GetAllTiles()) places[tile] = View(*tile).GetNode().Position().XY();
        }
    }
    EXPECT_GT(mostTiles, 7u);
}

// The game must continue even if the table cannot show a move.
TEST_F(GameOnTable, MoveThatCannotBeShownIsReportedOnce) {
    Begin();
    Deal();
    while (Game().GetNumberOfMoves() < 4 || !AnimationManager::instance->IsTableStill()) ASSERT_TRUE(PlayStep());
    atRest.clear();
    const Move impossible(Human().hand.GetTiles().front());
    expected_log::Expect("Tried to place an initial tile when other tiles are already on the playfield.");
    Playfield::instance->GetBoardView().MoveTileToBoard(Human(), impossible);
    EXPECT_EQ(atRest, std::vector{impossible});
    ExpectBoardInPlace();
}

TEST_F(GameOnTable, ScreenCanRotateAtAnyMoment) {
    Begin("tablet");
    std::set<GameLogic::TurnState> rotatedIn;
    GameLogic::TurnState state{};
    KRTAppScreenManager::instance->onScreenSizeChanged += {&tracker, [&](int, int) {  // after the game's own listener
                                                               rotatedIn.insert(state);
                                                               ExpectBoardInPlace();
                                                           }};
    for (int seed = 1; seed <= 4; ++seed) {
        SCOPED_TRACE(seed);
        Deal(GameType::AllFives, seed);
        atRest.clear();
        int frame = 0;
        do {
            if (++frame % 37 == 0) TurnWindow();
            state = Logic().ActiveTurnState();
        } while (PlayStep() && !HasFailure());
        run->StepSeconds(1.5);
        EXPECT_EQ(atRest, Game().GetMovesStack());
    }
    EXPECT_EQ(rotatedIn.size(), 5u);  // in every state of a round
}

// Also while tiles or points are moving. Afterwards no view has a tile of the game.
TEST_F(GameOnTable, GameCanBeForfeitedAtAnyMoment) {
    Begin();
    int roundsOver = 0;
    for (int frames = 5; frames < 1500; frames += 53) {
        SCOPED_TRACE(frames);
        Deal(GameType::AllFives, frames);
        for (int frame = 0; frame < frames; ++frame) {
            if (!PlayStep()) run->Step();
        }
        roundsOver += Game().IsRoundOver();
        TileViews views;
        for (const TileModel* tile : Game().GetAllTiles()) views.push_back(&View(*tile));
        atRest.clear();
        Logic().ForfeitGame();
        EXPECT_LE(atRest.size(), 1u);
        EXPECT_TRUE(std::ranges::none_of(views, [](const Ref<TileView>& argView) { return argView->model(); }));
        TurnWindow();
        run->StepSeconds(0.5);
        TurnWindow();
        run->StepSeconds(0.5);
    }
    EXPECT_GT(roundsOver, 3);
}

// The tile can also be put back while it is still rising.
TEST_F(GameOnTable, PickedUpTileRisesUntilItIsPutBack) {
    Begin();
    Deal();
    const auto isHumansTurn = [] { return Logic().ActiveTurnState() == GameLogic::TurnState::PlayerActiveTurn; };
    while (!isHumansTurn() || !AnimationManager::instance->IsTableStill()) run->Step();
    const TileModel& tile = *Human().hand.GetTiles().front();
    const Node& node = View(tile).GetNode();
    const Vec3 place = node.Position();
    for (const double seconds : {0.05, 0.5}) {
        Table().SetTileViewToTapPosition(tile, 1.0f);
        run->StepSeconds(seconds);
        EXPECT_GT(node.Position().y, place.y);
        Playfield::instance->GetHandViewForPlayer(Human())->RepositionAllTilesImmediately();
        run->StepSeconds(0.3);
        EXPECT_NEAR((node.Position().XY() - place.XY()).Length(), 0.0f, 0.001f);
    }
}

TEST_F(GameOnTable, ZoomAndArmAdjustmentPlaceAllTiles) {
    Begin();
    Deal();
    while (Game().GetNumberOfMoves() < 4 || !AnimationManager::instance->IsTableStill()) ASSERT_TRUE(PlayStep());
    BoardView& board = Playfield::instance->GetBoardView();
    const float before = Sizes().boardTileScale;
    int ends = 0;
    for (const bool isImmediate : {false, true}) {
        Playfield::instance->playfieldCalculator.IncrementZoomLevel(4);
        board.PerformZoomOut([&] { ++ends; }, isImmediate);
        EXPECT_EQ(ends, isImmediate ? 2 : 0);
        if (!isImmediate) run->StepSeconds(1.0);
        EXPECT_EQ(board.GetBoardViewModel()->GetCapacity(), Sizes().boardSizeInTileUnits);
        ExpectBoardInPlace();
    }
    EXPECT_EQ(ends, 2);
    EXPECT_LT(Sizes().boardTileScale, before);

    const TileModel& tile = *Game().GetBoard().FirstTile();
    View(tile).GetNode().SetPosition({});
    View(tile).GetNode().SetEuler({0.0f, 0.0f, 33.0f});
    TilePlacementResult adjusted;
    adjusted.MarkAsArmAdjustmentRequired({{}, {board.GetBoardViewModel()->GetTileViewModel(&tile)}, true});
    board.AdjustArmImmediately(adjusted);
    ExpectBoardInPlace();
}

// On the desktop, a window can have any shape.
TEST_F(GameOnTable, SquareWindowHasRoomForAGame) {
    for (const char* device : {"phone", "tablet"}) {
        SCOPED_TRACE(device);
        Begin(device);
        run->Surface().size = {1100, 1080};
        run->StepSeconds(0.5);
        Deal();
        FinishRound();
        EXPECT_GE(Sizes().boardSizeInTileUnits.y, 10);
        ExpectBoardInPlace();
    }
}

TEST_F(GameOnTable, BoardRecoversFromAScreenWithoutRoom) {
    Begin();
    Deal(GameType::AllFives, 1);  // with this seed, the line also grows upwards
    FinishRound();
    const auto show = [&](int argWidth, int argHeight) {
        TheScreen().Show(ScreenOrientation::Portrait, argWidth, argHeight, TheDevice());
        run->Step();
    };
    show(1916, 40);
    show(1916, 1160);
    ExpectBoardInPlace();
}

TEST_F(GameOnTable, DealFollowsItsConfiguredTimes) {
    Start();
    Deal();
    while (AnimationManager::instance->IsTableStill()) run->Step();
    const Node& last = View(*Human().hand.GetTilesInSortingOrder().back()).GetNode();
    const float edge = Sizes().fullscreenRect.XMax();
    const TessaronAnimationsParameters& timing = AnimationManager::instance->animationsParameters;
    run->StepSeconds(timing.dealingAnimationDelay + 7.0f * timing.tilePositionAnimationDelay - 0.05f);
    EXPECT_GT(last.Position().x, edge);
    EXPECT_EQ(Logic().ActiveTurnState(), GameLogic::TurnState::Dealing);
    run->StepSeconds(timing.positionAnimationDuration + 0.1f);
    EXPECT_FLOAT_EQ(last.Position().y, Sizes().handRects[0].Center().y);
    EXPECT_EQ(last.Euler(), Vec3());
    EXPECT_NE(Logic().ActiveTurnState(), GameLogic::TurnState::Dealing);
}

}  // namespace
}  // namespace Tessaron
